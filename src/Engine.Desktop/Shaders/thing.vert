// Everything that is made of triangles, except painted lines.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 uv;
#ifdef LEAVES
layout(location = 4) in vec2 way;                       // from the foot of a painted tree: along the picture, upwards
#endif
#include frame.glsl
#include instance.glsl
#ifdef WOOD
#include beams.glsl
out vec3 beamed;                                        // the sun that falls through the windows on this side of it
#endif
out vec3 p, n, s;                                       // position, normal, place in the shadow map
out vec4 c;
out vec2 t;
out float air, open;                                    // open: how much of the sun comes through the clouds
flat out vec4 tint;
flat out vec3 glow;
#ifdef FAST
out vec4 inShade, inSun;                                // light from the sky and what the sun adds, worked out here for each point; then opacity and air
#endif
#ifdef POINTS
#include shadow.glsl
out vec4 shown;
#endif

#ifdef LEAVES
// Trees stand across the line of sight, side by side so that none cuts another, with their bright side to the sun.
// Towards the sun one sees more of their shade.
vec3 turned(vec3 at, vec3 facing, inout vec4 colour) {
    vec3 foot = at - vec3(facing.z, 0., -facing.x) * way.x - vec3(0., way.y, 0.);
    vec2 ahead = vec2(view[0][3], view[2][3]), look = length(ahead) > .01 ? normalize(ahead) : vec2(0., -1.);
    vec2 there = normalize(foot.xz - eye.xz), sun = normalize(sunDirection.xz);
    colour.rgb *= .84 - .26 * dot(there, sun);
    float bright = sign(there.y * sun.x - there.x * sun.y);
    return foot + vec3(-look.y, 0., look.x) * way.x * bright + vec3(0., way.y, 0.);
}
#endif

void main() {
    mat4x3 m = placement();
    p = m * vec4(position, 1.);
    n = mat3(m) * normal;
    c = colour;
#ifdef LEAVES
    p = turned(p, n, c);
#endif
    t = uv; tint = tintOf(); glow = glowOf();
    s = (toShadow * vec4(p + n * .02, 1.)).xyz;
    air = airAt(p);
    open = mix(sunAt(p), 1., min(air * 3., 1.));        // far hills have too few points for it
#ifdef WOOD
    beamed = beams(p) * max(dot(normalize(n), beam.xyz), 0.);
#endif
#ifdef FAST
    vec3 k = normalize(n), albedo = tint.rgb * c.rgb;
    inShade = vec4(albedo * hemisphere(k) + rim(k, p, albedo) + glow, tint.a * c.a);
#ifdef WOOD
    inShade.rgb += albedo * beamed;
#endif
    inSun = vec4(albedo * sunColour * open * max(dot(k, sunDirection), 0.), air);
#endif
#ifdef POINTS
    shown = vec4(display(inShade.rgb + inSun.rgb * sunlight(s), air), inShade.a);
#endif
    gl_Position = view * vec4(p, 1.);
}
