using System.Globalization;
using Engine;
using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One picture, as large as the window allows, and the way to its neighbours. All that lies over it can be put away.</summary>
public sealed partial class PictureScreen : MenuScreen
{
    const float fadeTime = .3f;

    static readonly KeyHelpIconData alone = CreateIconData("GALLERY_WINDOW_INVISIBLE", false, Key.Action),
        turn = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.Left, Key.Right);

    IReadOnlyList<GalleryPicture> pictures = [];
    int index;

    partial Picture picture { get; set; }
    partial Node over { get; set; }
    partial Label number { get; set; }
    partial Label title { get; set; }
    partial Node left { get; set; }
    partial Node right { get; set; }

    public GalleryPicture Shown => pictures[index];

    /// <summary>To be said before it is opened.</summary>
    public void For(IReadOnlyList<GalleryPicture> pictures, GalleryPicture first) =>
        (this.pictures, index) = (pictures, Math.Max(0, pictures.ToList().IndexOf(first)));

    protected override IChoice?[] Lists() => [];

    protected override void Refresh()
    {
        over.Active = true;
        Hang();
    }

    void Hang()
    {
        Shown.Hang(picture, Node.Box!.Measured);
        picture.Tone = Color.Clear;
        picture.Fade(Color.White, fadeTime);
        number.Text = Shown.Number.ToString("000", CultureInfo.InvariantCulture);
        title.Text = Shown.Name;
        left.Active = index > 0;
        right.Active = index < pictures.Count - 1;
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        if (pictures.Count > 1)
            help.Add(turn);
        help.Add(alone);
    }

    protected override void UpdateKeys()
    {
        if (MenuKeys.Take(Key.Left))
            Before();
        else if (MenuKeys.Take(Key.Right))
            After();
        else if (MenuKeys.Take(Key.Action))
            SwitchOver();
    }

    // The buttons that fingers have

    public void Before() => Turn(-1);

    public void After() => Turn(1);

    public void SwitchOver()
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        over.Active = !over.Active;
    }

    void Turn(int by)
    {
        if (index + by < 0 || index + by >= pictures.Count)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        index += by;
        Hang();
    }
}
