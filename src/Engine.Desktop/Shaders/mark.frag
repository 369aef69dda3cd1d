// Rings, arrows, spots: the plain colour, the same as the screens over the field show it.
in vec4 c;
in vec2 t;
flat in vec4 tint;
flat in vec3 glow;
uniform sampler2D image;
uniform float cutoff;
out vec4 colour;

void main() {
    vec4 k = texture(image, t);
    float a = c.a * tint.a * k.a;
    if (a < cutoff) discard;
    colour = vec4(tint.rgb * c.rgb * k.rgb / max(k.a, .001) + glow, a);
}
