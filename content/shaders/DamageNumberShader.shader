// Numbers over those who fight: drawn like all pictures of screens, with sharp dots.
#pragma name Vorn/DamageNumberShader
#define pixel picture
#include "UI/Default.shader"
#undef pixel
uniform vec4 _Color = vec4(1);   // pure green stands for healing

vec4 pixel()
{
    vec4 c = picture();
    float heals = _Color.g - max(_Color.r, _Color.b);
    return vec4(c.rgb * mix(_Color.rgb, vec3(.81, .93, .43), heals), c.a);   // the green of leaves in all our pictures
}
