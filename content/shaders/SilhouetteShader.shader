// The same figure in one colour; several of them, a little aside, are its outline.
#pragma name Vorn/Common/SilhouetteShader
#pragma queue 3000
#pragma depth 0 8
#include "parts/lever.glsl"

vec4 pixel() { return vec4(_Color.rgb, _Color.a * step(.5, figure(uv).a)) * tint; }
