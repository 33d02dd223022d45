// Lamps in the dark: figures take on the same colours as the ground that they stand on.
uniform float _WorldW = 16; // size of the map
uniform float _WorldH = 16;
uniform sampler2D _LightTex; // red: how much light there is; green: how much one sees without; blue: whether that is warm; clear by day
uniform float _OwnLight; // who carries a light stands in it

/// How the map is lit at a place that is drawn.
vec4 lightAt(vec2 here) { return texture(_LightTex, (here + g_Eye.xy) / vec2(_WorldW, _WorldH) + .5); }

vec3 lamplight(vec3 c)
{
    vec4 here = lightAt(place.xy);
    if (here.a < .5) return c;
    float gray = dot(c, vec3(.3, .59, .11)), bright = (c.r + c.g + c.b) / 3. - .45;
    float t = floor(clamp(max(here.r, _OwnLight) * (1. + bright * .5), 0., 1.) * 14. + .3) / 14.;
    vec3 night = c * vec3(.34, .4, .6) * here.g * 2. + vec3(.03, .04, .11), lamp = c * vec3(.72, .66, .42) + gray * vec3(.5, .28, .12) + vec3(.06, .02, 0.);
    vec3 dusk = c * vec3(.56, .42, .46) + vec3(.1, .05, .13), candles = c * vec3(.86, .82, .62) + gray * vec3(.22, .14, .08) + vec3(.05, .02, 0.);
    return mix(c, mix(mix(night, dusk, here.b), mix(lamp, candles, here.b), t), .8); // people stay easy to find
}
