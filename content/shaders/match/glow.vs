in vec3 vertexPosition, vertexNormal;
in vec2 vertexTexCoord;
uniform mat4 mvp;
uniform vec3 right, up, toEye;
uniform vec4 shine;          // colour, size
out vec2 uv;

void main() {
  uv = vertexTexCoord;
  vec2 c = vertexTexCoord * length(vertexNormal.xy) * .7071 * shine.a;
  gl_Position = mvp * vec4(vertexPosition + toEye * 1.6 + right * c.x + up * c.y, 1.);
}
