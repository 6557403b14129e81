// A texture is printed on what is light in the picture, within an area: left, bottom, right, top.
#include "canvas.glsl"
uniform sampler2D _Print;
uniform vec4 _Print_ST;
uniform vec4 _Ink;
uniform vec4 _Area;

void main() {
  vec4 color = texture(texture0, uv) * tint * visible();
  vec4 print = texture(_Print, vec2(extra.x, 1. - extra.y) * _Print_ST.xy + _Print_ST.zw) * _Ink;
  vec2 inside = step(_Area.xy, extra) * step(extra, _Area.zw);
  print *= inside.x * inside.y * color.g;
  finalColor = vec4(color.rgb * (1. - print.a) + print.rgb, color.a);
}
