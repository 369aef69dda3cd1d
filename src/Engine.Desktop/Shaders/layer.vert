// A rectangle of the window without any buffer.
uniform vec4 area, part;                                // in clip space and in the picture: lower-left corner, size
out vec2 t;

void main() {
    vec2 q = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    t = part.xy + q * part.zw;
    gl_Position = vec4(area.xy + q * area.zw, 0., 1.);
}
