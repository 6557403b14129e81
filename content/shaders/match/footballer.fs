#include "light.glsl"
in vec4 bind, nor;
flat in vec4 tint;
uniform sampler2D digits;    // 0 to 9 side by side: outline from .08, fill from .4
uniform vec4 kit;            // pattern of the shirt: across, up, shift, half width
uniform vec4 mark;           // tens, ones, two digits?, sharpness of the pattern
uniform vec3 kit2, trim, view;
uniform vec4 brows, eyes;    // colour and frown; colour and half length of the lashes, -1 for none
uniform float strands;       // how much lighter they are than the hair
uniform vec4 face;           // 1 / eye height, brows, mouth open, smile
uniform vec4 flash;
out vec4 finalColor;

// 1 inside (d > 0), 0 outside, soft over a pixel.
float edge(float d) { return clamp(d + .5, 0., 1.); }

vec3 drawFace(vec3 c, float ax, float sharp) {
  vec2 eye = vec2(ax - .090, bind.y - 1.318), cheek = vec2(ax - .150, bind.y - 1.240);
  c *= mix(vec3(1.), vec3(1.04, .80, .77), clamp(1.1 - dot(cheek, cheek) * 210., 0., 1.));
  // The dark lid, with lashes; in it the white, in that the iris, in that the pupil. Eyes closed in joy are bent.
  float closed = step(60., face.x);
  vec2 q = vec2(eye.x * 21., (eye.y + closed * (eye.x * eye.x * 14. - .010)) * face.x), up = q * .84 - vec2(0., .12);
  vec2 lash = eye - vec2(.038, .020), glint = vec2(eye.x * sign(bind.x) + .010, eye.y - .015);
  float lid = edge(max((1. - dot(up, up)) * .027, min(.0065 - abs(lash.y - lash.x * .55), eyes.w - abs(lash.x - eyes.w))) * sharp);
  float white = edge((1. - dot(q, q)) * .023 * sharp) * (1. - closed), shine = edge((1e-4 - dot(glint, glint)) * 50. * sharp);
  float colored = edge((1.16e-3 - dot(eye, eye)) * 14.7 * sharp), pupil = edge((4.8e-4 - dot(eye, eye)) * 22.7 * sharp);
  c = c * (1. - lid) + white * max(eyes.rgb * (colored - pupil) + .92 * (1. - colored), shine);
  float brow = bind.y - 1.398 - .020 * face.y + (min(face.y, 0.) - brows.w) * (ax - .085) * .36;
  c = mix(c, brows.rgb, edge((.0150 - max(abs(brow), abs(ax - .092) - .037)) * sharp));
  float m = ax * 14., d = bind.y - 1.190 - face.w * (bind.x * bind.x * 7. - .009), open = face.z * .050 * (1. - m * m) + .006;
  vec3 inside = face.z < .08 ? c * vec3(.28, .13, .14) : d > open - .018 ? vec3(.9) : d < .016 - open ? vec3(.78, .16, .14) : vec3(.20, .02, .03);
  return mix(c, inside, edge(min(open - abs(d), .067 - ax) * sharp));
}

vec3 drawShirt(vec3 c, float sharp) {
  float s = bind.x * sign(bind.z) * kit.x + bind.y * kit.y + kit.z;
  c = mix(c, kit2, edge((kit.w - abs(fract(s) - .5)) * mark.w * sharp));
  vec2 u = vec2(bind.x * -7.246 + .5 + .5 * mark.z, (bind.y - .680) * 4.255);
  float n = u.x < 1. ? mark.x : mark.y;
  float ink = texture(digits, vec2((n + clamp(u.x - step(1., u.x), .02, .98)) * .1, 1. - u.y)).r;
  ink *= step(bind.z, -.04) * step(abs(u.y - .5), .5) * step(abs(u.x - .5 - .5 * mark.z), .5 + .5 * mark.z);
  c = mix(c, vec3(.02, .025, .06), clamp(ink * 8. - .6, 0., 1.));
  return mix(c, vec3(.95), clamp(ink * 5. - 2., 0., 1.));
}

void main() {
  vec3 c = tint.rgb;
  int slot = int(tint.a);
  float sharp = 1. / (fwidth(bind.y) + fwidth(bind.x) + 1e-5);
  if (slot == 1 && bind.z > .05) c = drawFace(c, abs(bind.x), sharp);
  if (slot == 2) c = drawShirt(c, sharp);
  // Bands on sleeves, shorts and socks.
  float band = slot == 3 ? .826 - bind.y : slot == 4 ? .378 - bind.y : slot == 5 ? bind.y - .262 : -1.;
  c = mix(c, trim, edge(band * sharp * 2.));
  if (slot == 8) c *= 1. + strands * smoothstep(.55, .95, bind.w);
#if PASS == 1
  c = c * nor.rgb + rimCol * nor.a;
#else
  c = lit(c, normalize(nor.xyz), view, nor.w, fract(tint.a), slot < 2 ? 1. : 0.);
#endif
  finalColor = vec4(show(mix(c, flash.rgb, flash.a)), 1.);
}
