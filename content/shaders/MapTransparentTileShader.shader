// Tiles: all pixels that something shines through, over bodies and under heads.
#pragma name Vorn/MapTransparentTileShader
#pragma queue 2456
#pragma stencil 0 test
#include "parts/color.glsl"
#include "parts/tile.glsl"
uniform vec4 _FilterColor = vec4(0);

vec4 pixel()
{
    vec4 c = tile(uv);
    if (c.a == 0. || c.a >= .95) discard;
    return vec4(lay(c.rgb, _FilterColor), c.a) * tint;
}
