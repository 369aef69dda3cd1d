// Athletes, balls and props: sun, hemisphere and a little light round the edge.
in vec3 p, n, s;
in vec4 c;
in vec2 t;
in float air;
flat in vec4 tint;
flat in vec3 glow;
uniform sampler2D image;
uniform float cutoff;
out vec4 colour;
#include frame.glsl
#include shadow.glsl
#ifdef FAST
in vec3 inShade, inSun;
#endif

void main() {
    float a = tint.a * c.a;
    vec3 ink = vec3(1.);
#ifdef IMAGE
    vec4 k = texture(image, t);
    a *= k.a;
    ink = k.rgb / max(k.a, .001);                       // pictures come multiplied by their opacity
    ink *= ink;
#endif
#ifdef CUT
    if (a < cutoff) discard;
#endif
#ifdef FAST
    vec3 lit = (inShade + inSun * sunlight(s)) * ink;
#else
    vec3 m = normalize(n), albedo = tint.rgb * c.rgb * ink;
    vec3 lit = albedo * (sunColour * (max(dot(m, sunDirection), 0.) * sunlight(s)) + hemisphere(m));
    lit += rim(m, p, albedo) + glow;
#endif
    colour = vec4(display(lit, air), a);
}
