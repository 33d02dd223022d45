#pragma queue 3000
#pragma depth 0 8

uniform sampler2D _MainTex = white;

vec4 pixel() { return texture(_MainTex, uv) * tint; }
