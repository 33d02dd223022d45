using System.Text.RegularExpressions;

namespace Vorn.UI;

/// <summary>Names may begin with a tag, such as "&lt;sword&gt;", that stands for a small picture.</summary>
public static partial class IconTextUtility
{
    [GeneratedRegex(@"<[\s\S]*?>")]
    private static partial Regex IconTag();

    /// <summary>The first tag with its brackets, or nothing.</summary>
    public static string Parse(string text) => IconTag().Match(text).Value;

    /// <summary>The text without its picture.</summary>
    public static string GetRepraceIconText(string? value) =>
        value is { Length: > 0 } && Parse(value) is { Length: > 0 } tag ? value.Replace(tag, "") : value ?? "";
}
