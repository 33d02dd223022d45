using System.Text;

namespace ContentBuilder.Copies;

/// <summary>Long texts; the game expects their lines to end in CR LF.</summary>
sealed class TextConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources) =>
        sources.Take(".txt").Select(source => Work.Of(source, ".txt", s => Encoding.UTF8.GetBytes(s.Text.ReplaceLineEndings("\r\n"))));
}
