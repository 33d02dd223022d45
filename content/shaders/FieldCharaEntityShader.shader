// People: the body is drawn under half-transparent tiles, the head over them; feet stand in water.
#pragma name Vorn/Sprites/FieldCharaEntityShader
#pragma queue 2455
#include "parts/figure.glsl"
#include "parts/water.glsl"
uniform bool _IsHead;                 // which of the two this one draws
uniform float _AlphaThreshold = .375; // the line between them, as part of the height
uniform float _FlipX = 1;
uniform float _WorldX;                // where it stands on the map
uniform float _WorldY;
uniform float _ConversionSemiTransparentAlpha = 1;
uniform sampler2D _OneUpTex;          // the floors above, as the camera sees them
uniform sampler2D _TwoUpTex;
uniform bool _ApplyOneUpTex;
uniform bool _ApplyTwoUpTex;

#pragma vertex
void vertex() { if (!_UseBuilding) place.z -= _OffsetUnits * .01; }

#pragma pixel
vec3 under(vec3 c, sampler2D floor)
{
    vec4 over = texture(floor, gl_FragCoord.xy * g_Target.zw);
    return c * (1. - over.a) + over.rgb;
}

vec4 pixel()
{
    float height = inside(uv).y;
    if (_IsHead != (height >= _AlphaThreshold)) discard;
    vec4 c = texture(_MainTex, uv);
    if (c.a < .004) discard;
#ifdef _SHOW_WATER_TEX_ON
    return vec4(layerAt(vec2(_WorldX, _WorldY)).rgb, 1.);
#endif
    if (!_IsHead)
    {
        vec2 feet = vec2(_WorldX, _WorldY);
        vec4 water = layerAt(feet);
        float line = .14 + .02 * sin(g_Time.y * 2. + feet.x);
        if (water.a > 0. && height < line) c.rgb = underwater(c.rgb, place.xy + g_Eye.xy);
        c.a *= _ConversionSemiTransparentAlpha;
    }
    c = dress(c, uv);
    if (_IsHead)
    {
        if (_ApplyOneUpTex) c.rgb = under(c.rgb, _OneUpTex);
        if (_ApplyTwoUpTex) c.rgb = under(c.rgb, _TwoUpTex);
    }
    return c;
}
