in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform mat4 mvp;
uniform vec4 hit;            // place of the ball in the net, strength
out vec2 uv;
out float lit;

void main() {
  vec3 p = vertexPosition, d = p - hit.xyz;
  float w = hit.w * exp(-dot(d, d) * 2.2);
  p.z += sign(p.z) * w;
  uv = vertexTexCoord;
  lit = .75 + .25 * w;
  gl_Position = mvp * vec4(p, 1.);
}
