in vec2 t;
uniform sampler2D image;
uniform float opacity;
out vec4 colour;

void main() {
#ifdef SCREEN                                           // lies pixel on pixel, and a plain fetch costs less
    colour = texelFetch(image, ivec2(t * vec2(textureSize(image, 0))), 0) * opacity;
#else
    colour = texture(image, t) * opacity;
#endif
}
