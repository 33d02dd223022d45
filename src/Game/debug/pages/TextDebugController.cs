/*
 * Builds a page that switches the language, measures letters in a chosen font and lists texts by
 * the beginning of their keys. Parts gathers the matching keys and makes a button for each;
 * pressing one starts the talk and passes the same array and index to TranslationMessageViewer.
 * CheckWidth measures the letters in target with a temporary label, copies the table to the
 * clipboard and keeps a version for display in result.
 */
using System.Globalization;
using System.Text;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.Debugs;

/// <summary>How wide letters are in each language and font, and all texts by their keys, to be read where players read them.</summary>
public sealed class TextDebugController : BaseDebugController
{
    static readonly int[] FonsSizeList = [40, 32, 30, 27, 24];
    /// <summary>
    /// Values of 0 and below are left out, so the dropdown's index is a place in this array and not
    /// the enum's value.
    /// </summary>
    static readonly Language[] languages = [.. Enum.GetValues<Language>().Where(static l => l > 0)];

    int slot;
    string target = "",
        filterMessage = "MENU_",
        result = "";

    public override string GetViewName() => "テキスト";

    public override string? Missing => null;

    static SystemConfig Config => SystemConfig.Instance;

    public override IEnumerable<DebugPartsBase> Parts()
    {
        // The ordinal comparison keeps only keys that begin with exactly these letters, case
        // included. An empty beginning keeps all that the manager returns.
        string[] keys =
        [
            .. MessageManager.Instance!.GetMessageIdList(filterMessage).Where(k => k.StartsWith(filterMessage, StringComparison.Ordinal)),
        ];
        return
        [
            new CommonDropdown(
                "Language",
                [.. languages.Select(static l => $"{l}")],
                static () => Array.IndexOf(languages, Config.Language),
                static l => ChangeLanguage(languages[l]).Forget()
            ),
            new CommonDropdown("Font", Enum.GetNames<FontManager.FontType>(), () => slot, v => slot = v),
            new CommonInput("Letters", () => target, v => target = v),
            new CommonButton("Copy their widths", CheckWidth) { About = () => result, IsPossible = () => target != "" },
            new CommonInput("Texts whose keys begin with", () => filterMessage, v => filterMessage = v),
            .. keys.Select((_, i) => Message(keys, i)),
        ];
    }

    static async Task ChangeLanguage(Language language)
    {
        SystemConfigManager.Instance.TryLanguage(language);
        Say("Font切り替え中");
        // TakeTexts asks SystemConfig for the language, so the new one must be set before this.
        // The font follows once the texts are loaded.
        await Workshop.TakeTexts();
        FontManager.Instance!.UpdateFont(static () => Say("Font切り替え完了"));
    }

    /// <summary>Chosen, it is said in the game's own window, and the arrow keys go on from there.</summary>
    static CommonButton Message(string[] keys, int index) =>
        new(keys[index], () => Read(keys, index))
        {
            ClosesMenu = true,
            IsPossible = IsWalking,
            About = () => MessageManager.Instance!.GetMessage(keys[index]),
        };

    /// <summary>
    /// Needs a field with a player on it, which is why the button is only possible while IsWalking
    /// holds.
    /// </summary>
    static void Read(string[] keys, int index)
    {
        Events!.EventTalk(keys[index], Field!.Party.Player!.Node.WorldPlace, PropertyTalk.DefaultChangeCharacterStatusId);
        TranslationMessageViewer.Begin(keys, index);
    }

    /// <summary>A line for each letter, a column for each size.</summary>
    void CheckWidth()
    {
        // Russian is measured in the default font whatever was chosen. Otherwise the dropdown's
        // index is cast to the enum, which needs values that run from 0 without gaps.
        var font = FontManager.Instance!.GetFont(
            Config.Language == Language.Ru ? FontManager.FontType.Default : (FontManager.FontType)slot
        );
        var label = new Node("measured").Add<Label>();
        (label.Font, label.HasMarkup, label.Wraps) = (font?.FontInstance, false, false);
        var table = new StringBuilder($"\t{string.Join('\t', FonsSizeList)}\t\n");
        // Runes keep a letter made of two chars together, so it gets one line and not two halves.
        foreach (var letter in target.EnumerateRunes())
        {
            label.Text = $"{letter}";
            table.Append(label.Text).Append('\t');
            foreach (int size in FonsSizeList)
            {
                label.Size = size;
                // The invariant culture writes 12.5 and not 12,5, whatever the system's language
                // is.
                table.Append(CultureInfo.InvariantCulture, $"{label.FullWidth}\t");
            }
            table.Append('\n');
        }
        label.Node.Destroy();
        string header = $"計測言語\t: {Config.Language}\n計測フォント\t: {font?.FontName}\n";
        Device.Clipboard = header + table;
        result = $"{header}{table}".Replace("\t", "    ");
        Say("結果をクリップボードにコピーしました。");
    }
}
