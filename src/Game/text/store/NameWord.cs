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

    /// <summary>Russian texts write "(ILSE_GEN)" and "(ILSE_ACC)" where another name would have another end than Ilse.</summary>
    const string Genitive = "GEN",
        Accusative = "ACC";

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
            .Append(new($"{tag}_{Loud}", name.ToUpperInvariant()))
            .Append(new($"{tag}_{Genitive}", Russian(name, Genitive)))
            .Append(new($"{tag}_{Accusative}", Russian(name, Accusative)));

    /// <summary>
    /// A woman's name in another case. Those that end otherwise stay as they are, and so do those from abroad in "ль": nobody says "ухо Одили".
    /// </summary>
    static string Russian(string name, string form) =>
        (name, form) switch
        {
            ([.. var stem, 'а'], Accusative) => stem + "у",
            ([.. var stem, 'я'], Accusative) => stem + "ю",
            ([.. var stem, 'а'], Genitive) => stem + (stem is [.., var last] && "гкхжшщч".Contains(last) ? "и" : "ы"),
            ([.. var stem, 'я'], Genitive) => stem + "и",
            ([.., 'л', 'ь'], _) => name,
            ([.. var stem, 'ь'], Genitive) => stem + "и",
            _ => name,
        };

    string Beside(string name) =>
        Language switch
        {
            Language.De => name is [.., 's' or 'ß' or 'x' or 'z'] ? Other : Usual,
            Language.Fr => name is [var first, ..] && vowels.Contains(char.ToUpperInvariant(first)) ? Other : Usual,
            _ => MessageParser.Particle("josa", Usual, Other, name),
        };
}
