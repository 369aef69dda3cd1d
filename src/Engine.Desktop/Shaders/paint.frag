// Share of the pixel that the line covers: exact at every distance. Paint takes light, shadow and gloss of the ground.
in vec3 p, s, line;
in vec4 c;
in float air;
flat in vec4 tint;
out vec4 colour;
#include frame.glsl
#include shadow.glsl
#include ground.glsl

void main() {
    float h = line.z * .5;
    float cover = clamp((min(line.x + h, line.y) - max(line.x - h, -line.y)) / line.z, 0., 1.);
    vec3 lit = tint.rgb * (sunColour * (sunDirection.y * sunlight(s)) + skyLight);
    if (band > 0.) cover *= clamp(.9 + .6 * (texture(detail, p.xz * .5).r - .5), 0., 1.);     // blades stand through the paint
    else lit += gloss(p, normalize(eye - p));
    colour = vec4(display(lit, air), cover * tint.a);
}
