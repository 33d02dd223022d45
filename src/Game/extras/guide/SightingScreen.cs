/*
 * Shows one bestiary entry, or one of its other sides, as a picture to scale with its facts and a
 * way to fight it. The field side chooses what Told returns, and everything shown is derived from
 * Told, so a change of side must be followed by Refresh. Refresh fills in the facts, the ground
 * and whether a fight is possible; Lay sizes and places the pictures by the room in the view. Keys
 * and on-screen buttons lead to the same two methods, ShowOther and Fight.
 */
using System.Numerics;
using Engine;
using Misc;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One monster in its glass case, with somebody beside it who shows how large it is, and all that is known about it.</summary>
public sealed partial class SightingScreen : ExhibitPage<Sighting>
{
    const int smallest = 1,
        even = 2, // from here on in whole steps, so that all pixels are alike
        largest = 8, // units for a pixel
        usual = 5; // for which places are given
    /// <summary>
    /// The common floor: beast and layers are placed from it, so they stand on one line before
    /// their own offsets.
    /// </summary>
    const float feet = 88;
    static readonly Color grey = new(90 / 255f, 90 / 255f, 90 / 255f);

    /// <summary>
    /// These keys must match those taken in UpdateKeys, or the help would name the wrong ones.
    /// </summary>
    static readonly KeyHelpIconData otherSide = CreateIconData("MONSTER_BOOK_DISPLAY_SWITCH", false, Key.Action),
        fight = CreateIconData("VIRTUAL_BATTLE_BUTTON", false, Key.Menu);

    readonly LiveList<FactRow> figures = new();

    /// <summary>
    /// Holds the sprites loaded for this page until OnTeardown releases them.
    /// </summary>
    readonly AssetSet files = new();

    /// <summary>
    /// Their counts limit how many layers can be seen; further ones in the data are left out.
    /// </summary>
    readonly LiveList<Picture> backLayers = new(),
        frontLayers = new();

    partial FactColumn traits { get; set; }
    partial Box view { get; set; }
    partial Picture land { get; set; }
    partial Picture shadow { get; set; }
    partial Picture beast { get; set; }
    partial Picture witness { get; set; }

    /// <summary>Fights with the party that was saved last; without one there are none.</summary>
    public partial CameraScreen? camera { get; set; }
    public partial Cover? cover { get; set; }
    partial Node? fightHere { get; set; }

    partial Node? otherButton { get; set; }

    /// <summary>0 for the exhibit itself.</summary>
    int side;

    /// <summary>
    /// Set by Refresh and read by Fight and AddHelp, so help has to be rebuilt after Refresh.
    /// </summary>
    bool CanFight { get; set; }
    /// <summary>
    /// Side 0 is the entry itself, so side 2 is Others[1].
    /// </summary>
    protected override Sighting Told => side == 0 ? Shown : Shown.Others[side - 1];
    protected override bool GoesRound => true;

    protected override void Refresh()
    {
        base.Refresh();
        CanFight = camera is not null && Company.Of(Told.Monster).Count > 0;
        fightHere?.Active = CanFight;
        otherButton?.Active = Shown.Others.Count > 0;
        traits.Show(SightingFacts.Traits(Told));
        var values = SightingFacts.Figures(Told);
        for (int i = 0; i < figures.Count; i++)
            figures[i]?.Show(values[i]);
        GroundPicture.Show(land, Company.GroundOf(Told.Monster.Id), files);
    }

    protected override Vector2 Room => view.Measured;

