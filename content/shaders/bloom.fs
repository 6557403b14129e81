// Pass 0 adds the glow to the picture, 1 takes out what is bright, 2 makes it smaller, 3 larger again.
#include "blit.glsl"
uniform sampler2D _OriginalTexture;
uniform float _Intensity;
uniform vec4 _Filter;

vec3 around(vec2 step) {
  return (texture(texture0, uv + step).rgb + texture(texture0, uv - step).rgb
    + texture(texture0, uv + vec2(step.x, -step.y)).rgb + texture(texture0, uv - vec2(step.x, -step.y)).rgb) / 4.;
}

void main() {
#if PASS == 0
  finalColor = vec4(texture(_OriginalTexture, uv).rgb + around(texelSize) * _Intensity, 1.);
#elif PASS == 1
  vec3 color = texture(texture0, uv).rgb;
  float brightness = max(color.r, max(color.g, color.b));
  float soft = clamp(brightness + _Filter.y, 0., _Filter.z);
  float share = max(soft * soft * _Filter.w, brightness - _Filter.x) / max(brightness, .00001);
  finalColor = vec4(color * share, 1.);
#elif PASS == 2
  finalColor = vec4(around(texelSize), 1.);
#else
  finalColor = vec4(around(texelSize * .5), 1.);
#endif
}
