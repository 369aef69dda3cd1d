// Share of the pixel that the line covers, for lines thinner than a pixel too.
in vec4 c;
in vec3 t;
out vec4 colour;

void main() {
    float d = length(t.xz), f = max(fwidth(d), .00001);
    colour = vec4(c.rgb, c.a * clamp((t.y - d) / f + .5, 0., min(1., 2. * t.y / f)));
}
