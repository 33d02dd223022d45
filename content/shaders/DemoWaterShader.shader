// The logo's reflection in the sea of the demo.
#pragma name Vorn/DemoWaterShader
#pragma queue 3000
#pragma depth 0 8
uniform sampler2D _MainTex;
uniform float _OffsetV;
uniform float _WaterDisappearRate;

const vec2 part = vec2(.5625, .6667); // of the sea, that the logo takes

vec4 pixel()
{
    float below = 1. - uv.y, middle = _OffsetV / 1.75 + .763; // how far down; 0 is the horizon
    vec2 at = vec2(uv.x + sin(below * 90. + g_Time.y * 2.) * .006 * below, floor(uv.y * 135.) / 135.);
    at = vec2((at.x - .5) / part.x + .5, .5 + (1. - at.y - middle) / part.y);
    if (any(lessThan(at, vec2(0.))) || any(greaterThan(at, vec2(1.)))) discard;
    vec4 c = texture(_MainTex, at);
    float gap = mod(floor(below * 135.) + floor(g_Time.y * 3.), 3.) < 1. ? .25 : 1.; // the swell between
    return vec4(c.rgb * vec3(.62, .6, .8), c.a * .55 * gap * (1. - _WaterDisappearRate)) * tint;
}
