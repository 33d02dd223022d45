// Scenery behind the tiles.
#pragma name Vorn/MultipleScrollShader
#pragma queue 2000
#include "parts/scroll.glsl"

vec4 pixel()
{
    vec4 c = look(_MainTex, uv);
    return vec4(shaded(c.rgb, uv), c.a) * tint * _Color;
}
