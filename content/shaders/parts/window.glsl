// A window that a mask cuts into the scenery around a point, mostly the player.
uniform sampler2D _MaskTex; // white where the scenery goes
uniform float _RelativeSizeX = 1; // of the picture, in masks
uniform float _RelativeSizeY = 1;
uniform float _FitCenterOfSpriteX;
uniform float _FitCenterOfSpriteY;
uniform float _InverseMaskScale = 1; // 0: no window
uniform float _ViewPointX;
uniform float _ViewPointY;
uniform bool _Blend_Mode_Multiply;
#pragma switches _BLEND_MODE_MULTIPLY_ON

vec4 windowed(vec4 c, vec2 at)
{
    if (_InverseMaskScale <= 0.) return c;
    vec2 mask = vec2(textureSize(_MaskTex, 0)), relative = vec2(_RelativeSizeX, _RelativeSizeY);
    vec2 m = at * relative * _InverseMaskScale - vec2(_FitCenterOfSpriteX, _FitCenterOfSpriteY) - vec2(_ViewPointX, _ViewPointY) * _InverseMaskScale / mask;
    if (any(lessThan(m, vec2(0.))) || any(greaterThan(m, vec2(1.)))) return c;
    float open = texture(_MaskTex, m).a * light(texture(_MaskTex, m).rgb);
    return vec4(c.rgb, c.a * (1. - open));
}
