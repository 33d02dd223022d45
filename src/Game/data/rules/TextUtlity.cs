namespace Vorn.Systems;

/// <summary>Keeps markup and line breaks out of what players type.</summary>
public static class TextUtlity
{
    public static string DeleteHtmlTags(string value) => value.Replace("<", "").Replace(">", "");

    public static string ReplaceNewLineToEmpty(string value) => value.Replace("\r", "").Replace("\n", "");
}
