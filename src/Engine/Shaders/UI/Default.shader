#pragma queue 3000
#pragma depth 0 8

uniform sampler2D _MainTex = white;

/// A pixel of the texture, or the nearest one that belongs to this piece: uv2 and uv3 are its corners.
vec4 texel(vec2 at)
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    if (uv3 != vec2(0.)) at = clamp(at, floor(uv2 * size + .5) + .5, max(floor(uv3 * size + .5), floor(uv2 * size + .5) + 1.) - .5);
    vec4 c = texture(_MainTex, at / size);
    return vec4(c.rgb * c.a, c.a);
}

/// Enlarged pixels are all of one size: only where two of them meet inside a pixel of the window, they mix.
vec4 pixel()
{
    vec2 at = uv * vec2(textureSize(_MainTex, 0)) - .5, low = floor(at), width = fwidth(at);
    if (max(width.x, width.y) > .99) return texture(_MainTex, uv) * tint;
    vec2 part = clamp((at - low - .5) / max(width, vec2(1e-4)) + .5, 0., 1.);
    vec4 c = part == floor(part) ? texel(low + part + .5)
        : mix(mix(texel(low + .5), texel(low + vec2(1.5, .5)), part.x), mix(texel(low + vec2(.5, 1.5)), texel(low + 1.5), part.x), part.y);
    return vec4(c.rgb / max(c.a, 1e-4), c.a) * tint;
}
