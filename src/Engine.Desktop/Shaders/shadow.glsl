// The players' shadow map, compared and filtered by the hardware. 1 = full sun, also outside the map.
uniform sampler2DShadow shadowMap;

float sunlight(vec3 s) {
#ifdef FAST
    return texture(shadowMap, s);
#else
    vec3 a = vec3(.92, .38, 0.) * shadowSoftness, b = vec3(-.38, .92, 0.) * shadowSoftness;
    return .25 * (texture(shadowMap, s + a) + texture(shadowMap, s - a) + texture(shadowMap, s + b) + texture(shadowMap, s - b));
#endif
}
