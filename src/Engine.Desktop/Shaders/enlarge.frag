// A picture that was drawn smaller, in a corner of its texture, and its depth, for what is drawn over it with every pixel.
// Blended depth is exact on level ground, so that lines and shadows lie whole on it.
in vec2 t;
uniform vec4 part;
uniform sampler2D image, depth;
out vec4 colour;

void main() {
    vec2 inside = min(t, part.zw - .5 / vec2(textureSize(image, 0)));
    colour = texture(image, inside);
    gl_FragDepth = texture(depth, inside).r;
}
