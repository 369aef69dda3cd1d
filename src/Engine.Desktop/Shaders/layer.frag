in vec2 t;
uniform sampler2D image;
uniform float opacity;
out vec4 colour;

void main() { colour = texture(image, t) * opacity; }
