using System.Text.RegularExpressions;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace ContentBuilder.Messages;

/// <summary>
/// The player may give his people other names. Writers call them as everybody does; the game gets "(ILSE)" in place of Ilse, and shows her
/// present name there.
/// </summary>
sealed class NameTags
{
    const string Table = "character_default_name";

    /// <summary>What the game finds the default name of all languages by, behind the key of the name.</summary>
    const string InAll = "_IN_ALL";

    readonly (string Tag, GameText Name)[] people;

    public NameTags(IEnumerable<Source> tables, Texts texts)
    {
        var rows = tables.Where(t => t.Name == Table).SelectMany(t => new Sheet(t, ',', new("")).Rows);
        people = [.. rows.Where(r => texts.All.ContainsKey(r["mes_id_name"])).Select(r => (r["tag_name"], texts.All[r["mes_id_name"]]))];
    }

    /// <summary>By these a saved game tells whether somebody has another name than at the beginning.</summary>
    public IEnumerable<(string Key, string Text)> Defaults =>
        people.Select(p => (p.Name.Key + InAll, string.Join('|', Texts.Languages.Select(p.Name.In).Distinct())));

    /// <summary>The text of this key with a tag for each name in it.</summary>
    public string Add(string key, string text, string language) =>
        Array.Exists(people, p => p.Name.Key == key)
            ? text
            : people.Aggregate(text, (t, p) => Add(t, p.Tag, p.Name.In(language), language));

    public static string Add(string text, string tag, string name, string language)
    {
        NameWord[] words = [.. NameWord.All.Where(w => w.Language == Enum.Parse<Language>(language, ignoreCase: true))];
        if (name.ToUpperInvariant() is var loud && loud != name)
            text = Replace(text, loud, $"({tag}_{NameWord.Loud})", language, []); // first: tags are loud, too
        text = Replace(text, name, $"({tag})", language, words);
        if (!text.Contains($"({tag})"))
            return text;
        foreach (var word in words)
        {
            string either = $"(?:{word.Usual}|{word.Other})";
            text = word.IsBefore
                ? Regex.Replace(text, $@"\b{either}((?:<C\dK?>)?\({tag}\))", $"({tag}_{word.Tag})$1")
                : Regex.Replace(text, $@"(\({tag}\)(?:<C0>)?){either}(?!\p{{L}})", $"$1({tag}_{word.Tag})");
        }
        return text;
    }

    /// <summary>A name is a word of its own, where the language parts its words. Elsewhere lines may end within it.</summary>
    static string Replace(string text, string name, string tag, string language, NameWord[] words)
    {
        string letters = string.Join($"{WordMarks.Mark}?", name.Select(static c => Regex.Escape($"{c}")));
        if (language is "ja" or "zht" or "zhc" or "th")
            return Regex.Replace(text, letters, tag);
        string behind = string.Join('|', words.Where(w => !w.IsBefore).SelectMany(w => new[] { w.Usual, w.Other }));
        string end = language == "ko" ? "" : $@"(?=(?:{behind})?(?!\p{{L}}))";
        return Regex.Replace(text, $@"(?<!\p{{L}}){letters}{end}", tag);
    }
}
