using Vorn.Data.Parameters;
using Vorn.Management;

namespace Vorn.Systems;

partial class LangugeUtility
{
    /// <summary>The language's name, as the menus of the present screens write it.</summary>
    public static string GetLanguageMessage(Language index) =>
        SystemConfig.Instance.IsTouchGamepadEnabled ? GetKeyLanguageName(index) : GetTouchLanguageName(index);

    public static string GetKeyLanguageName(Language index) => GetLanguageName("MENU_CONFIG_ITEMS_DETAIL_LANG_", index);

    public static string GetTouchLanguageName(Language index) => GetLanguageName("TAP_MENU_CONFIG_ITEMS_DETAIL_LANG_", index);
}
