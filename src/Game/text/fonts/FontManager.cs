using System.Globalization;
using System.Runtime.CompilerServices;
using Engine;
using Vorn.Data.Parameters;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>The letters of all texts, by slots, and which characters can be written with them.</summary>
public sealed partial class FontManager : SingletonComponent<FontManager>
{
    /// <summary>What texts are set in. The settings offer the first and the eighth: the modern letters and the classic ones.</summary>
    public enum FontType
    {
        Font01,
        Font02,
        Font03,
        Font04,
        Font05,
        Font06,
        Font07,
        Font08,
        Font09,
        Font10,
        Default,
    }

    /// <summary>A slot in the present language. Without a font the built-in letters serve.</summary>
    public sealed record FontParameter(FontType FontType, Language Language, string? FontName, Font? FontInstance, float LineSpace);

    [MayBeEmpty]
    readonly LiveList<FontSelector> selectors = new();

    /// <summary>The letters that one run chose are not those of the next.</summary>
    [ModuleInitializer]
    internal static void Attach() => Host.Renewed += () => Font.Default = null;

    FontParameter[]? fontParams;
    bool initialized;

    /// <summary>Reads the fonts of the language; once, unless it is forced. Without them the built-in letters serve.</summary>
    public async Task InitializeTask(bool isForced, Action? callback)
    {
        if (initialized && !isForced)
            return;
        var language = SystemConfig.Instance.Language;
        var loader = new FontLoader();
        try
        {
            await Task.WhenAll(new[] { Language.Ja, Language.En, language }.Distinct().Select(loader.LoadTask));
        }
        catch (InvalidDataException e)
        {
            Log.Error(e.Message);
            return;
        }
        CreateFontParameters(loader.CacheFontList, language);
        initialized = true;
        callback?.Invoke();
    }

    /// <summary>The same after a change of the settings; calls back when all texts have changed, or when they cannot.</summary>
    public void UpdateFont(Action? callback)
    {
        Update().Forget();

        async Task Update()
        {
            await InitializeTask(isForced: true, null);
            foreach (var selector in selectors.Living())
                selector.SettingFont();
            callback?.Invoke();
        }
    }

    void CreateFontParameters(Dictionary<string, Font> fonts, Language language)
    {
        var slots = new FontSlots(Assets.Get<TextAsset>(FontSlots.Address)?.Text ?? "");
        var complete = new Dictionary<string, Font?>();
        fontParams = Array.ConvertAll(Enum.GetValues<FontType>(), slot =>
        {
            var (names, lineSpace) = slots.Find(slot, language);
            string all = string.Join(' ', names);
            if (!complete.TryGetValue(all, out var font))
                complete[all] = font = Join(names);
            return new FontParameter(slot, language, names.FirstOrDefault(), font, lineSpace);
        });
        if (GetFont(SystemConfig.Instance.FontType)?.FontInstance is { } main)
            Font.Default = main;

        Font? Join(string[] names)
        {
            if (names.Select(Find).OfType<Font>().ToArray() is not [var first, .. var others])
                return null;
            var font = first.Or(others);
            foreach (var (characters, name) in slots.Signs(language))
                if (Find(name) is { } signs)
                    font = font.With(signs, characters);
            return font;
        }

        Font? Find(string name)
        {
            var font = fonts.GetValueOrDefault(name.TrimEnd(FontSlots.Thicker));
            return name.EndsWith(FontSlots.Thicker) ? font?.Bold : font;
        }
    }

    /// <summary>Nothing before the fonts are there.</summary>
    public FontParameter? GetFont(FontType type) => fontParams?[Math.Min((int)type, fontParams.Length - 1)];

    public FontType GetFontType() => fontParams?[0].FontType ?? FontType.Font01;

    public Font? GetMainFontInstance() => fontParams?[0].FontInstance;

    public void AddFontSelector(FontSelector selector)
    {
        if (!selectors.Contains(selector))
            selectors.Add(selector);
    }

    public void RemoveFontSelector(FontSelector selector) => selectors.Remove(selector);

    public void Terminate() => (fontParams, initialized) = (null, false);

    /// <summary>Languages that both kinds of letters were drawn for.</summary>
    public static bool CanFontChanges(Language language) => language == Language.Ja || IsEuroStyleFont(language);

    public static bool IsEuroStyleFont(Language language) => MessageWindowUtility.IsFIGS(language);

    public static bool IsCommonButtonFont(Language language) => language is Language.Ko or Language.Zht or Language.Zhc or Language.Ru;

    public static bool EnableCharacter(char character)
    {
        var category = char.GetUnicodeCategory(character);
        if (
            category
                is not (
                    UnicodeCategory.Control
                    or UnicodeCategory.Surrogate
                    or UnicodeCategory.OtherNotAssigned
                    or UnicodeCategory.OtherSymbol
                )
            || character is '★' or '☆'
        )
            return true;
        Log.Warn($"this character is unusable category : {category}");
        return false;
    }
}
