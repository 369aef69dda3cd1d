// Standing things: their light is in the vertex colour. The image is white where a material has none.
in vec4 c;
in vec2 t;
in float air, open;
flat in vec4 tint;
flat in vec3 glow;
uniform sampler2D image;
out vec4 colour;
#include frame.glsl

void main() {
#ifdef IMAGE
    vec4 k = texture(image, t);
#else
    vec4 k = vec4(1.);
#endif
#ifdef LEAVES                                           // edge one pixel wide, for alpha to coverage; without samples it is simply cut
    float a = c.a * k.a;
    a = clamp((a - .45) / max(fwidth(a), .001) + .5, 0., 1.);
    if (a < .13) discard;
#else
    float a = c.a * tint.a * k.a;
#endif
    vec3 light = k.rgb / max(k.a, .001);
#ifdef LEAVES
    light *= mix(vec3(.78, .95, 1.25), vec3(1.02, 1.08, .82), light.r);    // cool hearts, warm tops
#endif
    colour = vec4(display(c.rgb * tint.rgb * light * (.35 + .65 * open) + glow, air), a);
}
