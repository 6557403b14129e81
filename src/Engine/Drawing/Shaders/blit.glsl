// What every fragment shader that fills a whole target begins with.
in vec2 uv;
uniform sampler2D texture0;
uniform vec2 texelSize;     // of texture0
out vec4 finalColor;
