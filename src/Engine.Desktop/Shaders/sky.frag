in vec3 ray;
out vec4 colour;
#include frame.glsl

void main() {
    vec3 d = normalize(ray);
    float up = max(d.y, 0.), low = 1. / (1. + up * 5.5), near = max(dot(d, sunDirection), 0.);
    vec3 c = mix(zenith, horizon, low * low) + sunGlow * near * near * near;
    vec2 at = d.xz / (up + .22) * .21 + vec2(drift, drift * .4) * .0012, k = texture(sky, at).rg;
    float cover = smoothstep(.10, .72, k.r + .55 * k.r * (texture(sky, at * 4.7).r - .2));        // wisps along the edges
    c = mix(c, mix(zenith * .55 + horizon * .4, vec3(1.25, 1.20, 1.12), k.g), cover * min(clouds * 1.4, 1.) * clamp(up * 7. - .1, 0., 1.));
    float disc = near * near;
    disc *= disc; disc *= disc; disc *= disc; disc *= disc; disc *= disc; disc *= disc; disc *= disc;      // to the 256th
    c += sunGlow * disc * (2. + 30. * disc * disc * disc * disc) * (1. - .6 * cover * clouds);
    float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(.0671, .00584))));
    colour = vec4(display(c, 0.) + (grain - .5) / 255., 1.);
}
