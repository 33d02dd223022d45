using Engine;
using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One monster in its glass case, with somebody beside it who shows how large it is, and all that is known about it.</summary>
public sealed partial class SightingScreen : ExhibitPage<Sighting>
{
    const int smallest = 4,
        largest = 8; // units for a pixel

    static readonly KeyHelpIconData fight = CreateIconData("VIRTUAL_BATTLE_BUTTON", false, Key.Menu);

    readonly LiveList<FactRow> traits = new(),
        figures = new();

    partial Box view { get; set; }
    partial Picture shadow { get; set; }
    partial Picture beast { get; set; }
    partial Picture witness { get; set; }

    /// <summary>Fights before a camera; without one there are none.</summary>
    public partial CameraScreen? camera { get; set; }
    public partial Cover? cover { get; set; }
    partial Node? fightHere { get; set; }

    bool CanFight { get; set; }
    protected override bool GoesRound => true;

    protected override void Refresh()
    {
        base.Refresh();
        CanFight = camera is not null && Company.Of(Shown.Monster).Count > 0;
        fightHere?.Active = CanFight;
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

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        base.AddHelp(help);
        if (CanFight)
            help.Add(fight);
    }

    protected override void UpdateKeys()
    {
        base.UpdateKeys();
        if (MenuKeys.Take(Key.Menu))
            Fight();
    }

    /// <summary>Fingers have a button for it.</summary>
    public void Fight()
    {
        if (!CanFight || !IsOnTop)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        IsBusy = true;
        Run(Go());
    }

    IEnumerator<Wait> Go()
    {
        yield return Wait.For(cover!.Close());
        IsBusy = false;
        camera!.For(Shown);
        Enter(camera);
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
