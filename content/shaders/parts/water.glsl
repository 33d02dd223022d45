// Water over a picture of its layer: it scrolls, wavers, glitters and shows patterns of light on its ground.
// Pixels of the layer: colour and, as alpha, how much water there is. Where it falls, red and blue have changed places.
#include "parts/color.glsl"
uniform float _WorldW = 16; // size of the map
uniform float _WorldH = 16;
uniform sampler2D _WaterTex;   // its tiles
uniform sampler2D _WaterCells; // where on them each cell of the map begins: across and up, then both in steps of 256
uniform sampler2D _NoiseTex = gray;
uniform sampler2D _NormalSmallTex = bump;
uniform sampler2D _NormalLargeTex = bump;
uniform sampler2D _CondensingPatternTex = white;
uniform float _ScrollSpeedX;
uniform float _ScrollSpeedY;
uniform float _FluctuationSpeedScale = .05;
uniform float _FluctuationMagnification = 1;
uniform float _FluctuationAspectRatio = .1;
uniform float _NormalSpeedX = -.01;
uniform float _NormalSpeedY = .01;
uniform float _NormalSpeedScaleL = 2;
uniform float _HighlightCutoffThreshold = 1.235;
uniform float _HighlightIntensity = 25;
uniform float _ReflectionIntensity = .25;
uniform bool _UseCustomWaterColor;
uniform vec4 _WaterColor = vec4(.01, .02, .2, 1);
uniform float _WaterBlendRatio = .2;
uniform float _BaseColorSaturation = 1;
uniform float _BaseColorBrightness = 1;
uniform float _WaterDepthLevel;
uniform bool _UnifiedWaterDepthAlpha;
uniform float _CondensingPatternSpeed = 1;
uniform float _CondensingPatternScale = 4;
uniform float _CondensingPatternIntensity = .05;
uniform vec4 _CondensingPatternColor = vec4(1);
uniform float _FallFluctuationSpeed = .4;
uniform float _FallFluctuationHeight = 4;
uniform float _FallSpeed = .04;
uniform float _FallLength = .16;
#pragma switches _SHOW_WATER_TEX_ON

/// The layer at a place of the map, counted from its middle.
vec4 layerAt(vec2 map)
{
    vec2 size = vec2(_WorldW, _WorldH), at = floor(map + size * .5);
    vec4 tile = floor(texture(_WaterCells, (at + .5) / size) * 255. + .5);
    return tile.a == 255. ? vec4(0.) : texelFetch(_WaterTex, ivec2(tile.xy + tile.zw * 256. + mod(at, 16.)), 0);
}
bool isFall(vec4 water) { return water.a > 0. && water.r > water.b + .02; }

/// Few steps in place of a slope, as everything here is painted.
float tones(float v) { return floor(v * 24. + .5) / 24.; }

/// What stands in the water or lies below it, seen through it.
vec3 underwater(vec3 ground, vec2 map)
{
    map = floor(map);
    float time = g_Time.y;
    vec4 here = layerAt(map);
    if (here.a == 0.) return ground;
    if (isFall(here))
    {
        // Threads that run down, and spray where they end.
        float thread = texture(_NoiseTex, vec2(map.x / 32., map.y / 96. + time * _FallSpeed * 16.)).r;
        float sway = sin(time * _FallFluctuationSpeed * 20. + map.x * .7) * _FallFluctuationHeight;
        float foam = isFall(layerAt(map - vec2(0., _FallLength * 100. + sway))) ? 0. : .5;
        return mix(here.bgr, vec3(1.), clamp(step(.55, thread) * .45 + foam, 0., 1.) * here.a);
    }

    // The surface wavers across more than along.
    vec2 flow = vec2(_ScrollSpeedX, _ScrollSpeedY) * time;
    float noise = texture(_NoiseTex, map / 128. + time * _FluctuationSpeedScale).r - .5;
    vec2 waver = floor(vec2(noise, noise * _FluctuationAspectRatio) * 8. * _FluctuationMagnification + .5);
    vec4 water = layerAt(map + waver + flow);
    if (water.a == 0. || isFall(water)) water = here;

    vec3 color = _UseCustomWaterColor ? _WaterColor.rgb : water.rgb;
    float depth = clamp((_UnifiedWaterDepthAlpha ? 1. : water.a) * (_WaterBlendRatio + _WaterDepthLevel), 0., 1.);
    vec3 result = mix(saturate(ground, _BaseColorSaturation) * _BaseColorBrightness, color, depth);

    // Sunlight gathers on the ground, in one flat tone of its own colour: a second one around it looks like smoke.
    vec2 pattern = (map + waver) / (16. * _CondensingPatternScale), drift = vec2(.05, .03) * time * _CondensingPatternSpeed;
    float bright = min(texture(_CondensingPatternTex, pattern + drift).r, texture(_CondensingPatternTex, pattern * .8 - drift).r);
    float light = step(.42, bright) * 3. * _CondensingPatternIntensity;
    result *= 1. + _CondensingPatternColor.rgb * _CondensingPatternColor.a * light;

    // Long waves lighten and darken it; where they lift small ones towards the light, those glitter.
    vec2 speed = vec2(_NormalSpeedX, _NormalSpeedY) * time;
    vec2 small = texture(_NormalSmallTex, map / 64. + speed).xy * 2. - 1., large = texture(_NormalLargeTex, map / 128. + speed * _NormalSpeedScaleL).xy * 2. - 1.;
    float twinkle = sin(time * 1.6 + texture(_NoiseTex, map / 512.).r * 14.) * .12;
    float shine = .94 + dot(small + large, vec2(.3, .5)) + twinkle;
    result += tones(dot(large, vec2(.3, .5)) * _ReflectionIntensity * .5 + .5) - .5;
    result += clamp((shine - _HighlightCutoffThreshold) * _HighlightIntensity, 0., 1.) * _ReflectionIntensity;
    return result;
}
