// For pictures that are locked: _Amount 1 takes all colour away and a little light.
#include "canvas.glsl"
uniform float _Amount;

void main() {
  vec4 color = texture(texture0, uv) * tint * visible();
  float light = dot(color.rgb, vec3(.299, .587, .114));
  finalColor = vec4(mix(color.rgb, vec3(light * .8), _Amount), color.a);
}
