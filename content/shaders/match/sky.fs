in vec2 place;
uniform vec3 skyTop, skyLow, cloudCol;
uniform vec3 sky;            // clouds, stars, horizon: how far down the picture the colours run
uniform float time;
out vec4 finalColor;

float blob(vec2 p, vec2 c, float r) { return 1. - smoothstep(r * .86, r, length((p - c) * vec2(1., 1.25))); }

float cloud(vec2 p) {
  float small = max(blob(p, vec2(.21, .04), .05), blob(p, vec2(-.20, .04), .045));
  return max(max(blob(p, vec2(0.), .11), blob(p, vec2(.12, .015), .085)), max(blob(p, vec2(-.12, .02), .08), small)) * step(p.y, .05);
}

void main() {
  vec2 at = vec2(place.x, 1. - place.y);
  float low = at.y / max(sky.z, .01);
  vec3 c = mix(skyTop, skyLow, smoothstep(0., 1., low));
  if (sky.x > 0.) {
    vec2 q = vec2(at.x, at.y * 1.78);
    float t = time * .004;
    float m = cloud((q - vec2(fract(.20 + t) * 1.6 - .3, .17)) * 1.2);
    m = max(m, max(cloud((q - vec2(fract(.62 + t * .7) * 1.6 - .3, .09)) * 1.6), cloud((q - vec2(fract(.95 + t * .8) * 1.6 - .3, .24)) * 1.9)));
    c = mix(c, cloudCol, m * sky.x);
  }
  if (sky.y > 0.) {
    vec2 g = at * vec2(22., 40.), i = floor(g);
    float h = fract(sin(dot(i, vec2(127.1, 311.7))) * 43758.5), d = length(fract(g) - vec2(.2 + .6 * h, .2 + .6 * fract(h * 17.)));
    c += sky.y * step(.72, h) * smoothstep(.07, .02, d) * clamp(1. - low * 1.6, 0., 1.) * vec3(.9, .95, 1.);
  }
  finalColor = vec4(c, 1.);
}
