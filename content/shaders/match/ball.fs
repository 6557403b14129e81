// Twelve five-sided and twenty six-sided panels: the nearest face plane wins, a seam runs where two are equally near.
#include "light.glsl"
in vec3 bind, pos, normal;
uniform vec4 panelA, panelB;
out vec4 finalColor;

void main() {
  const float g = 1.618034, s = .5257311, h = .5773503, u = .3568221, w = .9341724;
  vec3 a = abs(normalize(bind));
  float five = max(max(dot(a, vec3(0., s, s * g)), dot(a, vec3(s, s * g, 0.))), dot(a, vec3(s * g, 0., s))) / .9393;
  vec4 q = vec4(dot(a, vec3(h)), dot(a, vec3(0., w, u)), dot(a, vec3(w, u, 0.)), dot(a, vec3(u, 0., w))) / .9149;
  float six = max(max(q.x, q.y), max(q.z, q.w)), second = -1.;
  for (int i = 0; i < 4; i++) if (q[i] < six) second = max(second, q[i]);
  float d5 = five - six, d6 = min(six - second, six - five), e = fwidth(d5) + 1e-4;
  vec3 c = mix(lin(panelA.rgb), lin(panelB.rgb), clamp(.5 + d5 / e, 0., 1.));
  c = mix(c, vec3(.30, .32, .38), (1. - smoothstep(.010, .010 + e * 1.5, d6)) * step(d5, 0.) * .8);
  vec3 n = normalize(normal);
  finalColor = vec4(show(lit(c, n, normalize(eye - pos), .55 + .45 * smoothstep(-1., .2, n.y), .45, 0.)), 1.);
}
