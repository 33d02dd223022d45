// A picture behind the game, cut to a part of it.
#pragma name Vorn/Backdrop
#pragma queue 3000
#pragma depth 0 8
#pragma switches IS_ADDITION
uniform sampler2D _BackdropTex;
uniform float _BackdropUL = 0;
uniform float _BackdropUH = 1;
uniform float _BackdropVL = 0;
uniform float _BackdropVH = 1;
uniform int _IsAddition;

vec4 pixel()
{
    vec4 c = texture(_BackdropTex, vec2(mix(_BackdropUL, _BackdropUH, uv.x), mix(_BackdropVL, _BackdropVH, uv.y)));
#ifdef IS_ADDITION
    return vec4(c.rgb + tint.rgb, c.a);
#else
    return c * tint;
#endif
}
