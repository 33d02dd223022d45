#pragma queue 3000

uniform sampler2D _MainTex = white;
uniform vec4 _Color = vec4(1);

#pragma vertex
void vertex() { tint *= _Color; }

#pragma pixel
vec4 pixel() { return texture(_MainTex, uv) * tint; }
