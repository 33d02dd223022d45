/*
 * Holds the nodes that the title's states switch on and off, and fills in the texts and the logo
 * for the current language and way of input. The title controller calls Initialize once before its
 * first state.
 */
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace Vorn.UI.KeyInput;

/// <summary>What the title shows beside its menu.</summary>
public sealed partial class TitleWindowView : Component
{
    public partial Node startParent { get; set; }
    public partial Node menuParent { get; set; }

    /// <summary>Behind the windows that the title opens.</summary>
    public partial Node? backgroudImage { get; set; }
    partial Label? startText { get; set; }
    partial Label? copyrightText { get; set; }
    partial Picture? logoImage { get; set; }

    public void Initialize()
    {
        // Stays hidden until the main menu is entered.
        menuParent.Active = false;
        startText?.Text = MenuText.Of(SystemConfig.Instance.IsTouchOperation() ? "MENU_TITLE_TAP_TEXT" : "MENU_TITLE_PRESS_TEXT");
        copyrightText?.Text = MessageManager.Instance?.GetMessageByMessageConclusion("MENU_TITLE_COPYRIGHT") ?? "";
        logoImage?.Sprite = UIResourceLoader.Get<Sprite>(
            UIResourceLoader.GroupName.CommonTitle,
            "TitleLogo" + GetTitleLogoLanguageTag(SystemConfig.Instance.Language)
        );
        // Has to follow the sprite, whose size it takes.
        logoImage?.TakeNativeSize();
    }

    /// <summary>
    /// The range rests on the order of the enum: a language placed between En and Pt gets the
    /// English logo, one outside falls back to the untagged logo that Ja uses. Zhc gives
    /// TitleLogo_ZH-CH.
    /// </summary>
    internal static string GetTitleLogoLanguageTag(Language language) =>
        language switch
        {
            Language.Ja => "",
            Language.Zht or Language.Zhc => "_ZH-CH",
            >= Language.En and <= Language.Pt => "_EN",
            _ => "",
        };
}
