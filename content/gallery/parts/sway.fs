// All of it sways.
#include "blit.glsl"
uniform float time;

void main() {
  finalColor = texture(texture0, uv + vec2(sin(uv.y * 160. + time * 5.) * .003, 0.));
}
