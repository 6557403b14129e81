// One board of two triangles a person, turned to the eye. The picture's upper row sits, the lower one cheers.
#include "light.glsl"
in vec3 vertexPosition;      // the feet
in vec3 vertexNormal;        // the corner: side, up
in vec2 vertexTexCoord;
in vec2 vertexTexCoord2;     // skin, hair
in vec4 vertexColor;         // cloth, phase
uniform mat4 mvp;
uniform float time;
uniform vec3 right, up, toEye;
uniform vec4 haze;           // colour, cheer 0 to 1
uniform vec2 hazeRange;
out vec2 uv;
out vec3 cloth, skin, hair;

void main() {
  float phase = vertexColor.a, t = time * (2.6 + 1.2 * fract(phase * 7.31)) + phase * 6.28;
  float cheer = step(fract(phase * 3.7), haze.a * 1.1 - .05), jump = abs(sin(t * (1. + cheer)));
  vec2 c = vertexNormal.xy;
  vec3 p = vertexPosition + right * (c.x * .36 + c.y * sin(t * .6) * .05) + up * (c.y * 1.08 * (.97 + .03 * jump));
  p.y += jump * (.02 + .22 * cheer);
  uv = vertexTexCoord + vec2(0., .5 * cheer);
  vec3 k = sunCol * .62 + skyCol * .75;
  float s = vertexTexCoord2.x, h = vertexTexCoord2.y, far = clamp((p.z - hazeRange.x) / (hazeRange.y - hazeRange.x), 0., 1.);
  cloth = show(mix(lin(vertexColor.rgb) * k, haze.rgb, far));
  skin = show(mix(mix(vec3(.13, .05, .028), vec3(.86, .55, .37), s) * k, haze.rgb, far));
  hair = show(mix(mix(vec3(.018, .012, .010), vec3(.62, .33, .09), h * h) * k, haze.rgb, far));
  // Nearer in depth only, so that the step in front does not cut the board.
  vec4 q = mvp * vec4(p, 1.), n = mvp * vec4(p + toEye * .9, 1.);
  gl_Position = vec4(q.xy, n.z / n.w * q.w, q.w);
}
