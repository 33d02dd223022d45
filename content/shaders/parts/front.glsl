// Scenery in front of the tiles: mist, leaves, darkness. The opaque half draws what hides, the transparent half the rest.
#include "parts/scroll.glsl"
uniform float _ZeroClipThreshold; // 1: clear pixels leave no trace, even when colours are added

vec4 front(vec2 at)
{
    vec4 c = look(_MainTex, at);
    return vec4(shaded(c.rgb, at), c.a) * tint;
}
vec4 opaque(vec4 c)
{
    if (c.a < .95) discard;
    return c;
}
vec4 transparent(vec4 c)
{
#ifndef _BLEND_MODE_MULTIPLY_ON // then it draws alone
    if (c.a >= .95) discard;
#endif
    if (c.a <= _ZeroClipThreshold * .004) discard;
    return _SrcBlend == 2 ? vec4(mix(vec3(1.), c.rgb, c.a), 1.) : c; // what darkens has no alpha
}
/// Live pictures have colours that are multiplied by their alpha already; what takes away alpha must take colour, too.
vec4 lit(vec4 c) { return vec4(c.rgb * c.a / max(look(_MainTex, uv).a, .001), c.a); }
