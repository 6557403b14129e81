in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
in vec4 vertexTangent;      // the area that stays visible: left, bottom, right, top
in vec2 vertexTexCoord2;    // how many units its edges take to fade
in vec2 vertexNormal;        // free for materials
uniform mat4 mvp;
out vec2 uv;
out vec2 place;
out vec4 tint;
out vec2 extra;
flat out vec4 clipArea;
flat out vec2 clipFade;

void main() {
  uv = vertexTexCoord;
  place = vertexPosition.xy;
  tint = vertexColor;
  extra = vertexNormal;
  clipArea = vertexTangent;
  clipFade = vertexTexCoord2;
  gl_Position = mvp * vec4(vertexPosition, 1.);
}
