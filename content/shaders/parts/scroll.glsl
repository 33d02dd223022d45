// One of nine pieces of a wide picture: the corners stand still, edges and middle repeat and scroll.
#include "parts/color.glsl"
uniform sampler2D _MainTex;
uniform float _HLoopSize; // all sizes are parts of the picture
uniform float _VLoopSize;
uniform float _HBottomSize;
uniform float _VBottomSize;
uniform float _LeftOffset;
uniform float _BottomOffset;
uniform float _OffsetX;
uniform float _OffsetY;
uniform float _AutoScrollOffsetX;
uniform float _AutoScrollOffsetY;
uniform bool _HManualScroll;
uniform bool _VManualScroll;
uniform int _SrcBlend = 5;
uniform int _DstBlend = 10;
uniform float _FarbgZOrder = 460;
uniform float _CameraFarClip = 1000;
uniform bool _UnUseFarClip = true;
uniform bool _Use_Manual_Bilenar;
uniform bool _UseManualBilenar;
uniform bool _UseShade;
uniform float _ShadeDistance;
uniform float _ShadeTimeScale;
uniform vec4 _Color = vec4(1);
#pragma switches _USE_MANUAL_BILINEAR_ON
#pragma blend _SrcBlend _DstBlend

float along(float at, float offset, float drift, float start, float loop, int size)
{
#ifndef _USE_MANUAL_BILINEAR_ON
    offset = floor(offset * float(size) + .5) / float(size); // by whole pixels
    drift = floor(drift * float(size) + .5) / float(size);
#endif
    if (loop > 1000.) return at + offset; // a piece that does not repeat
    return start + mod(at + offset + drift, loop > 0. ? loop : 1.);
}

/// Where the pixel is in the picture.
vec2 scrolled(vec2 at)
{
    ivec2 size = textureSize(_MainTex, 0);
    return vec2(along(at.x, _OffsetX - (_HManualScroll ? _LeftOffset : 0.), _AutoScrollOffsetX, _HBottomSize, _HLoopSize, size.x),
                along(at.y, _OffsetY - (_VManualScroll ? _BottomOffset : 0.), _AutoScrollOffsetY, _VBottomSize, _VLoopSize, size.y));
}

/// Slow pictures do not jump from pixel to pixel.
vec4 look(sampler2D picture, vec2 at)
{
#ifdef _USE_MANUAL_BILINEAR_ON
    vec2 size = vec2(textureSize(picture, 0)), p = scrolled(at) * size - .5, part = fract(p);
    vec2 low = (floor(p) + .5) / size, next = 1. / size;
    return mix(mix(texture(picture, low), texture(picture, low + vec2(next.x, 0.)), part.x),
               mix(texture(picture, low + vec2(0., next.y)), texture(picture, low + next), part.x), part.y);
#else
    return texture(picture, scrolled(at));
#endif
}

/// Darker towards the far edge, as if clouds went over it.
vec3 shaded(vec3 c, vec2 at)
{
    if (!_UseShade) return c;
    float far = at.y * float(textureSize(_MainTex, 0).y) / max(1., _ShadeDistance);
    return c * (1. - clamp(far, 0., 1.) * (.35 + .1 * sin(g_Time.y * _ShadeTimeScale)));
}
