// The live picture of a particle effect, standing on the map. Its colour begins clear; only the alpha brings it in.
#pragma name Vorn/FieldEffectBoardShader
#pragma queue 2455
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(0);
uniform int _SrcBlend = 1;
uniform int _DstBlend = 1;
uniform int _StencilRef = 2;
uniform int _ZTestCmpFunc = 4;
#pragma blend _SrcBlend _DstBlend
#pragma depth 0 _ZTestCmpFunc
#pragma stencil _StencilRef test

vec4 pixel()
{
    vec4 c = texture(_MainTex, uv); // multiplied by its alpha already
    return vec4((c.rgb + _Color.rgb * c.a) * tint.rgb, c.a) * (_Color.a * tint.a);
}
