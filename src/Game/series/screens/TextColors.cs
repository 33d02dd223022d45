using Engine;

namespace Vorn.UI;

/// <summary>Tints of the pointer at targets in battle.</summary>
public static class ImageColor
{
    public static readonly Color BattlePostiveColor = Color.FromBytes(21, 254, 81),
        BattleNegativeColor = Color.FromBytes(255, 0, 120);
}

public static class ShadowColor
{
    public static readonly Color ShadowGray = Color.FromBytes(178, 178, 178),
        ShadowBlack = Color.Black;
}
