// Share of the pixel that the line covers, for lines thinner than a pixel too.
in vec4 c;
in vec4 t;
out vec4 colour;

void main() {
    float r = length(t.xz), f = max(fwidth(r), .00001), d = abs(r - t.w);
    colour = vec4(c.rgb, c.a * clamp((t.y - d) / f + .5, 0., min(1., 2. * t.y / f)));
}
