// Lines, pictures and panels that are put together anew for each picture.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 across;                    // lines: towards their edge; others: zero
layout(location = 2) in vec4 colour;
layout(location = 3) in vec3 uv;                        // lines: distance from the middle, half the width, way beyond the end, in metres
#include frame.glsl
out vec4 c;
out vec3 t;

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
    t = isLine ? vec3(grown, uv.yz) : uv;
    gl_Position = view * vec4(position + across * (isLine ? grown : 0.), 1.);
}
