// Units of a battle, their shadows and guards, and the same figures in menus.
// uv is the sprite from 0 to 1, uv2 a second picture, uv3 the mask by which it dissolves.
#pragma name Vorn/BattleUnitShader
#pragma queue 3000
#include "parts/battle.glsl"
#pragma switches IS_DISSOVLE OVERRIDE_COLOR1 ENABLE_OVERRIDE_SKIN_COLOR HOLLOW_COLOR IS_REVERSE_Y MASK_TEXTURE
uniform vec4 _Color = vec4(1);

uniform float _Alpha = 1;             // where the mask is lighter, the colour stands
uniform int _IsDissovle;
uniform vec4 _DissovleColor = vec4(1, 1, 1, 0);
uniform sampler2D _DissovleTex;
uniform float _WallAlpha = 1;
uniform vec4 _WallDissovleColor = vec4(1, 1, 1, 0);
uniform sampler2D _WallDissovleTex;

uniform vec4 _Color1 = vec4(1, 1, 1, 0); // light that goes from one to the other and back
uniform vec4 _Color2 = vec4(0, 0, 0, 1);
uniform float _ColorWeight;
uniform float _ColorSpeed;            // times in a second; 0: the first
uniform float _ColorStepVertical = 1; // from the feet up to here
uniform float _StoneLine;             // from the feet up to here it has turned to stone

uniform vec4 _FadeColor1 = vec4(1);   // flat, from the feet to the head
uniform vec4 _FadeColor2 = vec4(1);
uniform float _FadeColorWeight;

uniform int _Override1;
uniform float _OverrideWeight1;
uniform vec4 _TargetColor1 = vec4(0);
uniform vec4 _OverrideColor1 = vec4(0);
uniform int _EnableOverrideSkin;
uniform vec4 _TargetSkinColor1 = vec4(0);
uniform vec4 _TargetSkinColor2 = vec4(0);
uniform vec4 _TargetSkinColor3 = vec4(0);
uniform vec4 _TargetSkinColor4 = vec4(0);
uniform vec4 _TargetSkinColor5 = vec4(0);
uniform vec4 _OverrideSkinColor1 = vec4(0);
uniform vec4 _OverrideSkinColor2 = vec4(0);
uniform vec4 _OverrideSkinColor3 = vec4(0);
uniform vec4 _OverrideSkinColor4 = vec4(0);
uniform vec4 _OverrideSkinColor5 = vec4(0);
uniform float _OverrideSkinWeight1;
uniform float _OverrideSkinWeight2;
uniform float _OverrideSkinWeight3;
uniform float _OverrideSkinWeight4;
uniform float _OverrideSkinWeight5;

uniform int _HollowColor;
uniform vec4 _TargetHollowColor = vec4(0);
uniform float _HollowOut;             // 1: only its outline is left

uniform float _Warmth;                // a fire before it lights its edge

uniform float _FlipX;
uniform int _UseReverseY;
uniform float _MaskRight = 1;         // the part of the sprite that is seen
uniform float _MaskLeft = 0;
uniform float _MaskUp = 1;
uniform float _MaskDown = 0;

bool same(vec3 a, vec4 b) { return distance(a, b.rgb) < .012; }
bool isBeyond(vec2 at) { return any(lessThan(at, vec2(0.))) || any(greaterThan(at, vec2(1.))); }

vec4 sprite(vec2 at)
{
    at = at * _MainTexPart.zw + _MainTexPart.xy;
    return isBeyond(at) ? vec4(0.) : texture(_MainTex, at);
}

vec3 skin(vec3 c)
{
    if (same(c, _TargetSkinColor1)) return mix(c, _OverrideSkinColor1.rgb, _OverrideSkinWeight1);
    if (same(c, _TargetSkinColor2)) return mix(c, _OverrideSkinColor2.rgb, _OverrideSkinWeight2);
    if (same(c, _TargetSkinColor3)) return mix(c, _OverrideSkinColor3.rgb, _OverrideSkinWeight3);
    if (same(c, _TargetSkinColor4)) return mix(c, _OverrideSkinColor4.rgb, _OverrideSkinWeight4);
    if (same(c, _TargetSkinColor5)) return mix(c, _OverrideSkinColor5.rgb, _OverrideSkinWeight5);
    return c;
}

