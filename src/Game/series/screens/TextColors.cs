/*
 * Holds two shadow colours, a gray of 178 per channel and black.
 */
using Engine;

namespace Vorn.UI;

public static class ShadowColor
{
    public static readonly Color ShadowGray = Color.FromBytes(178, 178, 178),
        ShadowBlack = Color.Black;
}
