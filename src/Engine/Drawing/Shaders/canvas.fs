void main() {
  finalColor = texture(texture0, uv) * tint * visible();
}
