in vec3 bind;
uniform float state;         // 0 free, 1 locked, 2 lit, 3 aimed at, 4 held, 5 has the ball
uniform vec4 markCol;
uniform float time;
out vec4 finalColor;

const vec3 INK = vec3(.169, .067, .220);

vec4 paint(vec3 c, float a) { return vec4(c, 1.) * clamp(a, 0., 1.); }
vec4 over(vec4 top, vec4 below) { return top + below * (1. - top.a); }

void main() {
  vec2 p = bind.xz * 2.;
  float r = length(p), e = fwidth(r) + 1e-4;
  vec4 c = vec4(0.);
  if (state < .5) {            // a dark plate with a dashed rim and a plus
    float dash = abs(fract(atan(p.y, p.x) * 1.90986) - .5) * r * .5236, rim = (.040 - abs(r - .74)) / e + .5;
    vec2 q = abs(p);
    float plus = max(min(q.x, q.y) - .045, max(q.x, q.y) - .20);
    c = paint(INK, .26 * clamp((.74 - r) / e, 0., 1.));
    c = over(paint(markCol.rgb, .9 * min(clamp(rim, 0., 1.), clamp((.165 - dash) / e + .5, 0., 1.))), c);
    c = over(paint(markCol.rgb, .9 * clamp(-plus / e + .5, 0., 1.)), c);
  } else if (state < 1.5) {    // a dark plate with a padlock
    p.y = -p.y;
    vec2 b = abs(p - vec2(0., .08)) - vec2(.17, .12), h = p - vec2(0., -.08);
    float body = length(max(b, 0.)) + min(max(b.x, b.y), 0.) - .03;
    float bow = h.y > .06 ? 1. : abs(length(vec2(h.x, min(h.y + .03, 0.))) - .115) - .030;
    float k = clamp(-min(body, bow) / e + .5, 0., 1.);
    c = paint(mix(vec3(.17, .26, .28), vec3(.90, .94, .92), k), max(.34 * clamp((.62 - r) / e, 0., 1.), k * .80));
  } else if (state < 2.5) {    // invites: a bright rim that breathes, a wave running outwards, a plus
    float beat = .5 + .5 * sin(time * 6.), w = fract(time * .9);
    vec2 q = abs(p);
    float plus = max(min(q.x, q.y) - .060, max(q.x, q.y) - .23 - .03 * beat);
    c = paint(markCol.rgb, (.30 + .14 * beat) * clamp((.72 - r) / e, 0., 1.));
    c = over(paint(markCol.rgb, clamp((.022 - abs(r - .74 - .24 * w)) / e + .5, 0., 1.) * (1. - w)), c);
    c = over(paint(INK, clamp((.085 - abs(r - .72)) / e + .5, 0., 1.) * .8), c);
    c = over(paint(mix(markCol.rgb, vec3(1.), .25 * beat), clamp((.055 - abs(r - .72)) / e + .5, 0., 1.)), c);
    c = over(paint(vec3(1.), clamp(-plus / e + .5, 0., 1.)), c);
  } else if (state < 3.5) {    // the place where he will stand: a solid disc on a lip, with a glow
    float lip = length(p + vec2(0., .10));
    c = paint(markCol.rgb, .55 * smoothstep(1., .74, r));
    c = over(paint(INK, clamp((.84 - min(r, lip)) / e + .5, 0., 1.)), c);
    c = over(paint(markCol.rgb * vec3(.76, .44, .18), clamp((.77 - lip) / e + .5, 0., 1.)), c);
    c = over(paint(mix(markCol.rgb, vec3(1., .95, .7), smoothstep(-.7, .8, p.y) * .55), clamp((.77 - r) / e + .5, 0., 1.)), c);
  } else if (state > 4.5) {    // under whoever has the ball: a strong rim with a light that runs round
    float run = fract(atan(p.y, p.x) / 6.28318 - time * .9), rim = abs(r - .76);
    c = paint(markCol.rgb, .30 * clamp((.76 - r) / e, 0., 1.));
    c = over(paint(INK, .85 * clamp((.120 - rim) / e + .5, 0., 1.)), c);
    c = over(paint(mix(markCol.rgb, vec3(1.), .25 + .75 * run * run), clamp((.080 - rim) / e + .5, 0., 1.)), c);
  } else {                     // somebody's place: a tinted plate with a clear rim
    c = paint(markCol.rgb, .34 * clamp((.70 - r) / e, 0., 1.));
    c = over(paint(mix(markCol.rgb, vec3(1.), .55), .95 * clamp((.045 - abs(r - .70)) / e + .5, 0., 1.)), c);
  }
  finalColor = c * markCol.a;
}
