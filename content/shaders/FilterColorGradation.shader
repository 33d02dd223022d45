// Two colours over the whole field, one from below and one from above.
#pragma name Vorn/FilterColorGradation
#pragma queue 2454
#pragma depth 0 8
uniform vec4 _TopColor = vec4(0);
uniform vec4 _BottomColor = vec4(0);
uniform float _TopColorPos = 1;    // where the upper one is whole
uniform float _TopColorAmount = 1; // how far it has come
uniform float _GradationRange = 1; // from there down to the lower one

vec4 pixel()
{
    float up = clamp((uv.y - _TopColorPos + _GradationRange) / max(_GradationRange, .001), 0., 1.);
    return mix(_BottomColor, _TopColor, up * _TopColorAmount) * tint;
}
