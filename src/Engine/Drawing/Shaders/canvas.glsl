// What every fragment shader of a canvas begins with.
in vec2 uv;
in vec2 place;
in vec4 tint;
in vec2 extra;
flat in vec4 clipArea;
flat in vec2 clipFade;
uniform sampler2D texture0;
out vec4 finalColor;

// 1 inside the visible area, 0 outside.
float visible() {
  vec2 inside = clamp(min(place - clipArea.xy, clipArea.zw - place) / clipFade, 0., 1.);
  return inside.x * inside.y;
}
