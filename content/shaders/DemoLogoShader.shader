// The maker's logo.
#pragma name Vorn/DemoLogoShader
#pragma queue 3000
#pragma depth 0 8
uniform sampler2D _MainTex;
uniform float _Alpha;

vec4 pixel() { return texture(_MainTex, uv) * vec4(1., 1., 1., _Alpha) * tint; }
