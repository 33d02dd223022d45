/*
 * Encodes a texture as PNG, then as Base64 so it fits in text.
 */
using Engine;

namespace Vorn.Map;

partial class MapScreenShotProcedure
{
    public static string TextureToString(Texture picture) => Convert.ToBase64String(picture.ToPng());
}
