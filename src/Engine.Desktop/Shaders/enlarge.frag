// A picture that was drawn smaller, and its depth, for what is drawn over it with every pixel.
in vec2 t;
uniform sampler2D image, depth;
out vec4 colour;

void main() {
    colour = texture(image, t);
    gl_FragDepth = texture(depth, t).r;
}
