using System.Globalization;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One monster in its glass case, with somebody beside it who shows how large it is, and all that is known about it.</summary>
public sealed partial class SightingScreen : MenuScreen
{
    const int smallest = 4,
        largest = 8; // units for a pixel

    static readonly KeyHelpIconData turn = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.Left, Key.Right);

    readonly LiveList<FactRow> traits = new(),
        figures = new();
    readonly AssetSet files = new();
    IReadOnlyList<Sighting> sightings = [];
    int index;

    partial Box view { get; set; }
    partial Picture shadow { get; set; }
    partial Picture beast { get; set; }
    partial Picture witness { get; set; }
    partial Label number { get; set; }
    partial Label title { get; set; }

    public Sighting Shown => sightings[index];

    /// <summary>To be said before it is opened.</summary>
    public void For(IReadOnlyList<Sighting> sightings, Sighting first) =>
        (this.sightings, index) = (sightings, Math.Max(0, sightings.ToList().IndexOf(first)));

    protected override IChoice?[] Lists() => [];

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        if (sightings.Count > 1)
            help.Add(turn);
    }

    protected override void Refresh()
    {
        number.Text = Shown.Number.ToString("000", CultureInfo.InvariantCulture);
        title.Text = Shown.Name;
        Fill(traits, SightingFacts.Traits(Shown));
        Fill(figures, SightingFacts.Figures(Shown));
        files.Release();
        (beast.Sprite, shadow.Sprite) = (Shown.Figure(files), Shown.Shadow(files));
        shadow.Node.Active = shadow.Sprite != null;
        float size = PixelSize();
        foreach (var picture in (ReadOnlySpan<Picture>)[beast, shadow, witness])
        {
            picture.PixelSize = size;
            picture.TakeNativeSize();
        }
    }

    static void Fill(LiveList<FactRow> rows, List<(string, string)> facts)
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

    protected override void UpdateKeys()
    {
        if (MenuKeys.Take(Key.Left) || MenuKeys.Take(Key.PageUp))
            Before();
        else if (MenuKeys.Take(Key.Right) || MenuKeys.Take(Key.PageDown))
            After();
    }

    // The buttons that fingers have

    public void Before() => Turn(-1);

    public void After() => Turn(1);

    void Turn(int by)
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        index = (index + by + sightings.Count) % sightings.Count;
        Refresh();
    }

    protected override void OnTeardown()
    {
        files.Release();
        base.OnTeardown();
    }
}
