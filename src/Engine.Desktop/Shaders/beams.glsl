float between(float x, float low, float high, float soft) {
    return smoothstep(low - soft, low + soft, x) * (1. - smoothstep(high - soft, high + soft, x));
}

// In a hall the sun falls through the windows of one wall; pillars and bars stay dark.
vec3 beams(vec3 p) {
    float reach = ((beam.x > 0. ? windows.y : windows.x) - p.x) / beam.x, soft = .03 + .012 * reach;
    float along = p.z + beam.z * reach - panes.x, pane = (panes.y - 2. * panes.z) / 3.;
    float x = mod(along, panes.y) - panes.z, glass = between(x, 0., 3. * pane, soft) * between(along, 0., 7. * panes.y, soft);
    glass *= smoothstep(panes.w, panes.w + 2. * soft, min(abs(x - pane), abs(x - 2. * pane)));
    return vec3(1.25, 1.0, .66) * (isFlat() ? 0. : beam.w) * glass * between(p.y + beam.y * reach, windows.z, windows.w, soft);
}
