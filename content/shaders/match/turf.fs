// Paints the pitch once, seen from above; area says which piece of ground the picture shows.
in vec2 place;
uniform sampler2D grain;
uniform vec4 area;           // left, near edge, width, length
uniform vec3 grassA, grassB, lineCol;
uniform vec2 stones;         // width and length of one; 0 on grass
out vec4 finalColor;

const float SHARP = 90.;

// Bands of one unit, and a faint weave across.
vec3 mown(vec2 p) {
  float band = clamp((abs(p.y - 2. * floor(p.y * .5) - 1.) - .5) * SHARP * .5 + .5, 0., 1.), q = p.x * .8;
  float weave = clamp((abs(q - 2. * floor(q * .5) - 1.) - .5) * SHARP * .5 + .5, 0., 1.);
  return mix(grassA, grassB, band * .78 + weave * .22);
}

// Rows of stones, no two alike, with dark joints.
vec3 paved(vec2 p) {
  vec2 q = p / stones;
  q.x += .5 * mod(floor(q.y), 2.);
  vec2 edge = (.5 - abs(fract(q) - .5)) * stones;
  float shade = fract(sin(dot(floor(q), vec2(12.9, 78.2))) * 437.5), joint = clamp((.016 - min(edge.x, edge.y)) * SHARP + .5, 0., 1.);
  return mix(grassA, grassB, shade) * (1. - .16 * joint);
}

// Distance to the nearest line; both halves are alike. Straight lines first, then the one round line that is near.
float lineAt(vec2 a, float outside) {
  float y = 7. - a.y, d = abs(outside);
  d = min(d, outside < 0. ? a.y : 9.);
  d = min(d, y < -.03 ? 9. : min(abs(max(a.x - 2.9, y - 2.1)), abs(max(a.x - 1.95, y - .85))));
  bool middle = a.y < 2.5, corner = min(a.x - 4.2, a.y - 6.2) > 0.;
  vec3 o = corner ? vec3(5., 7., .38) : middle ? vec3(0., 0., 1.30) : vec3(0., 5.45, 1.0);
  float r = length(a - o.xy);
  d = min(d, outside > 0. || (!middle && !corner && a.y > 4.9) ? 9. : abs(r - o.z));
  return min(d, corner ? 9. : max(r - .055, 0.));
}

void main() {
  vec2 p = area.xy + place * area.zw, a = abs(p);
  float outside = max(a.x - 5., a.y - 7.);
  float blade = texture(grain, p * .45).r - .5, spot = texture(grain, p * .043 + .3).r - .5;
  vec3 c = (stones.x > 0. ? paved(p) : mown(p)) * (1. + .17 * blade + .22 * spot) * (outside > 0. ? .90 : 1.045 - .0016 * dot(p, p));
  float worn = max(1. - length((a - vec2(0., 6.75)) * vec2(.55, 1.1)), .75 - length(p) * .9);
  c = mix(c, c * vec3(1.13, 1.02, .86), clamp(worn * (1. + 2.6 * blade), 0., 1.) * .75);
  c = mix(c, lineCol * (1. + .10 * blade), clamp((.042 - lineAt(a, outside)) * SHARP + .5, 0., 1.) * .94);
  finalColor = vec4(c, 1.);
}
