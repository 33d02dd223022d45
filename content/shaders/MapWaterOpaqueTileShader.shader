// Tiles that lie under water, and the water over them.
#pragma name Vorn/MapWaterOpaqueTileShader
#pragma queue 2450
#pragma depth 1 4
#include "parts/tile.glsl"
#include "parts/water.glsl"
varying vec2 map; // in pixels from the middle of the map

#pragma vertex
void vertex() { map = a_place.xy + vec2(_WorldX, _WorldY); }

#pragma pixel
vec4 pixel()
{
#ifdef _SHOW_WATER_TEX_ON
    return vec4(layerAt(map).rgb, 1.);
#endif
    vec4 c = tile(uv);
    if (c.a < .95) discard;
    return vec4(underwater(c.rgb, map) * tint.rgb, 1.);
}
