in vec3 p;
in vec4 c;
in float air, open;
flat in vec4 tint;                                      // stain of the court's border and its strength; strength 0 elsewhere
out vec4 colour;
#include frame.glsl
#include ground.glsl

void main() {
    vec3 toEye = normalize(eye - p);
    vec3 light = sunColour * sunDirection.y * open + skyLight + beams(p);
    vec3 k = ground(p, c, toEye);
    vec3 lit = mix(k, tint.rgb * k.g * 1.7, tint.a) * light + gloss(p, toEye);
    colour = vec4(display(lit, air), 1.);
}
