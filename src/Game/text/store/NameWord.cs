using Vorn.Data.Parameters;
using Vorn.Systems.Message;

namespace Vorn.Management;

/// <summary>
/// A word beside a name that another name needs otherwise: "de Bram" but "d'Odile". In texts "(ODILE_de)" stands for the one that fits.
/// </summary>
public sealed record NameWord(Language Language, string Tag, string Usual, string Other, bool IsBefore = false)
{
    /// <summary>"(ILSE_LOUD)" is her name, shouted.</summary>
    public const string Loud = "LOUD";

    /// <summary>And the silent letter before them.</summary>
    const string vowels = "HAÀÂEÉÈÊËIÎÏOÔŒUÙÛÜ";

    public static readonly NameWord[] All =
    [
        new(Language.De, "s", "s", "’"),
        new(Language.Fr, "de", "de ", "d'", IsBefore: true),
        new(Language.Ko, "은", "은", "는"),
        new(Language.Ko, "이", "이", "가"),
        new(Language.Ko, "을", "을", "를"),
        new(Language.Ko, "과", "과", "와"),
        new(Language.Ko, "이라고", "이라고", "라고"),
        new(Language.Ko, "이라면", "이라면", "라면"),
    ];

    /// <summary>All that stands in texts for this name and what is beside it.</summary>
    public static IEnumerable<KeyValuePair<string, string>> Values(string tag, string name, Language language) =>
        All.Where(w => w.Language == language)
            .Select(w => KeyValuePair.Create($"{tag}_{w.Tag}", w.Beside(name)))
            .Append(new(tag, name))
            .Append(new($"{tag}_{Loud}", name.ToUpperInvariant()));

    string Beside(string name) =>
        Language switch
        {
            Language.De => name is [.., 's' or 'ß' or 'x' or 'z'] ? Other : Usual,
            Language.Fr => name is [var first, ..] && vowels.Contains(char.ToUpperInvariant(first)) ? Other : Usual,
            _ => MessageParser.Particle("josa", Usual, Other, name),
        };
}
