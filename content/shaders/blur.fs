// Pass 0 takes the mean of four places half a pixel apart, pass 1 spreads it again. _Intensity 0 leaves the picture as it was.
#include "blit.glsl"
uniform sampler2D _OriginalTexture;
uniform float _Intensity;

void main() {
#if PASS == 0
  vec4 sum = texture(texture0, uv) * 4.;
  sum += texture(texture0, uv + texelSize) + texture(texture0, uv - texelSize);
  sum += texture(texture0, uv + vec2(texelSize.x, -texelSize.y)) + texture(texture0, uv - vec2(texelSize.x, -texelSize.y));
  // A picture comes through here three times, and its blur shall grow evenly.
  finalColor = mix(texture(_OriginalTexture, uv), sum / 8., pow(_Intensity, .15));
#else
  vec2 far = texelSize * 1.5, near = texelSize * .75;
  vec4 sum = texture(texture0, uv + vec2(far.x, 0.)) + texture(texture0, uv - vec2(far.x, 0.));
  sum += texture(texture0, uv + vec2(0., far.y)) + texture(texture0, uv - vec2(0., far.y));
  sum += (texture(texture0, uv + near) + texture(texture0, uv - near)) * 2.;
  sum += (texture(texture0, uv + vec2(near.x, -near.y)) + texture(texture0, uv - vec2(near.x, -near.y))) * 2.;
  finalColor = sum / 12.;
#endif
}
