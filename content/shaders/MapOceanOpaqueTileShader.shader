// Tiles of a world map, whose sea is never still.
#pragma name Vorn/MapOceanOpaqueTileShader
#pragma queue 2450
#pragma depth 1 4
#include "parts/tile.glsl"
#include "parts/swell.glsl"
varying vec2 map; // in pixels from the middle of the map

#pragma vertex
void vertex() { map = a_place.xy + vec2(_WorldX, _WorldY); }

#pragma pixel
vec4 pixel()
{
    vec4 c = tile(uv);
    if (c.a < .95) discard;
    // In whole pixels and three tones, like everything that is painted here.
    float wave = floor(swell(floor(map), g_Time.y) * 1.3 + .5);
    return vec4(c.rgb * (1. + wave * .05 * wetness(c.rgb)) * tint.rgb, 1.);
}
