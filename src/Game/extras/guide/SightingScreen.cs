using Engine;

namespace Vorn.UI;

/// <summary>One monster in its glass case, with somebody beside it who shows how large it is, and all that is known about it.</summary>
public sealed partial class SightingScreen : ExhibitPage<Sighting>
{
    const int smallest = 4,
        largest = 8; // units for a pixel

    readonly LiveList<FactRow> traits = new(),
        figures = new();

    partial Box view { get; set; }
    partial Picture shadow { get; set; }
    partial Picture beast { get; set; }
    partial Picture witness { get; set; }

    protected override bool GoesRound => true;

    protected override void Refresh()
    {
        base.Refresh();
        Fill(traits, SightingFacts.Traits(Shown));
        Fill(figures, SightingFacts.Figures(Shown));
        (beast.Sprite, shadow.Sprite) = (Shown.Figure, Shown.Shadow);
        shadow.Node.Active = shadow.Sprite != null;
        float size = PixelSize();
        foreach (var picture in (ReadOnlySpan<Picture>)[beast, shadow, witness])
        {
            picture.PixelSize = size;
            picture.TakeNativeSize();
        }
    }

    static void Fill(LiveList<FactRow> rows, List<Fact> facts)
    {
        for (int i = 0; i < rows.Count; i++)
            rows[i]?.Show(facts[i]);
    }

    /// <summary>Whole, and as large as there is room beside the witness.</summary>
    float PixelSize()
    {
        if (beast.Sprite is not { } sprite)
            return smallest;
        const float besides = 24,
            above = 16; // pixels
        var room = view.Measured;
        float fits = Math.Min(room.X / (sprite.Area.Width + besides), room.Y / (sprite.Area.Height + above));
        return Math.Clamp(MathF.Floor(fits), smallest, largest);
    }
}
