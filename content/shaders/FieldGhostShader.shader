// The player's figure once more, faintly, wherever the floor above hides it.
#pragma name Vorn/Sprites/FieldGhostShader
#pragma queue 2458
#include "parts/figure.glsl"
#pragma depth 0 5

#pragma vertex
void vertex() { place.z -= 60.; } // before all who stand on the same floor, behind the next one

#pragma pixel
vec4 pixel()
{
    vec4 c = dress(texture(_MainTex, uv), uv);
    c.rgb = mix(c.rgb, vec3(1.), .06); // leaves are dark
    c.a *= .65;
    return c;
}
