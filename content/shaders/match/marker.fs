in vec3 bind;
uniform float state;         // 0 free, 1 locked, 2 lit
uniform vec4 markCol;
uniform float time;
out vec4 finalColor;

void main() {
  vec2 p = bind.xz * 2.;
  float r = length(p), e = fwidth(r) + 1e-4, a;
  vec3 c = markCol.rgb;
  if (state < .5) {            // a soft plate with four open arcs
    float arc = clamp((.040 - abs(r - .74)) / e + .5, 0., 1.), gap = min(abs(p.x), abs(p.y));
    a = max(.20 * clamp((.70 - r) / e, 0., 1.), arc * clamp((gap - .17) / e + .5, 0., 1.) * .85);
  } else if (state < 1.5) {    // a dark plate with a padlock
    p.y = -p.y;
    vec2 b = abs(p - vec2(0., .08)) - vec2(.17, .12), h = p - vec2(0., -.08);
    float body = length(max(b, 0.)) + min(max(b.x, b.y), 0.) - .03;
    float bow = h.y > .06 ? 1. : abs(length(vec2(h.x, min(h.y + .03, 0.))) - .115) - .030;
    float k = clamp(-min(body, bow) / e + .5, 0., 1.);
    a = max(.34 * clamp((.62 - r) / e, 0., 1.), k * .80);
    c = mix(vec3(.17, .26, .28), vec3(.90, .94, .92), k);
  } else {                     // a bright ring, a wave running outwards, four arrows pointing in
    float w = fract(time * .8), ring = clamp((.055 - abs(r - .68)) / e + .5, 0., 1.), wave = clamp((.022 - abs(r - .70 - .28 * w)) / e + .5, 0., 1.) * (1. - w);
    vec2 q = vec2(abs(p.x) + abs(p.y), abs(abs(p.x) - abs(p.y))) * .7071;
    float push = .05 * sin(time * 5.), arrow = max(q.y * .85 - (q.x - .76 - push), q.x - .97 - push);
    a = max(max(.34 * clamp((.66 - r) / e, 0., 1.) * (1.15 - r), ring), max(wave * .9, clamp(-arrow / e + .5, 0., 1.)));
    c = mix(c, vec3(1.), .45 * ring);
  }
  finalColor = vec4(c, 1.) * a * markCol.a;
}
