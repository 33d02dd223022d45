// Near scenery from a picture: what shines through.
#pragma name Vorn/ForegroundTransparentShader
#pragma queue 2460
#include "parts/front.glsl"

vec4 pixel() { return transparent(front(uv)); }
