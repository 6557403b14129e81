in vec2 uv;
uniform vec4 shine;
out vec4 finalColor;

void main() { finalColor = vec4(shine.rgb * pow(max(0., 1. - length(uv)), 2.6), 0.); }
