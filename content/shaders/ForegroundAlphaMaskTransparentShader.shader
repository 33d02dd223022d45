// Near scenery from a picture with a window around the player: what shines through.
#pragma name Vorn/ForegroundAlphaMaskTransparentShader
#pragma queue 2460
#include "parts/front.glsl"
#include "parts/window.glsl"

vec4 pixel() { return transparent(windowed(front(uv), uv)); }
