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
    if (_Airship) // what is dark is shadow, the rest signs for whoever wants to land
    {
        bool isShade = max(c.r, max(c.g, c.b)) < .25;
        return vec4(isShade ? vec3(0.) : c.rgb, step(.5, c.a) * (isShade ? .42 : 1.) * _Color.a * tint.a);
    }
    if (layerAt(vec2(_WorldX, _WorldY)).a > 0.) c.a *= .5;
    if (c.a < .004) discard;
    return dress(c, uv);
}
