// Rings, arrows, spots: the plain colour, the same as the screens over the field show it.
in vec4 c;
in vec2 t;
flat in vec4 tint;
flat in vec3 glow;
uniform sampler2D image;
uniform float cutoff;
out vec4 colour;

void main() {
#ifdef IMAGE
    vec4 k = texture(image, t);
#else
    vec4 k = vec4(1.);
#endif
    float a = c.a * tint.a * k.a;
#ifdef CUT
    if (a < cutoff) discard;
#endif
    colour = vec4(tint.rgb * c.rgb * k.rgb / max(k.a, .001) + glow, a);
}
