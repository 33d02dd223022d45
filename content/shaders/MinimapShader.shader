// The map in a round window, and the frame around it.
#pragma name Vorn/MinimapShader
#pragma queue 3000
#pragma depth 0 8
uniform sampler2D _MainTex;
uniform sampler2D _MaskTex = white;
uniform vec2 _MapMinSize = vec2(0);
uniform vec2 _MapMaxSize = vec2(1);
uniform int _MultiSampling;

vec4 pixel()
{
    if (any(lessThan(uv, _MapMinSize)) || any(greaterThan(uv, _MapMaxSize))) discard;
    vec2 at = uv * _MainTexPart.zw + _MainTexPart.xy, d = fwidth(at) * .25;
    vec4 c = texture(_MainTex, at);
    if (_MultiSampling == 1) c = (texture(_MainTex, at + d) + texture(_MainTex, at - d) + texture(_MainTex, at + vec2(d.x, -d.y)) + texture(_MainTex, at + vec2(-d.x, d.y))) * .25;
    return vec4(c.rgb, c.a * texture(_MaskTex, uv * _MaskTexPart.zw + _MaskTexPart.xy).a) * tint;
}
