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

void main() {
    vec4 k = texture(image, t);
    float a = k.a * tint.a * c.a;
    if (a < cutoff) discard;
    vec3 ink = k.rgb / max(k.a, .001);                  // pictures come multiplied by their opacity
    vec3 m = normalize(n), albedo = tint.rgb * c.rgb * ink * ink;
    float edge = 1. - max(dot(m, normalize(eye - p)), 0.);
    vec3 lit = albedo * (sunColour * (max(dot(m, sunDirection), 0.) * sunlight(s)) + hemisphere(m));
    lit += skyLight * edge * edge * edge * (.05 + .10 * albedo) + glow;
    colour = vec4(display(lit, air), a);
}