vec4 pixel()
{
    vec2 at = uv;
#ifdef MASK_TEXTURE
    if (at.x > _MaskRight || at.x < _MaskLeft || at.y > _MaskUp || at.y < _MaskDown) discard;
#endif
    if (_FlipX > .5) at.x = 1. - at.x;
#ifdef IS_REVERSE_Y
    if (_UseReverseY == 1) at.y = 1. - at.y;
#endif
    at = mosaic(at);
    vec4 c = sprite(at);
    if (c.a == 0.) discard;
    if (_HollowOut > 0.)
    {
        vec2 one = 1. / (vec2(textureSize(_MainTex, 0)) * _MainTexPart.zw);
        float around = min(min(sprite(at + vec2(one.x, 0.)).a, sprite(at - vec2(one.x, 0.)).a), min(sprite(at + vec2(0., one.y)).a, sprite(at - vec2(0., one.y)).a));
        c.a *= mix(1., around < .5 ? 1. : .12, _HollowOut);
    }

#ifdef HOLLOW_COLOR
    if (same(c.rgb, _TargetHollowColor)) discard;
#endif
#ifdef OVERRIDE_COLOR1
    if (same(c.rgb, _TargetColor1)) c.rgb = mix(c.rgb, _OverrideColor1.rgb, _OverrideWeight1);
#endif
#ifdef ENABLE_OVERRIDE_SKIN_COLOR
    if (_EnableOverrideSkin == 1) c.rgb = skin(c.rgb);
#endif

    if (_Warmth > 0.)
    {
        vec2 one = vec2(1. / (float(textureSize(_MainTex, 0).x) * _MainTexPart.z), 0.);
        float near = sprite(at - one).a < .5 ? 1. : sprite(at - one * 2.).a < .5 ? .4 : 0.;
        c.rgb = mix(c.rgb, vec3(1., .76, .4), near * _Warmth);
    }

    c.rgb = second(c.rgb, uv2);
    vec4 pulse = mix(_Color1, _Color2, _ColorSpeed == 0. ? 0. : .5 - .5 * cos(g_Time.y * _ColorSpeed * 6.2832));
    if (uv.y <= _ColorStepVertical) c.rgb += pulse.rgb * min(pulse.a * _ColorWeight, .6) * (1. - c.rgb); // the drawing stays in sight
    if (uv.y < _StoneLine) c.rgb = mix(vec3(.2, .2, .26), vec3(.95, .94, .9), light(c.rgb));
    vec3 own = c.rgb;
    c = tinted(c);
#ifdef IS_DISSOVLE
    if (_Alpha < 1.) // whoever goes turns to ink of that colour
    {
        float dyed = 1. - min(min(_TintColor.r, _TintColor.g), _TintColor.b);
        c.rgb = mix(c.rgb, (light(own) * .8 + .1) * (vec3(.48) + _TintColor.rgb * vec3(.26, .5, .5)), .85 * dyed * _TintColorWeight);
    }
#endif
    c.rgb = negative(c.rgb);
    c.rgb = mix(c.rgb, mix(_FadeColor1, _FadeColor2, uv.y).rgb, _FadeColorWeight);

#ifdef IS_DISSOVLE
    if (texture(_DissovleTex, uv3 + _DissovleTexPart.xy).r > _Alpha) c = vec4(_DissovleColor.rgb, c.a * _DissovleColor.a);
    if (texture(_WallDissovleTex, uv3 + _WallDissovleTexPart.xy).r > _WallAlpha) c = vec4(_WallDissovleColor.rgb, c.a * _WallDissovleColor.a);
#endif
    return c * _Color * tint;
}
