// Takes the steps off edges after the picture is drawn: each pixel on an edge becomes the mean of its neighbours along that edge.
// Only plain fetches: they cost a fifth of a filtered one where the processor draws.
uniform sampler2D image;
out vec4 colour;

vec3 at(vec2 place) { return texelFetch(image, ivec2(clamp(place, vec2(0.), vec2(textureSize(image, 0) - 1))), 0).rgb; }
float bright(vec3 c) { return dot(c, vec3(.3, .6, .1)); }

void main() {
    vec2 q = gl_FragCoord.xy;
    vec3 c = at(q);
    float m = bright(c), a = bright(at(q + vec2(-1., 1.))), b = bright(at(q + vec2(1., 1.)));
    float d = bright(at(q + vec2(-1., -1.))), e = bright(at(q + vec2(1., -1.)));
    float low = min(m, min(min(a, b), min(d, e))), high = max(m, max(max(a, b), max(d, e)));

    vec2 along = vec2(d + e - a - b, b + e - a - d);
    along /= max(max(abs(along.x), abs(along.y)), .12);       // a thin line has no side: it stays as it is
    vec3 near = at(q + along) + at(q - along);
    vec3 far = at(q + along * 2.) + at(q - along * 2.) + at(q + along * 3.) + at(q - along * 3.);
    vec3 wide = (c + near + far) / 7.;
    vec3 mean = bright(wide) < low || bright(wide) > high ? (c * 2. + near) * .25 : wide;
    colour = vec4(mix(c, mean, smoothstep(.04, .12, high - low)), 1.);
}
