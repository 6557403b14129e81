// One dark colour with a pale rim: who it is shows, but not what he can do.
in vec3 normal, toEye;
uniform vec4 tint;
out vec4 finalColor;

void main() {
  float rim = 1. - max(dot(normalize(normal), normalize(toEye)), 0.);
  finalColor = vec4(mix(tint.rgb, vec3(.62, .72, 1.), rim * rim * .4), 1.);
}
