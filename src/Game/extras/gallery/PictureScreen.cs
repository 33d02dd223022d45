using Engine;
using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One picture, as large as the window allows. All that lies over it can be put away.</summary>
public sealed partial class PictureScreen : ExhibitPage<GalleryPicture>
{
    const float fadeTime = .3f;

    static readonly KeyHelpIconData alone = CreateIconData("GALLERY_WINDOW_INVISIBLE", false, Key.Action);

    partial Picture picture { get; set; }
    partial Node over { get; set; }
    partial Node left { get; set; }
    partial Node right { get; set; }

    protected override void OnOpen() => over.Active = true;

    protected override void Refresh()
    {
        base.Refresh();
        Shown.Hang(picture, Node.Box!.Measured);
        picture.Tone = Color.Clear;
        picture.Fade(Color.White, fadeTime);
        left.Active = Index > 0;
        right.Active = Index < Exhibits.Count - 1;
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        base.AddHelp(help);
        help.Add(alone);
    }

    protected override void UpdateKeys()
    {
        base.UpdateKeys();
        if (MenuKeys.Take(Key.Action))
            SwitchOver();
    }

    /// <summary>The key for it, or a tap on the picture.</summary>
    public void SwitchOver()
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        over.Active = !over.Active;
    }
}
