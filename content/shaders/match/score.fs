in vec3 bind;
uniform sampler2D digits;
uniform vec2 goals;          // home, away
uniform vec3 home, away;
uniform float time;
out vec4 finalColor;

void main() {
  vec2 p = bind.xz * 2.;
  vec3 c = mix(vec3(.05, .06, .16), vec3(.09, .10, .26), step(.5, fract((p.x * 2.6 + p.y) * 1.2 + time * .15)) * .5);
  float s = sign(p.x), ax = abs(p.x);
  vec2 b = abs(vec2((ax - .50) * 2.6, p.y)) - vec2(.62);
  c = mix(c, s < 0. ? home : away, clamp(.5 - (length(max(b, 0.)) + min(max(b.x, b.y), 0.) - .12) * 40., 0., 1.));
  vec2 u = vec2((p.x - s * .50) * 2.9 + .5, .5 - p.y * .66);
  float ink = texture(digits, vec2(((s < 0. ? goals.x : goals.y) + clamp(u.x, .03, .97)) / 10., u.y)).r;
  if (u.x > 0. && u.x < 1. && u.y > 0. && u.y < 1.) c = mix(c, vec3(1.), clamp(ink * 5. - 2., 0., 1.));
  c = mix(c, vec3(1.), step(ax, .028) * step(abs(abs(p.y) - .22), .09));
  finalColor = vec4(c * (.90 + .10 * step(.25, fract(p.y * 16.))), 1.);
}
