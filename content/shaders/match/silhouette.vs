in vec3 vertexPosition;
in vec3 vertexNormal;
in vec2 vertexTexCoord;      // two joints
in vec2 vertexTexCoord2;     // the first one's weight
uniform mat4 mvp;
uniform vec4 bones[51];      // three rows a joint
uniform vec3 eye;
out vec3 normal, toEye;

void main() {
  int a = int(vertexTexCoord.x) * 3, b = int(vertexTexCoord.y) * 3;
  float w = vertexTexCoord2.x;
  vec4 x = mix(bones[b], bones[a], w), y = mix(bones[b + 1], bones[a + 1], w), z = mix(bones[b + 2], bones[a + 2], w), v = vec4(vertexPosition, 1.);
  vec3 p = vec3(dot(x, v), dot(y, v), dot(z, v));
  normal = vec3(dot(x.xyz, vertexNormal), dot(y.xyz, vertexNormal), dot(z.xyz, vertexNormal));
  toEye = eye - p;
  gl_Position = mvp * vec4(p, 1.);
}
