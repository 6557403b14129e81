// One dark colour, paler at the rim and where it looks up: who it is shows, but not what he can do, and a head stands out from the legs behind it.
in vec3 normal, toEye;
uniform vec4 tint;
out vec4 finalColor;

void main() {
  vec3 n = normalize(normal);
  float rim = 1. - max(dot(n, normalize(toEye)), 0.);
  finalColor = vec4(mix(tint.rgb, vec3(1., .62, .78), min(rim * rim * .55 + max(n.y, 0.) * .35, 1.)), 1.);
}
