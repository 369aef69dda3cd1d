// Athletes, balls and props: sun, hemisphere and a little light round the edge.
in vec3 s;
in vec2 t;
#ifdef FAST
in vec4 inShade, inSun;
#else
in vec3 p, n;
in vec4 c;
in float air, open;
flat in vec4 tint;
#ifdef WOOD
in vec3 beamed;
#endif
flat in vec3 glow;
#endif
uniform sampler2D image;
uniform float cutoff;
out vec4 colour;
#include frame.glsl
#include shadow.glsl

void main() {
#ifdef FAST
    float a = inShade.a;
#else
    float a = tint.a * c.a;
#endif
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
    colour = vec4(display((inShade.rgb + inSun.rgb * sunlight(s)) * ink, inSun.a), a);
#else
    vec3 m = normalize(n), albedo = tint.rgb * c.rgb * ink;
    vec3 lit = albedo * (sunColour * (max(dot(m, sunDirection), 0.) * sunlight(s) * open) + hemisphere(m));
    lit += rim(m, p, albedo) + glow;
#ifdef WOOD
    lit += albedo * beamed;
#endif
    colour = vec4(display(lit, air), a);
#endif
}
