// The tile set, with colours that take turns.
uniform sampler2D _MainTex;
uniform sampler2D _PalAnimTex; // row by row: a colour of the tile set, then what it becomes, one after the other
uniform float _PalAnimSpeed = 1; // changes in a second
uniform float _WorldX;         // the middle of the view on the map
uniform float _WorldY;

vec4 tile(vec2 at)
{
    if (at.x < 0.) return vec4(0.); // no tile
    vec4 c = texture(_MainTex, at);
    ivec2 size = textureSize(_PalAnimTex, 0);
    for (int row = 0; row < size.y; row++)
    {
        vec4 key = texelFetch(_PalAnimTex, ivec2(0, row), 0);
        if (key.a == 0.) break;
        if (distance(key.rgb, c.rgb) < .003) return vec4(texelFetch(_PalAnimTex, ivec2(1 + int(g_Time.y * _PalAnimSpeed) % (size.x - 1), row), 0).rgb, c.a);
    }
    return c;
}
