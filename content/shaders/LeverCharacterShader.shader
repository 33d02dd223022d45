// The figure on the touch lever.
#pragma name Vorn/LeverCharacterShader
#pragma queue 3000
#pragma depth 0 8
#include "parts/lever.glsl"

vec4 pixel() { return figure(uv) * _Color * tint; }
