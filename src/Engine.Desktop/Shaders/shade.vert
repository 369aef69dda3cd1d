// Level ground on which shadows may fall.
layout(location = 0) in vec3 position;
#include frame.glsl
out vec3 s;
flat out vec3 shade;                                    // what the ground's colour is multiplied by where only the sky lights it

void main() {
    vec3 k = (groundDark + groundBright) * .5;
    shade = display(k * skyLight, 0.) / display(k * (sunColour * sunDirection.y + skyLight), 0.);
    s = (toShadow * vec4(position, 1.)).xyz;
    gl_Position = view * vec4(position, 1.);
}
