// Takes the steps off edges after the picture is drawn: each pixel on an edge becomes the mean of its neighbours along that edge.
// Where the processor draws, plain fetches cost a fifth of filtered ones, and a loop is left at once where no pixel needs it, unlike an if.
uniform sampler2D image, depth;
out vec4 colour;

void main() {
    ivec2 end = textureSize(image, 0) - 2, q = clamp(ivec2(gl_FragCoord.xy), ivec2(1), end);
    vec3 c = texelFetch(image, q, 0).rgb;
    float a = texelFetch(image, q + ivec2(-1, 1), 0).g, b = texelFetch(image, q + ivec2(1, 1), 0).g;
    float d = texelFetch(image, q - ivec2(1, 1), 0).g, e = texelFetch(image, q + ivec2(1, -1), 0).g;
    float contrast = max(c.g, max(max(a, b), max(d, e))) - min(c.g, min(min(a, b), min(d, e)));

    vec2 along = vec2(d + e - a - b, b + e - a - d);
    along /= max(max(abs(along.x), abs(along.y)), .12);     // a thin line has no side: it stays as it is
    vec3 sum = c;
    float count = 1.;
    for (float reach = contrast > .04 ? 1. : 4.; reach < 4.; reach++) {
        ivec2 way = ivec2(round(along * reach));
        sum += texelFetch(image, clamp(q + way, ivec2(0), end), 0).rgb + texelFetch(image, clamp(q - way, ivec2(0), end), 0).rgb;
        count += 2.;
    }

    colour = vec4(mix(c, sum / count, smoothstep(.04, .12, contrast)), 1.);
    gl_FragDepth = texelFetch(depth, ivec2(gl_FragCoord.xy), 0).r;
}