    protected override void Lay()
    {
        (beast.Sprite, shadow.Sprite) = (Told.Figure, Told.Shadow);
        shadow.Node.Active = shadow.Sprite != null;
        // Measures beast.Sprite, so the new sprite has to be set before this.
        float size = PixelSize();
        // Half the width left over, then how far the beast moves aside. In a view 960 wide, a
        // sprite of 100 pixels at size 5 leaves 230 on each side and moves by 80, a twelfth of the
        // view; a beast that fills the width does not move.
        float besides = (view.Measured.X - (beast.Sprite?.Area.Width ?? 0) * size) / 2,
            aside = Math.Clamp(besides, 0, Math.Min(96, view.Measured.X / 12)); // there is the witness
        // Monsters without a row here get offsets of zero and no layers.
        var looks = Array.Find(MiscAssetDescAccessor.Desc?.library_monster_filter ?? [], f => f.monster_id == Told.Monster.Id);
        var (x, y) = (looks?.offset_x ?? 0, looks?.offset_y ?? 0);
        Place(beast, x, y, feet);
        Place(shadow, x, y, feet - BattleEnemyEntity.ShadowDepth(shadow.Sprite) * size);
        ShowLayers(backLayers, isFront: false);
        ShowLayers(frontLayers, isFront: true);
        // The witness shares the beast's pixel size, otherwise the comparison of their heights
        // would mean nothing.
        witness.PixelSize = size;
        witness.TakeNativeSize();

        void Place(Picture picture, float x, float y, float floor)
        {
            // Offsets are given for size 5 and scaled along: 10 becomes 16 at size 8.
            picture.PixelSize = size;
            picture.TakeNativeSize();
            picture.Box.Offset = new Vector2(-aside, floor) + new Vector2(x, y) * (size / usual);
        }

        // What else belongs to its looks, behind it and before it
        void ShowLayers(LiveList<Picture> pictures, bool isFront)
        {
            var layers = looks?.filter_asset_id.Where(l => l.is_front == isFront).ToArray() ?? [];
            // Goes through the pictures, not the layers, so that those left over from the monster
            // before are emptied and hidden.
            for (int i = 0; i < pictures.Count; i++)
            {
                if (pictures[i] is not { } picture)
                    continue;
                picture.Sprite = i < layers.Length ? LayerOf(layers[i].monster_asset_id) : null;
                picture.Node.Active = picture.Sprite != null;
                // Also keeps layers[i] below within bounds, as pictures beyond the last layer have
                // no sprite.
                if (picture.Sprite == null)
                    continue;
                picture.Color = layers[i].is_grayout ? grey : Color.White;
                Place(picture, layers[i].offset_x, layers[i].offset_y, feet);
            }
        }
    }

    Sprite? LayerOf(int id) =>
        MasterManager.GetData<MonsterAsset>(id) is { } looks ? files.Load<Sprite>(looks.GroupName, looks.PictureName) : null;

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
        // When both keys are pressed in one frame the fight wins and the other key is not taken.
        if (MenuKeys.Take(Key.Menu))
            Fight();
        else if (MenuKeys.Take(Key.Action))
            ShowOther();
    }

    protected override void OnOpen() => side = 0;

    /// <summary>
    /// The next entry may have fewer others, and an old side could then point past their end.
    /// </summary>
    protected override void OnTurn() => side = 0;

    /// <summary>Fingers have a button for it.</summary>
    public void ShowOther()
    {
        if (Shown.Others.Count == 0)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        // With two others this goes 0, 1, 2 and back to 0.
        side = (side + 1) % (Shown.Others.Count + 1);
        Refresh();
        ShowHelp();
    }

    /// <summary>Fingers have a button for it.</summary>
    public void Fight()
    {
        // Checked here as well as in Refresh, because the method can be called directly, even
        // while another page lies on top.
        if (!CanFight || !IsOnTop)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        IsBusy = true;
        Run(Go());
    }

    /// <summary>
    /// The cover closes first, and the camera learns whom to show before it is entered.
    /// </summary>
    IEnumerator<Wait> Go()
    {
        yield return Wait.For(cover!.Close());
        IsBusy = false;
        camera!.For(Told);
        Enter(camera);
    }

    /// <summary>Whole, and as large as there is room beside the witness.</summary>
    float PixelSize()
    {
        if (beast.Sprite is not { } sprite)
            return smallest;
        const float besides = 24,
            above = 16; // pixels
        var room = view.Measured;
        // The tighter direction decides. A sprite of 96 by 64 in a room of 700 by 460 fits 5.83
        // and 5.75 times, so it gets 5; 1.4 stays as it is. Anything below 1 is raised to 1, so a
        // very large beast may reach beyond the room.
        float fits = Math.Min(room.X / (sprite.Area.Width + besides), room.Y / (sprite.Area.Height + above));
        return Math.Clamp(fits < even ? fits : MathF.Floor(fits), smallest, largest);
    }
}
