// A strip of sky that goes round with the view, under fog; it can turn into another one.
#pragma name Vorn/SkyboxShader
#pragma queue 2000
uniform sampler2D _MainTex;
uniform sampler2D _MainTex2;
uniform sampler2D _FogTex;
uniform sampler2D _FogTex2;
uniform int _MainTex2VLoop;
uniform float _UScroll;
uniform float _FogRatio;
uniform float _BlendRatio;

vec4 sky(sampler2D picture, sampler2D fog, vec2 at, bool loops)
{
    at.x = fract(at.x);
    vec4 c = texture(picture, loops ? vec2(at.x, fract(at.y)) : at), f = texture(fog, uv * _FogTexPart.zw + _FogTexPart.xy);
    return vec4(mix(c.rgb, f.rgb, f.a * _FogRatio), c.a);
}

vec4 pixel()
{
    vec2 at = (uv + vec2(_UScroll, 0.)) * _MainTexPart.zw + _MainTexPart.xy;
    return mix(sky(_MainTex, _FogTex, at, false), sky(_MainTex2, _FogTex2, at, _MainTex2VLoop == 1), clamp(_BlendRatio, 0., 1.)) * tint;
}
