// Near scenery from a particle effect with a window around the player: what hides.
#pragma name Vorn/ForegroundEffectAlphaMaskOpaqueShader
#pragma queue 2458
#include "parts/front.glsl"
#include "parts/window.glsl"

vec4 pixel() { return opaque(lit(windowed(front(uv), uv))); }
