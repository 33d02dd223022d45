using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Data;

/// <summary>Words that only some languages put into their texts.</summary>
public static partial class LangProvider
{
    public const string SaveTag = "save",
        Button1Tag = "button1",
        Button2Tag = "button2";

    /// <summary>Traditional Chinese names the buttons and what is saved in the words of each system.</summary>
    public static void UpdateLangTypeTag(Language language)
    {
        if (language != Language.Zht || MessageManager.Instance is not { } texts)
            return;
        texts.SetValue(SaveTag, texts.GetMessageByMessageConclusion(UiMessageConstants.CS_REPLACE_TEXT_04));
        texts.SetValue(Button1Tag, texts.GetMessageByMessageConclusion(UiMessageConstants.CS_REPLACE_TEXT_05));
        texts.SetValue(Button2Tag, texts.GetMessageByMessageConclusion(UiMessageConstants.CS_REPLACE_TEXT_06));
    }
}
