using Engine;

namespace Vorn.UI;

/// <summary>The colours of all texts, by what they tell.</summary>
public static class TextColors
{
    public static readonly Color White = Color.FromBytes(240, 240, 240),
        Black = Color.FromBytes(0, 0, 0),
        /// <summary>Under the cursor.</summary>
        Yellow = Color.FromBytes(255, 226, 122),
        /// <summary>Fixed captions.</summary>
        Blue = Color.FromBytes(98, 196, 228),
        /// <summary>Not possible.</summary>
        Gray = Color.FromBytes(108, 119, 152),
        Red = Color.FromBytes(238, 122, 75),
        Green = Color.FromBytes(198, 230, 110),
        ResuscitationYellow = Color.FromBytes(255, 252, 107),
        KeyHelpBlack = Color.FromBytes(26, 26, 26),
        TimeStampBlue = Color.FromBytes(114, 144, 255),
        LightBlue = Color.FromBytes(169, 207, 230);
}

/// <summary>Tints of the pointer at targets in battle.</summary>
public static class ImageColor
{
    public static readonly Color BattlePostiveColor = Color.FromBytes(21, 254, 81),
        BattleNegativeColor = Color.FromBytes(255, 0, 120);
}
