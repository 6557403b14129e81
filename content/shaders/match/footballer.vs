// Pass 0 is lit at each point, for close views; pass 1 at the corners, for the whole pitch.
#include "light.glsl"
in vec3 vertexPosition;
in vec3 vertexNormal;
in vec2 vertexTexCoord;      // two joints
in vec2 vertexTexCoord2;     // the first one's weight, slot
in vec4 vertexColor;         // how open it lies, strands of hair
uniform mat4 mvp;
uniform vec4 bones[51];      // three rows a joint
uniform vec4 slots[12];      // colour, slot + gloss
uniform vec3 view;           // from the footballer to the eye
out vec4 bind;               // place at rest, his left at +x; strands
out vec4 nor;                // pass 0: normal and openness; pass 1: the light
flat out vec4 tint;

void main() {
  int a = int(vertexTexCoord.x) * 3, b = int(vertexTexCoord.y) * 3;
  float w = vertexTexCoord2.x;
  vec4 x = mix(bones[b], bones[a], w), y = mix(bones[b + 1], bones[a + 1], w), z = mix(bones[b + 2], bones[a + 2], w);
  vec4 p = vec4(vertexPosition, 1.);
  vec3 n = vec3(dot(x.xyz, vertexNormal), dot(y.xyz, vertexNormal), dot(z.xyz, vertexNormal));
  tint = slots[int(vertexTexCoord2.y)];
  bind = vec4(-vertexPosition.x, vertexPosition.yz, vertexColor.g);
#if PASS == 1
  nor = light(normalize(n), view, vertexColor.r, fract(tint.a), tint.a < 2. ? 1. : 0.);
#else
  nor = vec4(n, vertexColor.r);
#endif
  gl_Position = mvp * vec4(dot(x, p), dot(y, p), dot(z, p), 1.);
}
