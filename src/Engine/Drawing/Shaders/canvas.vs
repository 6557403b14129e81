in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
in vec4 vertexTangent;      // the area that stays visible: left, bottom, right, top
in vec2 vertexTexCoord2;    // how many units its edges take to fade
in vec2 vertexNormal;        // free for materials
uniform mat4 mvp;
out vec4 uvAndPlace;         // pairs share one: each costs as much as four numbers
out vec4 tint;
out vec4 fadeAndExtra;
flat out vec4 clipArea;

void main() {
  uvAndPlace = vec4(vertexTexCoord, vertexPosition.xy);
  tint = vertexColor;
  fadeAndExtra = vec4(vertexTexCoord2, vertexNormal);
  clipArea = vertexTangent;
  gl_Position = mvp * vec4(vertexPosition, 1.);
}
