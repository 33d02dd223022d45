using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What screens read aloud: texts by the keys that code uses, or by those of the tables.</summary>
static class MenuText
{
    public static string Of([KeyOf("message_conclusion")] string key) =>
        MessageManager.IsAvailable ? MessageManager.Instance!.GetMessageByMessageConclusion(key) : "";

    /// <summary>A place and the area around it are two lines, mostly; here they stand in one. What is called like its area is named once.</summary>
    public static string InOneLine(string place) => string.Join(" · ", place.Split('\n').Distinct());

    /// <summary>A text that a table names; empty without one.</summary>
    public static string Named(string? message) => message is { Length: > 0 } ? ContentUtitlity.Text(message) : "";
}
