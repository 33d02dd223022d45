// The runner of the demo; the game puts one of his six pictures into the main one.
#pragma name Vorn/DemoRunnerShader
#pragma queue 3000
uniform sampler2D _MainTex;
uniform sampler2D _Pattern0;
uniform sampler2D _Pattern1;
uniform sampler2D _Pattern2;
uniform sampler2D _Pattern3;
uniform sampler2D _Pattern4;
uniform sampler2D _Pattern5;

vec4 pixel() { return texture(_MainTex, uv) * tint; }
