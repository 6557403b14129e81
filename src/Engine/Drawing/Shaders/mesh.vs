in vec3 vertexPosition;
in vec3 vertexNormal;
in vec2 vertexTexCoord;
in vec4 vertexColor;
uniform mat4 mvp, world;
out vec2 uv;
out vec3 normal;
out vec4 tint;

void main() {
  uv = vertexTexCoord;
  normal = mat3(world) * vertexNormal;
  tint = vertexColor;
  gl_Position = mvp * vec4(vertexPosition, 1.);
}
