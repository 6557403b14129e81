// A light runs from corner to corner of the picture's rectangle.
#include "canvas.glsl"
uniform float _Clock;

void main() {
  vec4 color = texture(texture0, uv) * tint * visible();
  float way = fract(_Clock * 3.) * 4. - 1.;
  float light = smoothstep(.35, 0., abs(extra.x + extra.y - way));
  finalColor = vec4(color.rgb + color.a * light * .7, color.a);
}
