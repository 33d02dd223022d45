// The ocean of a world map, behind its tiles: tides, foam, the sun's path, rivers that run into it, and what events do to it.
#pragma name Vorn/WorldmapFarBgWarterSurfaceShader
#pragma queue 2000
#include "parts/scroll.glsl"
uniform float _Width = 16;            // of the map
uniform float _Height = 16;
uniform float _WorldX;                // the middle of the view on it
uniform float _WorldY;
uniform int _LoopCntX;
uniform int _LoopCntY;
uniform sampler2D _OceanTex = gray;   // repeating pictures of salt and fresh water
uniform sampler2D _FreshTex = gray;
uniform sampler2D _NoiseTex = gray;
uniform sampler2D _ExtraTex1;         // the whole map: how fresh the water is, red before and green after an event
uniform sampler2D _ExtraTex2;         // foam, repeating
uniform float _WaterControllerChannel;
uniform vec4 _OceanBaseColor = vec4(.149, .408, .651, 1);
uniform vec4 _OceanAddColor = vec4(.2, .3, .35, 1);
uniform float _OceanAlphaIntensity = .6;
uniform float _OceanScrollSpeed = .04; // pictures in a second
uniform float _SubSolarX = .5;        // where the sun stands over the map
uniform float _SubSolarY = .5;
uniform float _SubSolarRadius;
uniform float _OceanRiverBlendRatio = 1;
uniform float _OceanDisplacementSpeed = .02;
uniform float _OceanDisplacementScaleFactor = 256; // pixels from one bend to the next
uniform float _OceanHorizontalDisplacementScale = 3;
uniform float _OceanVerticalDisplacementScale = 2;
uniform float _WaveDirection = .5;    // a turn is 6.28
uniform float _WaveLength = .02;      // parts of the map's height
uniform float _WaveSpeed = .003;
// Events: 1 a ripple, 2 a vortex, 3 a raging sea; middle and radius as parts of the map, twist, strength, alpha.
uniform float _Effect1X;
uniform float _Effect1Y;
uniform float _Effect1R;
uniform float _Effect1T;
uniform float _Effect1I;
uniform float _Effect1A;
uniform float _Effect2X;
uniform float _Effect2Y;
uniform float _Effect2R;
uniform float _Effect2T;
uniform float _Effect2I;
uniform float _Effect2A;
uniform float _Effect3X;
uniform float _Effect3Y;
uniform float _Effect3R;
uniform float _Effect3T;
uniform float _Effect3I;
uniform float _Effect3A;
varying vec2 map; // in pixels from the middle of the map

#pragma vertex
void vertex() { map = a_place.xy + vec2(_WorldX, _WorldY); }

#pragma pixel
float noise(vec2 at) { return texture(_NoiseTex, at).r; }

vec4 pixel()
{
    vec2 size = vec2(_Width, _Height), at = floor(map) + .5, part = at / size + .5;
    float time = g_Time.y, foam = 0.;

    vec2 ripple = (part - vec2(_Effect1X, _Effect1Y)) * size;
    float ring = _Effect1R * size.y, far = length(ripple);
    if (_Effect1A > 0. && far > 0.)
    {
        float wave = sin((far - ring) * .25) * exp(-abs(far - ring) * .03) * _Effect1A;
        at += ripple / far * wave * 6. * _Effect1I;
        foam += max(0., wave) * .5;
    }
    vec2 eddy = (part - vec2(_Effect2X, _Effect2Y)) * size;
    float reach = max(1., _Effect2R * size.y), near = clamp(1. - length(eddy) / reach, 0., 1.) * _Effect2A;
    if (near > 0.)
    {
        float turn = near * near * (_Effect2T + time * _Effect2I), s = sin(turn), c = cos(turn);
        at += mat2(c, s, -s, c) * eddy - eddy;
        foam += near * step(.6, fract(atan(eddy.y, eddy.x) / 2.0944 + near * 3. + time * .3 * _Effect2I)) * .6;
    }
    vec2 storm = (part - vec2(_Effect3X, _Effect3Y)) * size;
    float rage = clamp(1. - length(storm) / max(1., _Effect3R * size.y), 0., 1.) * _Effect3A;

    // Long waves roll in one direction; noise bends them.
    vec2 way = vec2(cos(_WaveDirection), sin(_WaveDirection));
    float bend = noise(at / _OceanDisplacementScaleFactor + time * _OceanDisplacementSpeed) - .5;
    float wave = sin(((dot(at, way) / size.y - time * _WaveSpeed) / _WaveLength + bend * 2.) * 6.2832) * (1. + rage * 2. * _Effect3I);
    vec2 moved = floor(at + vec2(_OceanHorizontalDisplacementScale, _OceanVerticalDisplacementScale) * wave + vec2(time * _OceanScrollSpeed * 64., 0.));

    vec4 mask = texture(_ExtraTex1, part);
    float fresh = mix(mask.r, mask.g, _WaterControllerChannel) * _OceanRiverBlendRatio;
    vec3 water = mix(texture(_OceanTex, moved / 64.).rgb, texture(_FreshTex, moved / 64.).rgb, fresh);
    vec3 c = _OceanBaseColor.rgb * (water * .5 + .75) + _OceanAddColor.rgb * _OceanAddColor.a * floor(max(0., wave) * 3.) / 3. * .12;

    float crest = step(.93 - rage * .35, wave * .5 + noise(moved / 64.) * .6);
    foam += crest * _OceanAlphaIntensity * (.35 + rage * _Effect3I) + texture(_ExtraTex2, moved / 128.).a * _OceanAlphaIntensity * .5;
    c = mix(c, vec3(.93, .97, 1.), clamp(foam, 0., 1.));

    if (_SubSolarRadius > 0.)
    {
        float sun = clamp(1. - length((part - vec2(_SubSolarX, _SubSolarY)) * size) / (_SubSolarRadius * size.y * .2), 0., 1.);
        c += vec3(1., .9, .65) * sun * step(1.1 - sun * .5, noise(moved / 40. + time * .03) + max(0., wave) * .3) * .7;
    }
    return vec4(shaded(c, uv), 1.) * tint;
}
