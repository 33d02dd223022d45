// Scenery that turns into another one.
#pragma name Vorn/MapFarBgCrossFadeShader
#pragma queue 2000
#include "parts/scroll.glsl"
uniform sampler2D _MainTex2;
uniform float _BlendRatio; // 0 the first, 1 the second

vec4 pixel()
{
    vec4 c = mix(look(_MainTex, uv), look(_MainTex2, uv), _BlendRatio);
    return vec4(shaded(c.rgb, uv), c.a) * tint * _Color;
}
