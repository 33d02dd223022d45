// Particles of an effect, whose time the game gives.
#pragma name Vorn/ParticleShader
#pragma queue 3000
uniform sampler2D _MainTex = white;
uniform int _SrcBlend = 5;
uniform int _DstBlend = 10;
#pragma blend _SrcBlend _DstBlend
uniform int _BuiltInTime = 1; // 0: by the seconds below
uniform float _ElapsedSec;
uniform float _ScrollX;       // of the picture, in a second
uniform float _ScrollY;

vec4 pixel() { return texture(_MainTex, uv + vec2(_ScrollX, _ScrollY) * (_BuiltInTime == 1 ? g_Time.y : _ElapsedSec)) * tint; }
