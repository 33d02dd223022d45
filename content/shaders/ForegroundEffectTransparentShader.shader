// Near scenery from a particle effect: what shines through.
#pragma name Vorn/ForegroundEffectTransparentShader
#pragma queue 2460
#include "parts/front.glsl"

vec4 pixel() { return transparent(lit(front(uv))); }
