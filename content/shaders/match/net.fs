// Thin cords: below a pixel's width they only fade.
in vec2 uv;
in float lit;
uniform float strength;
out vec4 finalColor;

void main() {
  vec2 q = vec2(uv.x + uv.y, uv.x - uv.y) / .26, e = fwidth(q), d = abs(fract(q) - .5), w = vec2(.045), h = max(w, e * .55);
  vec2 a = clamp((h - d) / e + .5, 0., 1.) * (w / h);
  finalColor = vec4(vec3(.94, .97, 1.) * lit, 1.) * max(a.x, a.y) * strength;
}
