// Shadows under everything that stands or flies.
#pragma name Vorn/Sprites/FieldShadowShader
#pragma queue 2452
#include "parts/figure.glsl"
#include "parts/water.glsl"
#pragma depth 0 4
uniform float _WorldX;
uniform float _WorldY;
uniform bool _Airship; // a sharp outline on the ground

#pragma vertex
void vertex() { place.z -= 1.5; } // it lies on the next row of cells, too

#pragma pixel
vec4 pixel()
{
    vec4 c = texture(_MainTex, uv);
    if (_Airship) return vec4(0., 0., 0., step(.5, c.a) * .45 * _Color.a * tint.a);
    if (layerAt(vec2(_WorldX, _WorldY)).a > 0.) c.a *= .5;
    if (c.a < .004) discard;
    return dress(c, uv);
}
