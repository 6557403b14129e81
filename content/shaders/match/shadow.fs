in vec2 dark;
out vec4 finalColor;

void main() { finalColor = vec4(dark.x, dark.y * dark.y * (3. - 2. * dark.y), 0., 1.); }
