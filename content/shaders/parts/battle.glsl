// What units and backgrounds of battles share.
#include "parts/color.glsl"
uniform sampler2D _MainTex;
uniform int _SrcBlend = 5;
uniform int _DstBlend = 10;
#pragma blend _SrcBlend _DstBlend
#pragma switches IS_ADDITION IS_MULTI_TEXTURE IS_ADDITION_MULTI
uniform vec4 _TintColor = vec4(1);
uniform float _TintColorWeight;
uniform int _IsAddition;
uniform float _NegaposiWeight;

uniform int _MosaicWidth;          // of the picture, in pixels
uniform int _MosaicHeight;
uniform int _MosaicBlock;          // blocks along its longer side; 0 or that side itself: none

uniform int _IsMultiTexture;       // a second picture over the first
uniform sampler2D _SubTex;
uniform vec4 _MultiTintColor = vec4(0);
uniform int _IsAdditionMultiSprie;
uniform float _RepeatTime;         // seconds after which it begins anew; 0: never
uniform float _Overlapped;         // how much of it covers the first
uniform float _ScrollX;
uniform float _ScrollY;
uniform float _Frequency;
uniform float _AmplitudeX;
uniform float _AmplitudeY;
uniform float _Speed;

/// The middle of the block that a place is in.
vec2 mosaic(vec2 at)
{
    float longer = float(max(_MosaicWidth, _MosaicHeight));
    if (_MosaicBlock <= 0 || float(_MosaicBlock) >= longer) return at;
    vec2 blocks = max(vec2(_MosaicWidth, _MosaicHeight) * float(_MosaicBlock) / longer, vec2(1.));
    return (floor(at * blocks) + .5) / blocks;
}

vec3 second(vec3 c, vec2 at)
{
#ifdef IS_MULTI_TEXTURE
    float time = _RepeatTime > 0. ? mod(g_Time.y, _RepeatTime) : g_Time.y;
    at += vec2(_ScrollX, _ScrollY) * time;
    at += vec2(_AmplitudeX, _AmplitudeY) * sin((at.yx * _Frequency + time * _Speed) * 6.2832);
    vec4 s = texture(_SubTex, at) * _MultiTintColor;
#ifdef IS_ADDITION_MULTI
    c += s.rgb * s.a;
#else
    c = mix(c * mix(vec3(1.), s.rgb, s.a), s.rgb, s.a * _Overlapped);
#endif
#endif
    return c;
}

/// Light that is added, or a colour that multiplies, alpha too.
vec4 tinted(vec4 c)
{
#ifdef IS_ADDITION
    return vec4(c.rgb + _TintColor.rgb * _TintColorWeight, c.a);
#else
    return mix(c, c * _TintColor, _TintColorWeight);
#endif
}
vec3 negative(vec3 c) { return mix(c, 1. - c, _NegaposiWeight); }
