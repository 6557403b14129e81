// For pictures that are locked: _Amount 1 leaves only light and shade, in the colour _Tint.
#include "canvas.glsl"
uniform float _Amount;
uniform vec4 _Tint;

void main() {
  vec4 color = texture(texture0, uv) * tint * visible();
  float light = dot(color.rgb, vec3(.299, .587, .114));
  finalColor = vec4(mix(color.rgb, light * _Tint.rgb, _Amount), color.a);
}
