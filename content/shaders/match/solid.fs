// Things of one colour a corner; what its opacity lacks is gloss.
#include "light.glsl"
in vec3 pos, normal;
in vec4 tint;
out vec4 finalColor;

void main() { finalColor = vec4(show(lit(lin(tint.rgb), normalize(normal), normalize(eye - pos), 1., 1. - tint.a, 0.)), 1.); }
