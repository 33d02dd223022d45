using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>The language of the device, and how languages are called in codes and menus.</summary>
public static partial class LangugeUtility
{
    static readonly (Language Language, string Code, int Message)[] languages =
    [
        (Language.Ja, "ja", 4),
        (Language.En, "en", 8),
        (Language.Fr, "fr", 10),
        (Language.It, "it", 11),
        (Language.De, "de", 7),
        (Language.Es, "es", 9),
        (Language.Ko, "ko", 5),
        (Language.Zht, "zh-tw", 3),
        (Language.Zhc, "zh-cn", 2),
        (Language.Ru, "ru", 13),
        (Language.Th, "th", 6),
        (Language.Pt, "pt", 12),
    ];

    /// <summary>The player's first preferred language, English when it is none of ours.</summary>
    public static Language GetLanguageType() => GetLanguageType(Device.Languages.FirstOrDefault(""));

    /// <summary>From a tag as systems write it: "pt-BR", "zh-TW", "zh-Hans-CN". Chinese without a script or country is English.</summary>
    internal static Language GetLanguageType(string tag)
    {
        var parts = tag.ToLowerInvariant().Split('-', '_');
        if (parts[0] == "zh")
            return parts
                .Skip(1)
                .Select(p =>
                    p switch
                    {
                        "hant" or "tw" or "hk" or "mo" => Language.Zht,
                        "hans" or "cn" or "sg" => Language.Zhc,
                        _ => Language.En,
                    }
                )
                .FirstOrDefault(Language.En);
        return GetLanguageByString(parts[0]);
    }

    public static Language GetLanguageByString(string lng) =>
        Array.Find(languages, l => l.Code == lng) is { Code: not null } found ? found.Language : Language.En;

    static string GetLanguageName(string key, Language index) =>
        Array.Find(languages, l => l.Language == index) is { Code: not null } found && MessageManager.IsAvailable
            ? MessageManager.Instance!.GetMessageByMessageConclusion(key + found.Message)
            : "";
}
