// Shallows, foam and shadows of a world map.
#pragma name Vorn/MapOceanTransparentTileShader
#pragma queue 2456
#pragma stencil 0 test
#include "parts/color.glsl"
#include "parts/tile.glsl"
#include "parts/swell.glsl"
uniform vec4 _FilterColor = vec4(0);
varying vec2 map; // in pixels from the middle of the map

#pragma vertex
void vertex() { map = a_place.xy + vec2(_WorldX, _WorldY); }

#pragma pixel
vec4 pixel()
{
    vec4 c = tile(uv);
    if (c.a == 0. || c.a >= .95) discard;
    float wave = floor(swell(floor(map), g_Time.y) * 1.3 + .5);
    return vec4(lay(c.rgb, _FilterColor), c.a * (1. + wave * .25 * wetness(c.rgb))) * tint;
}
