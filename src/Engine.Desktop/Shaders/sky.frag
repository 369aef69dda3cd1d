in vec3 ray;
uniform sampler2D image;                                // R cover, G light on the cloud
out vec4 colour;
#include frame.glsl

void main() {
    vec3 d = normalize(ray);
    float up = max(d.y, 0.), low = 1. / (1. + up * 5.5), near = max(dot(d, sunDirection), 0.);
    vec3 c = mix(zenith, horizon, low * low) + sunGlow * near * near * near;
    vec2 k = texture(image, d.xz / (up + .22) * .21).rg;
    c = mix(c, mix(zenith * .7 + horizon * .3, vec3(1.04, 1.02, .99), k.g), k.r * clouds * clamp(up * 7. - .1, 0., 1.));
    float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(.0671, .00584))));
    colour = vec4(display(c, 0.) + (grain - .5) / 255., 1.);
}
