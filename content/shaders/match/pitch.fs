in vec3 pos;
uniform sampler2D shadows;   // red: cast ones, green: soft spots under bodies
uniform sampler2D turf;
uniform vec3 shade, contact;
uniform vec4 ground, area;   // half size of the shadow picture; the piece of ground that the turf shows
out vec4 finalColor;

void main() {
  vec3 c = texture(turf, (pos.xz - area.xy) / area.zw).rgb;
  vec2 s = texture(shadows, pos.xz / ground.xy * .5 + .5).rg;
  finalColor = vec4(c * (1. - shade * s.r) * (1. - contact * s.g), 1.);
}
