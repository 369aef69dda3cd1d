// Share of the pixel that the line covers: exact at every distance. Paint takes light and gloss of the ground.
in vec3 p, line;
in vec4 c;
in float air;
flat in vec4 tint;
out vec4 colour;
#include frame.glsl
#include ground.glsl

void main() {
    float h = line.z * .5;
    float share = clamp((min(line.x + h, line.y) - max(line.x - h, -line.y)) / line.z, 0., 1.);
    vec3 lit = tint.rgb * (sunColour * (sunDirection.y) + skyLight);
    lit += gloss(p, normalize(eye - p));
    colour = vec4(display(lit, air), share * cover(p) * tint.a);
}
