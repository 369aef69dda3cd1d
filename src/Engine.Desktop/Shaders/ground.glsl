// Grass and wood. Asks for the position p and the vertex colour c: rgb = wide variation and standing shade, a = strength of the mowing bands.
uniform sampler2D detail;                               // R fine, G clumps or planks, B broad; repeats, trilinear

#ifndef WOOD
float mown(float z) {                                   // -1..1, its edge never narrower than a pixel
    float fromEdge = (abs(fract(z / (2. * band)) - .5) - .25) * 2. * band;
    return clamp(fromEdge / (.12 + fwidth(z)), -1., 1.);
}

vec3 ground(vec3 p, vec4 c, vec3 toEye) {
    float fine = texture(detail, p.xz * .5).r - .5;
    float clump = texture(detail, mat2(.8, .6, -.6, .8) * p.xz * .083).g - .5;
    float tone = .46 + .46 * fine + .14 * clump + .15 * mown(p.z) * c.a;
    float low = 1. - toEye.y;                           // seen flat, only the bright tips show; from above, the dark between them
    return mix(groundDark, groundBright, tone + .16 * low * low * low - .14 * toEye.y * toEye.y) * c.rgb;
}

float gloss(vec3 p, vec3 toEye) { return 0.; }

vec3 beams(vec3 p) { return vec3(0.); }

float cover(vec3 p) {                                   // blades stand through the paint
    return clamp(.9 + .6 * (texture(detail, p.xz * .5).r - .5), 0., 1.);
}
#else
#include beams.glsl

vec3 ground(vec3 p, vec4 c, vec3 toEye) {
    float plank = texture(detail, p.xz * vec2(.4861, .24305)).r - .5;
    float wide = texture(detail, p.xz * vec2(.071, .053)).b - .5;
    return mix(groundDark, groundBright, .55 + .95 * plank + .16 * wide) * c.rgb;
}

float gloss(vec3 p, vec3 toEye) {                       // the lacquer mirrors the two rows of windows
    vec3 r = vec3(-toEye.x, toEye.y, -toEye.z);
    float wall = r.x > 0. ? windows.y : windows.x;
    float reach = (wall - p.x) / (abs(r.x) < .001 ? .001 : r.x);
    float h = r.y * reach, soft = .25 + .07 * reach;
    float glass = smoothstep(windows.z - soft, windows.z + soft, h) * (1. - smoothstep(windows.w - soft, windows.w + soft, h));
    float f = 1. - toEye.y;
    return (.04 + .5 * f * f * f * f) * (.28 + 1.1 * glass);
}

float cover(vec3 p) { return 1.; }
#endif
