// The logo of the demo: it slides, comes out of the mist, and is stretched when it jumps.
#pragma name Vorn/DemoPanelShader
#pragma queue 3000
#pragma depth 0 8
uniform sampler2D _MainTex;      // the letters
uniform sampler2D _DragonTex;    // what appears behind them
uniform sampler2D _MaskTex = white;
uniform float _OffsetV;
uniform float _DragonAlpha;
uniform float _MaskRate;
uniform float _HorizonDisappearRate;
uniform float _DistortT = 1;     // width at the top, and at the bottom
uniform float _DistortB = 1;
uniform float _Scale = 1;
uniform float _LogoAspectX = 1;  // parts of the panel that the logo takes
uniform float _LogoAspectY = 1;

vec4 inLogo(sampler2D picture, vec2 at) { return any(lessThan(at, vec2(0.))) || any(greaterThan(at, vec2(1.))) ? vec4(0.) : texture(picture, at); }

vec4 pixel()
{
    vec2 at = vec2((uv.x - .5) / max(.01, mix(_DistortB, _DistortT, uv.y) * _Scale * _LogoAspectX) + .5, (uv.y - .5 + _OffsetV) / max(.01, _Scale * _LogoAspectY) + .5);
    vec4 logo = inLogo(_MainTex, at), behind = inLogo(_DragonTex, at);
    behind.a *= _DragonAlpha;
    vec4 c = vec4(mix(behind.rgb, logo.rgb, logo.a), max(behind.a, logo.a));
    c.a *= mix(1., texture(_MaskTex, at).r, _MaskRate);
    c.a *= mix(clamp(uv.y * 20., 0., 1.), 1., _HorizonDisappearRate); // it rises behind the horizon
    return c * tint;
}
