// A plate over the whole target: place runs from 0 to 1, from the lower left corner.
in vec3 vertexPosition;
out vec2 place;

void main() {
  place = vertexPosition.xz + .5;
  gl_Position = vec4(vertexPosition.xz * 2., .99999, 1.);
}
