in vec3 col;
out vec4 finalColor;

void main() { finalColor = vec4(col, 1.); }
