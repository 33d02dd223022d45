// The small light that the party carries in the dark: the ground around takes on its colour.
#pragma name Vorn/Sprites/CarriedLightShader
#pragma queue 2454
#pragma blend 2 5
#pragma depth 0 8
#pragma stencil 2 test
#include "parts/light.glsl"
uniform vec4 _Color = vec4(1);
uniform float _WorldX; // who carries it
uniform float _WorldY;

vec4 pixel()
{
    vec4 here = lightAt(place.xy);
    if (here.a < .5 || here.g < .6 || here.b > .5) discard; // by day, under the sky or among candles nobody needs it
    vec2 away = floor(place.xy + g_Eye.xy - vec2(_WorldX, _WorldY)) * vec2(1., 1.2);
    float near = floor(clamp(1. - length(away) / 40., 0., 1.) * 8. + .5) / 8. * (1. - here.r) * (1. - here.r) * _Color.a * tint.a;
    return vec4(vec3(1., .56, 0.) * near, 1. - .3 * near); // what lies there, once more by this colour, and how much is left of it
}
