// Things on the map. A tall one is drawn in rows that people can stand between.
#pragma name Vorn/Sprites/FieldMapObjectShader
#pragma queue 2455
#include "parts/figure.glsl"

#pragma vertex
void vertex() { place.z -= _OffsetUnits * .01; }

#pragma pixel
vec4 pixel()
{
    if (uv.y < _MinV || uv.y > _MaxV) discard;
    vec4 c = texture(_MainTex, uv);
    if (c.a < .004) discard;
    return dress(c, uv);
}
