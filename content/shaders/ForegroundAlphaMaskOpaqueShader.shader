// Near scenery from a picture with a window around the player: what hides.
#pragma name Vorn/ForegroundAlphaMaskOpaqueShader
#pragma queue 2458
#include "parts/front.glsl"
#include "parts/window.glsl"

vec4 pixel() { return opaque(windowed(front(uv), uv)); }
