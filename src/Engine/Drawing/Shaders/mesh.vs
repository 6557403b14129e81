// For materials whose shader has no vertex part of its own.
in vec3 vertexPosition;
in vec3 vertexNormal;
in vec2 vertexTexCoord;
in vec4 vertexColor;
uniform mat4 mvp, world;
out vec2 uv;
out vec3 bind;              // the place in the mesh
out vec3 pos;               // and in the world
out vec3 normal;
out vec4 tint;

void main() {
  uv = vertexTexCoord;
  bind = vertexPosition;
  pos = (world * vec4(vertexPosition, 1.)).xyz;
  normal = mat3(world) * vertexNormal;
  tint = vertexColor;
  gl_Position = mvp * vec4(vertexPosition, 1.);
}
