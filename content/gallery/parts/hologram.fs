// Lines of light are left of what was solid.
#include "blit.glsl"

void main() {
  vec4 color = texture(texture0, uv);
  float light = dot(color.rgb, vec3(.3, .6, .1)) * (.65 + .35 * sin(gl_FragCoord.y * 1.6));
  finalColor = vec4(vec3(.3, .9, 1.) * light, color.a * .5);
}
