#pragma queue 3000

uniform sampler2D _MainTex = white;

vec4 pixel() { return texture(_MainTex, uv) * tint; }
