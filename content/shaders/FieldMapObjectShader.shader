// Things on the map. A stretched one keeps its border and repeats its middle; a tall one is drawn in rows that people can stand between.
#pragma name Vorn/Sprites/FieldMapObjectShader
#pragma queue 2455
#include "parts/figure.glsl"
uniform float _HLoopSize; // all sizes are parts of the texture; 0: it does not repeat
uniform float _VLoopSize;
uniform float _HOffsetSize;
uniform float _VOffsetSize;
uniform float _HLeftWidth;
uniform float _HRightWidth;
uniform float _VBottomHeight;
uniform float _VTopHeight;

#pragma vertex
void vertex() { place.z -= _OffsetUnits * .01; }

#pragma pixel
float repeated(float at, float first, float last, float offset, float loop)
{
    if (loop <= 0. || at < first || at > last) return at;
    return offset + mod(at - offset, loop);
}

vec4 pixel()
{
    if (uv.y < _MinV || uv.y > _MaxV) discard;
    vec2 at = vec2(repeated(uv.x, _HLeftWidth, 1. - _HRightWidth, _HOffsetSize, _HLoopSize), repeated(uv.y, _VBottomHeight, 1. - _VTopHeight, _VOffsetSize, _VLoopSize));
    vec4 c = texture(_MainTex, at);
    if (c.a < .004) discard;
    return dress(c, uv);
}
