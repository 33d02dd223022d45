using System.Globalization;
using System.Text;
using Engine;
using Vorn.Data.Parameters;
namespace Vorn.Management;

/// <summary>The letters that the player has chosen for all texts, and which characters can be written with them.</summary>
public sealed partial class FontManager : SingletonComponent<FontManager>
{
    /// <summary>Of these the settings offer the first and the eighth: the modern letters and the classic ones.</summary>
    public enum FontType { Font01, Font02, Font03, Font04, Font05, Font06, Font07, Font08, Font09, Font10, Default }

    const string group = "font";
    static readonly string[] modern = ["dotgothic16", "unifont_jp", "unifont"], classic = ["unifont", "unifont_jp", "dotgothic16"], classicJapanese = ["unifont_jp", "unifont", "dotgothic16"];

    /// <summary>Gives every text the letters that the settings ask for.</summary>
    public void Initialize()
    {
        var config = SystemConfig.Instance;
        bool isClassic = config.FontType == FontType.Font08 && CanFontChanges(config.Language);
        if (Compose(isClassic ? config.Language == Language.Ja ? classicJapanese : classic : modern) is { } font) Font.Default = font;
    }

    /// <summary>The same after a change of the settings; calls back when all texts have changed.</summary>
    public void UpdateFont(Action? callback)
    {
        Initialize();
        Run(After());

        IEnumerator<Wait> After()
        {
            yield return Wait.Frame;
            callback?.Invoke();
        }
    }

    /// <summary>Lines are as far apart with all letters, so that every screen keeps its shape.</summary>
    static Font? Compose(string[] names)
    {
        Font[] fonts = [.. names.Select(Find).OfType<Font>()];
        return fonts is [var first, .. var others] ? first.Or(Find(modern[0])?.LineHeight ?? 0, others) : null;
    }
    static Font? Find(string name) => Assets.Get<Font>(Assets.Resolve($"{group}/{name}"));

    /// <summary>Languages that both kinds of letters were drawn for.</summary>
    public static bool CanFontChanges(Language language) => language == Language.Ja || IsEuroStyleFont(language);
    public static bool IsEuroStyleFont(Language language) => MessageWindowUtility.IsFIGS(language);
    public static bool IsCommonButtonFont(Language language) => language is Language.Ko or Language.Zht or Language.Zhc or Language.Ru;

    public static bool EnableCharacter(char character)
    {
        var category = char.GetUnicodeCategory(character);
        if (category is not (UnicodeCategory.Control or UnicodeCategory.Surrogate or UnicodeCategory.OtherNotAssigned or UnicodeCategory.OtherSymbol) || character is '★' or '☆') return true;
        Log.Warn($"this character is unusable category : {category}");
        return false;
    }
    public static bool EnableString(string text) => text.All(EnableCharacter);

    /// <summary>Stars in place of what cannot be shown.</summary>
    public static string ReplaceInvalidCharacter(string text)
    {
        var all = new StringBuilder(text.Length);
        foreach (char c in text)
            if (!char.IsLowSurrogate(c)) all.Append(EnableCharacter(c) ? c : '*');
        return all.ToString();
    }
}
