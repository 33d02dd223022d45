// Tiles: all pixels that hide what is behind them.
#pragma name Vorn/MapOpaqueTileShader
#pragma queue 2450
#pragma depth 1 4
#include "parts/tile.glsl"

vec4 pixel()
{
    vec4 c = tile(uv);
    if (c.a < .95) discard;
    return vec4(c.rgb * tint.rgb, 1.);
}
