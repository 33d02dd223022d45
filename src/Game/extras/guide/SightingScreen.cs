using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One monster in its glass case, with somebody beside it who shows how large it is, and all that is known about it.</summary>
public sealed partial class SightingScreen : ExhibitPage<Sighting>
{
    const int smallest = 2,
        largest = 8; // units for a pixel

    static readonly KeyHelpIconData otherSide = CreateIconData("MONSTER_BOOK_DISPLAY_SWITCH", false, Key.Action),
        fight = CreateIconData("VIRTUAL_BATTLE_BUTTON", false, Key.Menu);

    readonly LiveList<FactRow> traits = new(),
        figures = new();

    readonly AssetSet files = new();

    partial Box view { get; set; }
    partial Picture land { get; set; }
    partial Picture shadow { get; set; }
    partial Picture beast { get; set; }
    partial Picture witness { get; set; }

    /// <summary>Fights before a camera; without one there are none.</summary>
    public partial CameraScreen? camera { get; set; }
    public partial Cover? cover { get; set; }
    partial Node? fightHere { get; set; }

    partial Node? otherButton { get; set; }

    /// <summary>0 for the exhibit itself.</summary>
    int side;

    bool CanFight { get; set; }
    protected override Sighting Told => side == 0 ? Shown : Shown.Others[side - 1];
    protected override bool GoesRound => true;

    protected override void Refresh()
    {
        base.Refresh();
        CanFight = camera is not null && Company.Of(Told.Monster).Count > 0;
        fightHere?.Active = CanFight;
        otherButton?.Active = Shown.Others.Count > 0;
        Fill(traits, SightingFacts.Traits(Told));
        Fill(figures, SightingFacts.Figures(Told));
        ShowLand();
        (beast.Sprite, shadow.Sprite) = (Told.Figure, Told.Shadow);
        shadow.Node.Active = shadow.Sprite != null;
        float size = PixelSize();
        float aside = Math.Min(96, view.Measured.X / 12); // there is the witness
        foreach (var picture in (ReadOnlySpan<Picture>)[beast, shadow, witness])
        {
            picture.PixelSize = size;
            picture.TakeNativeSize();
            if (picture != witness)
                picture.Box.Offset = picture.Box.Offset with { X = -aside };
        }
    }

    /// <summary>The ground on which it is fought.</summary>
    void ShowLand()
    {
        string group = MasterManager.GetData<BattleBackgroundAsset>(Company.GroundOf(Told.Monster.Id))?.AssetName ?? "";
        if (files.Request<Sprite>(group, "ground", optional: true))
            land.Sprite = AssetSet.Get<Sprite>(group, "ground");
    }

    protected override void OnTeardown()
    {
        files.Release();
        base.OnTeardown();
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        base.AddHelp(help);
        if (Shown.Others.Count > 0)
            help.Add(otherSide);
        if (CanFight)
            help.Add(fight);
    }

    protected override void UpdateKeys()
    {
        base.UpdateKeys();
        if (MenuKeys.Take(Key.Menu))
            Fight();
        else if (MenuKeys.Take(Key.Action))
            ShowOther();
    }

    protected override void OnOpen() => side = 0;

    protected override void OnTurn() => side = 0;

    /// <summary>Fingers have a button for it.</summary>
    public void ShowOther()
    {
        if (Shown.Others.Count == 0)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        side = (side + 1) % (Shown.Others.Count + 1);
        Refresh();
        ShowHelp();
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
        camera!.For(Told);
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
