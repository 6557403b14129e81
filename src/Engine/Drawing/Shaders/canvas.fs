void main() {
  vec4 color = texture(texture0, uv) * tint * visible();
  // What is greyed keeps only light and shade, in the colour of dusk.
  float light = dot(color.rgb, vec3(.299, .587, .114));
  finalColor = vec4(mix(color.rgb, light * vec3(.52, .45, .62), extra.x), color.a);
}
