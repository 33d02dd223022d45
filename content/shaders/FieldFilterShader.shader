// One colour over the whole field.
#pragma name Vorn/FieldFilterShader
#pragma queue 2454
#pragma depth 0 8
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(0);

vec4 pixel() { return _Color * tint; }
