namespace ContentBuilder.Pictures.Figures;

/// <summary>What something is made of: five palette letters, from the outline over shade, base and light to the highlight.</summary>
sealed record Material(string Tones)
{
    public static readonly Material Ink = new("kkKK");

    /// <summary>Ink is hardly seen on it.</summary>
    public bool IsDark => (Palette.Colour(this[2]) >> 16) < 0x80;

    public char this[int step] => Tones[Math.Clamp(step, 0, Tones.Length - 1)];
}
