/*
 * Stores the new font type before SettingFont applies it.
 */
using static Vorn.Management.FontManager;

namespace Vorn.UI;

partial class FontSelector
{
    public void SetFontType(FontType type)
    {
        this.type = type;
        SettingFont();
    }
}
