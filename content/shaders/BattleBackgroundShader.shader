// The picture behind a battle.
#pragma name Vorn/BattleBackgroundShader
#pragma queue 2000
#include "parts/battle.glsl"
uniform float _UVScrollX;
uniform float _UVScrollY;

vec4 pixel()
{
    vec4 c = texture(_MainTex, mosaic(uv) * _MainTexPart.zw + _MainTexPart.xy + vec2(_UVScrollX, _UVScrollY));
    c.rgb = second(c.rgb, uv2);
    c = tinted(c);
    c.rgb = negative(c.rgb);
    return c * tint;
}
