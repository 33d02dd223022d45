// The whole screen: the picture of the game in large square pixels, and over it the overlay in those of the window.
#pragma name Vorn/Composition
#pragma queue 3000
#pragma blend _SrcBlendFactor _DstBlendFactor
#pragma depth 0 8
#pragma switches FAKE_CRT BLUR_MAIN_GAME PARTIAL_FADE_OVERLAY SEPIA_NON_COVERD_BLACK PLAIN WHOLE_PIXELS
#include "parts/color.glsl"
uniform sampler2D _MainGameTex;
uniform sampler2D _OverlayTex;
uniform float _MainGameUL = 0; // the part of the game's picture that is seen; beyond 0 and 1 it is black
uniform float _MainGameUH = 1;
uniform float _MainGameVL = 0;
uniform float _MainGameVH = 1;
uniform float _OverlayUL = 0;
uniform float _OverlayUH = 1;
uniform float _OverlayVL = 0;
uniform float _OverlayVH = 1;
uniform int _SrcBlendFactor = 1;
uniform int _DstBlendFactor = 0;
uniform float _Brightness = 1;
uniform int _FakeCRT;
uniform int _BlurMainGame;
uniform float _BlurDistance;
uniform float _MainGameDiffuseBias = 1;
uniform float _PixelDistance = 1;
uniform vec4 _MainGameFilterColor = vec4(0);
uniform vec4 _MainGameMonochromeColor = vec4(0); // alpha: how much of the colour is gone
uniform vec4 _OverlayFilterColor = vec4(0);
uniform float _OverlayAlpha = 1;
uniform float _CancelOverlayAlphaCorrection = 1;
uniform int _PartialFadeOverlay;
uniform float _FadeCenter = .5;
uniform float _NonFadeAreaSize = .4;
uniform float _FadeAreaSize = .1;
uniform vec4 _ScreenCover = vec4(0); // lies in the overlay, too, and reaches the edges even where that fades
uniform float _SepiaRatio;
uniform int _SepiaNonCoverdBlack;

varying vec2 whole;   // where to look in the game's whole picture,
varying vec2 part;    // in the texture that holds it,
varying vec2 overlay; // and in the overlay
varying float shines; // 1: what lies behind the whole is seen through it

#pragma vertex
void vertex()
{
    whole = vec2(mix(_MainGameUL, _MainGameUH, uv.x), mix(_MainGameVL, _MainGameVH, uv.y));
    part = whole * _MainGameTexPart.zw + _MainGameTexPart.xy;
    shines = _SrcBlendFactor == 5 ? 1. : 0.;
    overlay = vec2(mix(_OverlayUL, _OverlayUH, uv.x), mix(_OverlayVL, _OverlayVH, uv.y));
}

#pragma pixel
/// Pixels stay square and sharp at every size of the window: only where two of them meet inside a pixel of the window, they mix.
vec4 sharp(vec2 at)
{
    vec2 size = vec2(textureSize(_MainGameTex, 0)), p = at * size - .5, low = floor(p), width = max(fwidth(p), vec2(1e-4));
    vec2 part = clamp((p - low - .5) / width + .5, 0., 1.);
    return texture(_MainGameTex, (low + .5 + part) / size);
}

vec4 game(vec2 at)
{
#ifdef BLUR_MAIN_GAME
    vec2 d = _BlurDistance * _PixelDistance / vec2(textureSize(_MainGameTex, 0)) * 1.5;
    vec4 sum = texture(_MainGameTex, at) * 4.;
    for (int i = 0; i < 8; i++)
    {
        float turn = float(i) * .785398;
        vec2 way = vec2(cos(turn), sin(turn)) * d;
        sum += texture(_MainGameTex, at + way) * 2. + texture(_MainGameTex, at + way * 2.);
    }
    return sum / 28.;
#elif defined(FAKE_CRT)
    // An old screen: soft across, lines apart, colours a little beside each other, corners dark.
    vec2 size = vec2(textureSize(_MainGameTex, 0));
    float aside = .35 * _MainGameDiffuseBias * _PixelDistance / size.x;
    vec4 c = texture(_MainGameTex, at);
    c.r = texture(_MainGameTex, at - vec2(aside, 0.)).r;
    c.b = texture(_MainGameTex, at + vec2(aside, 0.)).b;
    float y = at.y * size.y * max(1., _MainGameDiffuseBias), room = clamp(1. / fwidth(y) - 2., 0., 1.); // for lines, in pixels of the window
    float line = .5 + .5 * cos(y * 6.2832) * room;
    vec2 edge = (uv - .5) * 2.;
    return vec4(c.rgb * mix(1.12, .8, line) * (1. - .12 * dot(edge * edge, edge * edge)), c.a);
#elif defined(WHOLE_PIXELS)
    return texelFetch(_MainGameTex, ivec2(at * vec2(textureSize(_MainGameTex, 0))), 0);
#else
    return sharp(at);
#endif
}

vec4 pixel()
{
    vec4 field = clamp(whole, 0., 1.) != whole ? vec4(0., 0., 0., 1.) : game(part);
    vec3 c = field.rgb;
#ifndef PLAIN
    c = mix(c, light(c) * _MainGameMonochromeColor.rgb, _MainGameMonochromeColor.a);
    c = lay(c, _MainGameFilterColor);
#ifdef SEPIA_NON_COVERD_BLACK
    c = mix(c, field.rgb, _SepiaRatio * (1. - smoothstep(0., .1, light(field.rgb))));
#endif
#endif

    vec4 o = texture(_OverlayTex, overlay); // like the game's picture, multiplied by its alpha already
#ifndef PLAIN
    o.rgb = mix(o.rgb, _OverlayFilterColor.rgb * o.a, _OverlayFilterColor.a);
    float shown = _OverlayAlpha;
#ifdef PARTIAL_FADE_OVERLAY
    float faded = clamp((abs(overlay.y - _FadeCenter) - _NonFadeAreaSize) / max(_FadeAreaSize, .001), 0., 1.);
    shown *= 1. - faded;
    float left = max(1. - _ScreenCover.a * (1. - faded), .001); // what the cover in the overlay lets through
    c = mix(c, _ScreenCover.rgb, min(_ScreenCover.a * faded / left, 1.));
#endif
    o *= shown;
    if (_CancelOverlayAlphaCorrection < .5) o *= sqrt(max(o.a, .0001)); // what is half there fades sooner
#endif

    c = c * (1. - o.a) + o.rgb;
#ifndef PLAIN
    c = _Brightness > 1. ? 1. - pow(1. - clamp(c, 0., 1.), vec3(_Brightness)) : c * _Brightness; // light colours keep their tone
#endif
    vec4 all = vec4(c, o.a + field.a * (1. - o.a));
    if (shines > .5) all.rgb /= max(all.a, .004); // over a backdrop
    return all * tint;
}
