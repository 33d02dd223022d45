// Small figures on the touch lever: a character, or one who rides with the mount and what hangs over both.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _MinU = 0;
uniform float _MaxU = 1;
uniform float _MinV = 0;
uniform float _MaxV = 1;
uniform int _UseMask;
uniform sampler2D _MaskTex = white;
uniform int _UseRideCharaTex;
uniform sampler2D _RideCharaTex;
uniform float _RideCharaMinU = 0;
uniform float _RideCharaMaxU = 1;
uniform float _RideCharaMinV = 0;
uniform float _RideCharaMaxV = 1;
uniform int _UseOverlayTex;
uniform sampler2D _OverlayTex;
uniform float _OverlayMinU = 0;
uniform float _OverlayMaxU = 1;
uniform float _OverlayMinV = 0;
uniform float _OverlayMaxV = 1;

/// Nothing of the neighbours in the atlas.
vec4 piece(sampler2D picture, vec2 at, vec2 low, vec2 high) { return any(lessThan(at, low)) || any(greaterThan(at, high)) ? vec4(0.) : texture(picture, at); }
vec4 over(vec4 below, vec4 c) { return vec4(mix(below.rgb, c.rgb, c.a), max(below.a, c.a)); }

vec4 figure(vec2 at)
{
    vec4 c = piece(_MainTex, at * _MainTexPart.zw + _MainTexPart.xy, vec2(_MinU, _MinV), vec2(_MaxU, _MaxV));
    if (_UseMask == 1) c.a *= texture(_MaskTex, at * _MaskTexPart.zw + _MaskTexPart.xy).a;
    if (_UseRideCharaTex == 1) c = over(c, piece(_RideCharaTex, at * _RideCharaTexPart.zw + _RideCharaTexPart.xy, vec2(_RideCharaMinU, _RideCharaMinV), vec2(_RideCharaMaxU, _RideCharaMaxV)));
    if (_UseOverlayTex == 1) c = over(c, piece(_OverlayTex, at * _OverlayTexPart.zw + _OverlayTexPart.xy, vec2(_OverlayMinU, _OverlayMinV), vec2(_OverlayMaxU, _OverlayMaxV)));
    return c;
}
