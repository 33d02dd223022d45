using System.Numerics;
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

    protected override void OnOpen() => over.Active = true;

    protected override void Refresh()
    {
        base.Refresh();
        picture.Tone = Color.Clear;
        picture.Fade(Color.White, fadeTime);
    }

    protected override Vector2 Room => Node.Box!.Measured;

    protected override void Lay() => Shown.Hang(picture, Room);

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
