// Near scenery from a particle effect with a window around the player: what shines through.
#pragma name Vorn/ForegroundEffectAlphaMaskTransparentShader
#pragma queue 2460
#include "parts/front.glsl"
#include "parts/window.glsl"

vec4 pixel() { return transparent(lit(windowed(front(uv), uv))); }
