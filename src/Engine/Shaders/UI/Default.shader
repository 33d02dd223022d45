#pragma queue 3000
#pragma depth 0 8

uniform sampler2D _MainTex = white;

varying vec2 at;  // in pixels of the texture; uv2 and uv3 become the middles of the first and the last one that belong to this piece
varying vec2 one; // a pixel of the texture, as uv tells it

#pragma vertex
void vertex()
{
    vec2 size = vec2(textureSize(_MainTex, 0)), low = floor(uv2 * size + .5), high = floor(uv3 * size + .5);
    bool isPart = uv3 != vec2(0.);
    at = uv * size - .5;
    one = 1. / size;
    uv2 = isPart ? low + .5 : vec2(-1e6);
    uv3 = isPart ? max(high, low + 1.) - .5 : vec2(1e6);
}

#pragma pixel
vec4 texel(vec2 p)
{
    vec4 c = texture(_MainTex, clamp(p, uv2, uv3) * one);
    return vec4(c.rgb * c.a, c.a);
}

/// Enlarged pixels are all of one size: only where two of them meet inside a pixel of the window, they mix.
vec4 pixel()
{
    vec2 low = floor(at), width = fwidth(at);
    if (max(width.x, width.y) > .99) return texture(_MainTex, uv) * tint;
    vec2 part = clamp((at - low - .5) / max(width, vec2(1e-4)) + .5, 0., 1.);
    vec4 c = part == floor(part) ? texel(low + part + .5)
        : mix(mix(texel(low + .5), texel(low + vec2(1.5, .5)), part.x), mix(texel(low + vec2(.5, 1.5)), texel(low + 1.5), part.x), part.y);
    return vec4(c.rgb / max(c.a, 1e-4), c.a) * tint;
}
