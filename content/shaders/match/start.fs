// Shines on one half of the pitch, most at the centre line, in bands that run towards the own goal.
in vec3 bind;
uniform vec4 _BaseColor;
uniform float time;
out vec4 finalColor;

void main() {
  float away = .5 - bind.z, band = .5 + .5 * cos((away * 3.5 - time * 1.2) * 6.28318);
  float shine = (1. - away) * (1. - away) * (.42 + .22 * band) * _BaseColor.a;
  finalColor = vec4(mix(_BaseColor.rgb, vec3(1.), .15 * band), 1.) * shine;
}
