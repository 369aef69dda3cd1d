layout(location = 0) in vec3 position;
#include frame.glsl
#include instance.glsl

void main() { gl_Position = view * vec4(placement() * vec4(position, 1.), 1.); }
