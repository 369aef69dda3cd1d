// Darkens grass, planks and painted lines alike.
in vec3 s;
flat in vec3 shade;
out vec4 colour;
#include frame.glsl
#include shadow.glsl

void main() { colour = vec4(mix(shade, vec3(1.), sunlight(s)), 1.); }
