// A painted line is widened to cover at least the pixels that it touches, so it never breaks up far away.
layout(location = 0) in vec3 position;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 side;                      // distance from the middle of the line, half its width
layout(location = 4) in vec2 across;                    // direction on the ground (x, z)
#include frame.glsl
#include instance.glsl
out vec3 p, line;                                    // line: distance from the middle, half width, width of a pixel, in metres
out vec4 c;
out float air;
flat out vec4 tint;

void main() {
    mat4x3 m = placement();
    vec3 q = m * vec4(position, 1.), way = mat3(m) * vec3(across.x, 0., across.y);
    vec3 v = eye - q;
    float slant = dot(normalize(way.xz), v.xz) / max(v.y, .01);
    float f = clamp(length(v) * pixel.x * sqrt(1. + slant * slant) + pixel.y, .015, 2.);
    float grown = sign(side.x) * (side.y + f * .5);
    p = q + way * (grown - side.x);
    c = colour; tint = tintOf();
    line = vec3(grown, side.y, f);
    air = airAt(p);
    gl_Position = view * vec4(p, 1.);
}
