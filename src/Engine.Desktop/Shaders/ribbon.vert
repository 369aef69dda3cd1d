// Lines, pictures and panels that are put together anew for each picture.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 across;                    // lines: towards their edge; others: zero
layout(location = 2) in vec4 colour;
// In metres. Lines: distance from the middle, half the width, way beyond the end, nothing. Rings: way from the centre along x, half the width,
// way along y, radius.
layout(location = 3) in vec4 uv;
#include frame.glsl
out vec4 c;
out vec4 t;

void main() {
    vec3 v = eye - position;
    float f = length(v) * pixel.x + pixel.y;
    bool isLine = across != vec3(0.);
    if (isLine && pixel.x > 0.) {                       // seen flat, a pixel reaches far over the ground
        float slant = dot(normalize(across), v) / max(abs(v.y), .01);
        f = min(f * sqrt(1. + slant * slant), 2.);
    }
    float grown = uv.x + sign(uv.x) * f;                // room for a soft edge
    c = colour;
    t = isLine ? vec4(grown, uv.yzw) : uv;
    gl_Position = view * vec4(position + across * (isLine ? grown : 0.), 1.);
}
