// The light that all things on the pitch share. Colours arrive as they are written and are worked on as linear light.
uniform vec3 eye, sunDir, sunCol, skyCol, groundCol, rimCol;

vec3 lin(vec3 c) { return c * (c * (c * .305306 + .682171) + .012523); }

// Soft shoulder, then the display's curve (2.2 within a hundredth).
vec3 show(vec3 c) {
  c = sqrt(min(c, .435 + .33 * c));
  return c * (1.12 - .12 * c);
}

// What falls on a point: rgb multiplies its colour, a is the share of rim light and gloss on top.
// n: normal, v: towards the eye, ao: 0 in a corner to 1 in the open, skin: 1 for a warm edge between light and shade.
vec4 light(vec3 n, vec3 v, float ao, float gloss, float skin) {
  float key = clamp(dot(n, sunDir) + .25, 0., 1.);
  key *= key * (3. - 2. * key) * (.6 + .4 * ao);
  float rim = 1. - max(dot(n, v), 0.);
  rim *= rim * rim * (.25 + .75 * max(n.y, 0.)) * ao;
  float s8 = max(dot(n, normalize(v + sunDir)), 0.);
  s8 *= s8; s8 *= s8; s8 *= s8;
  float s32 = s8 * s8; s32 *= s32;
  vec3 warm = vec3(.84, .14, .06) * sunCol * (skin * (key * (1. - key) + .10));
  return vec4(sunCol * key + mix(groundCol, skyCol, n.y * .5 + .5) * ao + warm + rimCol * rim, rim * .35 + gloss * (s32 * .55 + s8 * .10));
}

vec3 lit(vec3 base, vec3 n, vec3 v, float ao, float gloss, float skin) {
  vec4 l = light(n, v, ao, gloss, skin);
  return base * l.rgb + rimCol * l.a;
}
