// The logo's reflection in the sea of the demo.
#pragma name Vorn/DemoWaterShader
#pragma queue 3000
#pragma depth 0 8
uniform sampler2D _MainTex;
uniform float _OffsetV;
uniform float _WaterDisappearRate;

vec4 pixel()
{
    vec2 at = vec2(uv.x + sin(uv.y * 60. + g_Time.y * 2.) * .004 * (1.2 - uv.y), uv.y + _OffsetV);
    if (at.y < 0. || at.y > 1.) discard;
    vec4 c = texture(_MainTex, at);
    return vec4(c.rgb * .8, c.a * .6 * (1. - _WaterDisappearRate)) * tint;
}
