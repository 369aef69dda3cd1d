// Takes the steps off edges after the picture is drawn: each pixel on an edge becomes the mean of its neighbours along that edge.
// Where the processor draws, plain fetches cost a fifth of filtered ones, and a loop is left at once where no pixel needs it, unlike an if.
uniform sampler2D image;
#ifdef DEPTH
uniform sampler2D depth;
#endif
out vec4 colour;

float light(vec3 c) { return (c.r + c.g) * .5; }        // tells cloth, skin and grass apart

void main() {
    ivec2 end = textureSize(image, 0) - 2, q = clamp(ivec2(gl_FragCoord.xy), ivec2(1), end);
    vec3 c = texelFetch(image, q, 0).rgb;
    float a = light(texelFetch(image, q + ivec2(-1, 1), 0).rgb), b = light(texelFetch(image, q + ivec2(1, 1), 0).rgb);
    float d = light(texelFetch(image, q - ivec2(1, 1), 0).rgb), e = light(texelFetch(image, q + ivec2(1, -1), 0).rgb);
    float low = min(light(c), min(min(a, b), min(d, e))), high = max(light(c), max(max(a, b), max(d, e))), contrast = high - low;

    vec2 along = vec2(d + e - a - b, b + e - a - d);
    along /= max(max(abs(along.x), abs(along.y)), .12);     // a thin line has no side: it stays as it is
    vec3 sum = c;
    float count = 1.;
    for (float reach = contrast > .04 ? 1. : 4.; reach < 4.; reach++) {
        ivec2 way = ivec2(round(along * reach));
        vec3 l = texelFetch(image, clamp(q + way, ivec2(0), end), 0).rgb, r = texelFetch(image, clamp(q - way, ivec2(0), end), 0).rgb;
        if (min(abs(light(l) - light(c)), abs(light(r) - light(c))) > contrast * .35) break;    // the edge of something small ends here
        sum += l + r;
        count += 2.;
    }

    colour = vec4(mix(c, sum / count, smoothstep(.04, .12, contrast)), 1.);
#ifdef DEPTH
    // Rounded a little nearer: glass in the plane of its frame must not cover it.
    gl_FragDepth = texelFetch(depth, ivec2(gl_FragCoord.xy), 0).r - 1e-7;
#endif
}
