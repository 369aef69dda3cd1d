in vec4 c;
in vec4 t;
uniform sampler2D image;
out vec4 colour;

void main() { colour = texture(image, t.xy) * vec4(c.rgb, 1.) * c.a; }
