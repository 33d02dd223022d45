// Writes a layer of water as it is into a picture of the whole map; the water itself is made from that.
#pragma name Vorn/MapWaterLayerShader
#pragma queue 2450
#pragma blend 1 0
#pragma depth 0 8
uniform sampler2D _MainTex;

vec4 pixel()
{
    if (uv.x < 0.) discard;
    return texture(_MainTex, uv);
}
