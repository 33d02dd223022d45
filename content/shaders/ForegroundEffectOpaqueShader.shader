// Near scenery from a particle effect: what hides.
#pragma name Vorn/ForegroundEffectOpaqueShader
#pragma queue 2458
#include "parts/front.glsl"

vec4 pixel() { return opaque(lit(front(uv))); }
