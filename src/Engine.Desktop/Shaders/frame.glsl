// What is the same for everything that one camera draws. Light in, screen colour out.
layout(std140) uniform Frame {
    mat4 view;                       // world to clip
    mat4 toWorld;                    // clip to world
    mat4 toShadow;                   // world to shadow map, 0..1
    vec3 eye;            float exposure;
    vec3 sunDirection;   float shadowSoftness;
    vec3 sunColour;      float hazeStart;
    vec3 skyLight;       float hazeDensity;
    vec3 groundLight;    float band;         // width of a mowing band in metres, 0 = wood
    vec3 hazeNear;       float clouds;
    vec3 hazeFar;        float drift;        // of the clouds since the start, in metres
    vec3 zenith;         float pad1;
    vec3 horizon;        float pad2;
    vec3 sunGlow;        float pad3;
    vec3 groundDark;     float pad4;
    vec3 groundBright;   float pad5;
    vec4 windows;                    // wood: x of the two window walls, lower and upper edge of the glass
    vec4 beam;                       // wood: towards the sun behind those windows, and its strength
    vec4 panes;                      // wood: where the first window begins, from one to the next, pillar and bar between them
    vec4 pixel;                      // metres that a pixel covers: for each metre of distance, and everywhere
};

uniform sampler2D sky;                                  // R cover, G light on the cloud; repeats

bool isFlat() { return pixel.x == 0.; }                  // such a picture is read like a drawing: its ground stays even

float sunAt(vec3 p) {                                   // how much of the sun the clouds let through; asked for points, not pixels
    return isFlat() ? 1. : 1. - .62 * clouds * smoothstep(.05, .75, textureLod(sky, (p.xz + vec2(174. + drift, 36. + drift * .4)) / 230., 2.).r);
}

float airAt(vec3 p) { return 1. - exp(-max(distance(eye, p) - hazeStart, 0.) * hazeDensity); }

vec3 hemisphere(vec3 n) { return mix(groundLight, skyLight, n.y * .5 + .5); }

vec3 rim(vec3 n, vec3 p, vec3 albedo) {                 // a little of the sky along the edges
    float edge = 1. - max(dot(n, normalize(eye - p)), 0.);
    return skyLight * edge * edge * edge * (.05 + .10 * albedo);
}

vec3 display(vec3 c, float air) {
    c = mix(c, mix(hazeNear, hazeFar, air), air) * exposure;             // blue first, then pale
    return sqrt(c * 1.1 / (c * .25 + .95));                              // soft shoulder: white cloth keeps its folds
}
