in vec2 uv;
in vec3 cloth, skin, hair;
uniform sampler2D people;    // how much of each colour, times opacity
out vec4 finalColor;

void main() {
  vec4 m = texture(people, uv);
  finalColor = vec4(cloth * m.r + skin * m.g + hair * m.b, m.a);
}
