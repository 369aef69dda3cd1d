// One triangle over the whole picture, at the far plane; no buffer needed.
#include frame.glsl
out vec3 ray;

void main() {
    vec2 q = vec2(gl_VertexID == 1 ? 3. : -1., gl_VertexID == 2 ? 3. : -1.);
    vec4 a = toWorld * vec4(q, -1., 1.), b = toWorld * vec4(q, 1., 1.);
    ray = b.xyz / b.w - a.xyz / a.w;
    gl_Position = vec4(q, 1., 1.);
}
