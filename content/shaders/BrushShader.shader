// Broad strokes of one colour, from the left and the right in turn: how a picture is painted over, and how the paint goes again.
#pragma name Vorn/BrushShader
#pragma queue 3100
uniform sampler2D _MainTex; // only its size counts
uniform float _Cover;       // how much is painted
uniform float _Bare;        // and how much of that is gone again
uniform float _Strokes = 7.;

float bristle(float line) { return fract(sin(line * 12.9898) * 43758.5453); }

// Whether a brush has been here when so much of its work is done. Each stroke begins a little after the one above it.
float painted(vec2 at, vec2 size, float part)
{
    float stroke = floor((1. - at.y) * _Strokes), across = mod(stroke, 2.) < 1. ? at.x : 1. - at.x;
    float late = stroke / _Strokes * .5, ragged = bristle(floor(at.y * size.y)) * .14 + abs(fract(at.y * _Strokes) - .5) * .16;
    return part >= 1. || across + ragged < (part - late * (1. - part)) * 1.4 - .02 ? 1. : 0.;
}

vec4 pixel()
{
    vec2 size = vec2(textureSize(_MainTex, 0)), at = (floor(uv * size) + .5) / size;
    return vec4(tint.rgb, tint.a * painted(at, size, _Cover) * (1. - painted(at, size, _Bare)));
}
