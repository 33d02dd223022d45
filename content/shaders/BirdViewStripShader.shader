// The flat picture of the map on strips that bend away, with fog in the distance.
#pragma name Vorn/BirdViewStripShader
#pragma queue 2001
#pragma depth 1 4
uniform sampler2D _MainTex;
uniform sampler2D _FogTex;
uniform sampler2D _FogTex2;
uniform float _FogRatio;
uniform float _BlendRatio;
uniform int _UseMainTex2;

vec4 pixel()
{
    vec4 c = texture(_MainTex, uv);
    vec4 fog = mix(texture(_FogTex, uv), texture(_FogTex2, uv), _BlendRatio);
    return vec4(mix(c.rgb, fog.rgb, fog.a * _FogRatio), 1.) * tint;
}
