// The picture of the field, drawn in towards the place of the boss.
#pragma name Vorn/BossZoomShader
#pragma queue 3000
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _BasePosX; // from the middle, -.5 to .5
uniform float _BasePosY;
uniform float _Strength;

vec4 pixel()
{
    vec2 base = vec2(_BasePosX, _BasePosY) + .5;
    return texture(_MainTex, mix(uv, base, clamp(_Strength, 0., .98))) * tint * _Color;
}
