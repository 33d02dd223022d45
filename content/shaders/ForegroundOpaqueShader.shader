// Near scenery from a picture: what hides.
#pragma name Vorn/ForegroundOpaqueShader
#pragma queue 2458
#include "parts/front.glsl"

vec4 pixel() { return opaque(front(uv)); }
