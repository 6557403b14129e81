// Lit at the corners, with display colours and haze: the parts are flat.
#include "light.glsl"
in vec3 vertexPosition;
in vec3 vertexNormal;
in vec2 vertexTexCoord;      // glow, phase
in vec2 vertexTexCoord2;     // width of its sway
in vec4 vertexColor;
uniform mat4 mvp;
uniform float time;
uniform vec4 haze;           // colour, cheer
uniform vec2 hazeRange;
out vec3 col;

void main() {
  vec3 p = vertexPosition;
  p.xz += vertexTexCoord2.x * sin(time * 2.3 + vertexTexCoord.y * 6.28) * vec2(.05, .12);
  float key = smoothstep(-.25, .75, dot(vertexNormal, sunDir));
  vec3 l = sunCol * key + mix(groundCol, skyCol, vertexNormal.y * .5 + .5);
  vec3 c = lin(vertexColor.rgb) * mix(l, vec3(1.35), vertexTexCoord.x);
  col = show(mix(c, haze.rgb, clamp((p.z - hazeRange.x) / (hazeRange.y - hazeRange.x), 0., 1.)));
  gl_Position = mvp * vec4(p, 1.);
}
