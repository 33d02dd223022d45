using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using static Vorn.Management.FontManager;

namespace Vorn.UI;

/// <summary>Gives the text beside it the letters of its role, in the player's language and to his taste. All texts of the styles have one.</summary>
public sealed partial class FontSelector : Component
{
    partial Label? myText { get; set; }
    float? templateSpacing;

    /// <summary>The text's role; most have none of their own.</summary>
    public FontType type { get; set; }

    protected override void OnStart() => FontManager.Instance?.AddFontSelector(this);

    protected override void OnShown() => SettingFont();

    protected override void OnTeardown()
    {
        if (FontManager.IsAvailable)
            FontManager.Instance!.RemoveFontSelector(this);
    }

    public void SettingFont() => SetTemporaryFontType(Choose(type, SystemConfig.Instance.FontType, SystemConfig.Instance.Language));

    /// <summary>These letters until the next change of the settings.</summary>
    public void SetTemporaryFontType(FontType type)
    {
        if (FontManager.IsAvailable)
            SetFontParameter(FontManager.Instance!.GetFont(type));
    }

    public void SetFontParameter(FontParameter? parameter)
    {
        if ((myText ??= Node.Get<Label>()) is not { } text || parameter is not { FontInstance: { } font })
            return;
        text.Font = font;
        text.LineSpacing = (templateSpacing ??= text.LineSpacing) * parameter.LineSpace;
    }

    /// <summary>The slot for a role. The player chooses between the first and the eighth.</summary>
    public static FontType Choose(FontType role, FontType chosen, Language language)
    {
        bool isModern = chosen == FontType.Font01;
        return role switch
        {
            FontType.Font02 => !isModern ? FontType.Font08
            : IsCommonButtonFont(language) ? FontType.Font01
            : role,
            FontType.Font06 when isModern => role,
            FontType.Font05 or FontType.Font09 when IsEuroStyleFont(language) => isModern ? FontType.Font05 : FontType.Font09,
            FontType.Font07 or FontType.Font10 => !CanFontChanges(language) ? role
            : isModern ? FontType.Font07
            : FontType.Font10,
            _ => chosen,
        };
    }
}
