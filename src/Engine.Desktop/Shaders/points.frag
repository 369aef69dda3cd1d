// Figures whose light was worked out for each of their points.
in vec4 shown;
out vec4 colour;

void main() { colour = shown; }
