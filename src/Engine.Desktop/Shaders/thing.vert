// Everything that is made of triangles, except painted lines.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 uv;
#include frame.glsl
#include instance.glsl
out vec3 p, n, s;                                       // position, normal, place in the shadow map
out vec4 c;
out vec2 t;
out float air;
flat out vec4 tint;
flat out vec3 glow;
#ifdef FAST
out vec4 inShade, inSun;                                // light from the sky and what the sun adds, worked out here for each point; then opacity and air
#endif

void main() {
    mat4x3 m = placement();
    p = m * vec4(position, 1.);
    n = mat3(m) * normal;
    c = colour; t = uv; tint = tintOf(); glow = glowOf();
    s = (toShadow * vec4(p + n * .02, 1.)).xyz;
    air = airAt(p);
#ifdef FAST
    vec3 k = normalize(n), albedo = tint.rgb * c.rgb;
    inShade = vec4(albedo * hemisphere(k) + rim(k, p, albedo) + glow, tint.a * c.a);
    inSun = vec4(albedo * sunColour * max(dot(k, sunDirection), 0.), air);
#endif
    gl_Position = view * vec4(p, 1.);
}
