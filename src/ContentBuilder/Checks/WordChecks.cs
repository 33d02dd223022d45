using System.Text.RegularExpressions;
using ContentBuilder.Messages;

namespace ContentBuilder.Checks;

/// <summary>Menus, names and scenes are written by many; a list tells what a thing is called in all of them.</summary>
static class WordChecks
{
    public static IEnumerable<Problem> All(GameData data, Source? list)
    {
        if (list is null)
            yield break;
        var output = new Output("");
        var words = new Sheet(list, '\t', output).Rows;
        foreach (var problem in output.Problems)
            yield return problem;
        foreach (var word in words)
        {
            string english = word["en"];
            // A name has capitals; "Ferry" on a sign is still the ferry.
            var options = char.IsUpper(english[0]) ? RegexOptions.None : RegexOptions.IgnoreCase;
            var inText = new Regex($@"\b{Regex.Escape(english)}\b", options);
            foreach (var text in data.Texts.All.Values.Where(t => inText.IsMatch(t["en"])))
            foreach (string language in Texts.Languages.Where(l => l != "en" && word[l] != "" && text[l] != ""))
                if (!word[language].Split('|').Any(w => text[language].Contains(w, StringComparison.OrdinalIgnoreCase)))
                    yield return new(
                        text.Source.Path,
                        text.Line,
                        $"{language}: '{english}' is '{word[language]}' elsewhere, not so in '{text[language]}'",
                        Fails: false
                    );
        }
    }
}
