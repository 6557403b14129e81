// What every fragment shader of a canvas begins with.
in vec4 uvAndPlace;
in vec4 tint;
in vec4 fadeAndExtra;
flat in vec4 clipArea;
#define uv uvAndPlace.xy
#define place uvAndPlace.zw
#define extra fadeAndExtra.zw
uniform sampler2D texture0;
out vec4 finalColor;

// 1 inside the visible area, 0 outside.
float visible() {
  vec2 inside = clamp(min(place - clipArea.xy, clipArea.zw - place) / fadeAndExtra.xy, 0., 1.);
  return inside.x * inside.y;
}
