// The picture of the field, bent and tinted. It marks its pixels, so that what it shows already is not drawn over it again.
#pragma name Vorn/FilterScreenEffectShader
#pragma queue 2454
#pragma blend 1 0
#pragma depth 0 8
#pragma stencil 1 mark
#include "parts/color.glsl"
uniform sampler2D _MainTex;
uniform sampler2D _NormalTex = bump;
uniform sampler2D _AffectedTex = white; // how strongly each place is bent
uniform float _DistortionStrength;
uniform bool _UseRaster;
uniform float _RasterTimeScale = 1;
uniform float _Frequency = 1;
uniform float _Amplitude;
uniform bool _UseScroll;
uniform float _HScrollValue;
uniform float _VScrollValue;
uniform bool _UseWave;
uniform float _WaveInterval;
uniform float _WaveMaxScale;
uniform float _WaveMinScale;
uniform float _WaveTimeScale;
uniform bool _SpecifyWaveDestCell;
uniform int _WaveDestCellX;
uniform int _WaveDestCellY;
uniform float _SepiaRatio;
uniform float _VignetteScale;
uniform float _BlurRatio;
uniform bool _UseMagneticEffect;
uniform float _MagneticHScaleValue;
uniform float _MagneticTimeScale;
uniform float _MagneticInterval;
uniform float _MagneticMoveScale;
uniform float _MagneticThreshold[5];
uniform float _MagneticIntervalRandom[5];
uniform bool _ApplyChangeSaturation;
uniform float _SaturationValue = 1;
uniform float _VScale = 1;
uniform float _ElapsedSec;
uniform float _CenterCellX;
uniform float _CenterCellY;
uniform float _CameraY;

vec2 size;

/// How far the normal map pushes a place, in pixels.
vec2 push(vec2 at) { return (texture(_NormalTex, at * _NormalTexPart.zw + _NormalTexPart.xy).xy - .5) * 2. * _DistortionStrength; }

/// A ring that runs out from the middle or a cell; along it the picture is bent outwards.
vec2 ring(vec2 at)
{
    vec2 from = _SpecifyWaveDestCell ? vec2(float(_WaveDestCellX) - _CenterCellX, _CenterCellY - float(_WaveDestCellY)) * 16. : vec2(0.);
    vec2 way = (at - .5) * size - from;
    float far = length(way), run = _ElapsedSec * _WaveTimeScale;
    if (_WaveInterval > 0.) run = mod(run, _WaveInterval);
    float radius = mix(_WaveMinScale, _WaveMaxScale, _WaveInterval > 0. ? run / _WaveInterval : fract(run)) * size.y * .12;
    float near = 1. - clamp(abs(far - radius) / 24., 0., 1.);
    return far < 1. ? vec2(0.) : way / far * near * near * _DistortionStrength * 2. + push(at) * near;
}

/// Five bands that jump sideways.
float bands(float y)
{
    float shift = 0.;
    for (int i = 0; i < 5; i++)
    {
        float middle = fract(float(i) * .2 + _ElapsedSec * _MagneticMoveScale * _MagneticIntervalRandom(i) + _MagneticInterval * float(i));
        if (abs(y - middle) < .03 * _MagneticIntervalRandom(i)) shift += (i % 2 == 0 ? 1. : -1.) * _MagneticThreshold(i) * _MagneticHScaleValue;
    }
    return shift;
}

vec3 field(vec2 at) { return texture(_MainTex, at).rgb; }

vec4 pixel()
{
    size = vec2(textureSize(_MainTex, 0));
    vec2 here = uv * _MainTexPart.zw + _MainTexPart.xy, by = vec2(0.); // the square is larger than the view
    if (_UseScroll) by += push(here + vec2(_HScrollValue, _VScrollValue) * _ElapsedSec);
    else if (!_UseWave) by += push(here);
    if (_UseWave) by += ring(here);
    if (_UseRaster) by.x += sin((here.y + _CameraY) * _Frequency * 6.2832 + _ElapsedSec * _RasterTimeScale * 6.2832) * _Amplitude;
    if (_UseMagneticEffect) by.x += bands(here.y) * size.x;
    vec2 at = here + floor(by * texture(_AffectedTex, here).r + .5) / size;

    vec3 c = field(at);
    if (_BlurRatio > 0.)
    {
        vec2 d = _BlurRatio * 2. / size;
        vec3 around = field(at + vec2(d.x, 0.)) + field(at - vec2(d.x, 0.)) + field(at + vec2(0., d.y)) + field(at - vec2(0., d.y))
                    + field(at + d) + field(at - d) + field(at + vec2(d.x, -d.y)) + field(at + vec2(-d.x, d.y));
        c = mix(c, (c + around) / 9., min(_BlurRatio, 1.));
    }
    if (_ApplyChangeSaturation) c = saturate(c, _SaturationValue);
    c = sepia(c, _SepiaRatio);
    vec2 edge = (here - .5) * 2.;
    c *= 1. - clamp(dot(edge, edge) * .5 * _VignetteScale, 0., 1.);
    return vec4(c, 1.);
}
