// A boss comes: the background rushes towards the viewer.
#pragma name Vorn/BossBlurShader
#pragma queue 2000
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Strength;
uniform int _Samples = 4;
uniform float _ScaleStep = .06;
uniform float _Theta; // turn from one picture to the next

vec4 pixel()
{
    vec4 sum = texture(_MainTex, uv);
    vec2 from = uv - .5;
    int count = clamp(_Samples, 1, 16);
    for (int i = 1; i < count; i++)
    {
        float s = sin(_Theta * float(i)), c = cos(_Theta * float(i));
        sum += texture(_MainTex, mat2(c, s, -s, c) * from * (1. - _ScaleStep * _Strength * float(i)) + .5);
    }
    return sum / float(count) * tint * _Color;
}
