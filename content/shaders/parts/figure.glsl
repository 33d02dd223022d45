// What all sprites of the field have in common.
#include "parts/color.glsl"
#include "parts/light.glsl"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _BlendScale = 1;   // 0: all of it in the main colour
uniform vec4 _Filter = vec4(0);  // laid over
uniform int _SrcBlend = 5;
uniform int _DstBlend = 10;
uniform int _ZWrite = 1;
uniform int _StencilRef = 2;     // 0: the screen effect covers it
#pragma blend _SrcBlend _DstBlend
#pragma depth _ZWrite 4
#pragma stencil _StencilRef test

uniform float _MinU = 0;         // the sprite in its texture
uniform float _MaxU = 1;
uniform float _MinV = 0;
uniform float _MaxV = 1;
uniform float _OffsetUnits;      // nearer to the viewer, to win against neighbours
/// 0 to 1 over the sprite.
vec2 inside(vec2 at) { return (at - vec2(_MinU, _MinV)) / max(vec2(_MaxU - _MinU, _MaxV - _MinV), vec2(1e-5)); }

uniform bool _UseSilhouette;     // it is seen only inside a mask around a point
uniform sampler2D _ScopeTex;
uniform float _RelativeForcusPostionX;
uniform float _RelativeForcusPostionY;

uniform bool _UseBuilding;       // it stands on the bent map and fades into fog
uniform sampler2D _FogTex;
uniform sampler2D _FogTex2;
uniform float _FogRatio;
uniform float _BlendRatio;
uniform float _HorizontalSpriteRatio;
uniform float _HorizontalPosRatio = .5;
uniform float _VerticalSpriteRatio;
uniform float _VerticalPosRatio;

vec4 dress(vec4 c, vec2 at)
{
    c.rgb = mix(_Color.rgb, c.rgb * _Color.rgb, _BlendScale);
    c.a *= _Color.a;
    c.rgb = lamplight(c.rgb);
    c.rgb = lay(c.rgb, _Filter);
    vec2 part = inside(at);
    if (_UseSilhouette)
    {
        vec2 offset = (part - vec2(.5, 0.)) * vec2(_MaxU - _MinU, _MaxV - _MinV) * vec2(textureSize(_MainTex, 0));
        vec2 m = (offset + vec2(_RelativeForcusPostionX, _RelativeForcusPostionY)) / vec2(textureSize(_ScopeTex, 0)) + .5;
        c.a *= any(lessThan(m, vec2(0.))) || any(greaterThan(m, vec2(1.))) ? 0. : texture(_ScopeTex, m).a;
    }
    if (_UseBuilding)
    {
        vec2 view = vec2(_HorizontalPosRatio + (part.x - .5) * _HorizontalSpriteRatio, _VerticalPosRatio + part.y * _VerticalSpriteRatio);
        vec4 fog = mix(texture(_FogTex, view), texture(_FogTex2, view), _BlendRatio);
        c.rgb = mix(c.rgb, fog.rgb, fog.a * _FogRatio);
    }
    return c * tint;
}
