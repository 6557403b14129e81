// Posts and bars. They dissolve right before the camera, which passes over them.
#include "light.glsl"
in vec3 pos, normal;
in vec4 tint;
out vec4 finalColor;

void main() {
  ivec2 cell = ivec2(gl_FragCoord.xy) & 1;
  float grain = float(cell.x * 2 + (cell.x ^ cell.y)) / 4.;
  if (distance(eye, pos) < 2. + grain) discard;
  finalColor = vec4(show(lit(lin(tint.rgb), normalize(normal), normalize(eye - pos), 1., 1. - tint.a, 0.)), 1.);
}
