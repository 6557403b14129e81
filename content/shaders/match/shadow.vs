// Throws things onto the ground, seen from above: red is what keeps the sun off, green the soft spot right under a body.
in vec3 vertexPosition;
in vec3 vertexNormal;        // of spots: the way from their middle
in vec2 vertexTexCoord;      // joint
in vec2 vertexTexCoord2;     // 1 for spots
in vec4 vertexColor;
uniform vec4 bones[51];
uniform vec3 sunDir;
uniform vec4 ground;         // half width and length of the picture
uniform float spotHeight;    // where the spot's thing is at rest
out vec2 dark;

void main() {
  int a = int(vertexTexCoord.x) * 3;
  vec4 v = vec4(vertexPosition, 1.);
  vec3 p = vec3(dot(bones[a], v), dot(bones[a + 1], v), dot(bones[a + 2], v));
  if (vertexTexCoord2.y > .5) {
    dark = vec2(0., vertexColor.r * clamp(1. - (p.y - spotHeight) * 1.2, .2, 1.));
    p += vertexNormal;
  } else {
    dark = vec2(clamp(1.05 - p.y * .30, .3, 1.), 0.);
    p -= sunDir * (p.y / sunDir.y);
  }
  gl_Position = vec4(p.xz / ground.xy, 0., 1.);
}
