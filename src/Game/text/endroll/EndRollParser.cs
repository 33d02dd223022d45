using System.Text.RegularExpressions;
using Engine;

namespace Vorn.Systems.EndRoll;

/// <summary>
/// A row of the credits. Of the texts and pictures it holds the keys; an anchor is 1 for left, 2 for the middle, 3 for right, 0 for as it
/// is.
/// </summary>
public abstract class BaseContent;

[JsonRecord]
public sealed partial class SingleContent : BaseContent
{
    [JsonKey("messageids")]
    public string[] MessageIds { get; set; } = [];
    public int Anchor { get; set; }
}

[JsonRecord]
public sealed partial class DoubleContent : BaseContent
{
    [JsonKey("messageidsLeft")]
    public string[] MessageIdsLeft { get; set; } = [];
    public int AnchorLeft { get; set; }

    [JsonKey("messageidsRight")]
    public string[] MessageIdsRight { get; set; } = [];
    public int AnchorRight { get; set; }
}

[JsonRecord]
public sealed partial class ImageContent : BaseContent
{
    /// <summary>Only the first is shown.</summary>
    public string[] AssetName { get; set; } = [];
    public int Anchor { get; set; }
}

/// <summary>Reads scripts of credits: blocks such as 'single : {"messageids":["STAFF_1"],"anchor":2}'. What stands between them is for the writers.</summary>
public static partial class EndRollParser
{
    public static List<BaseContent> Parse(string message) => [.. Block().Matches(message).Select(Read)];

    static BaseContent Read(Match block)
    {
        string body = block.Groups["body"].Value;
        return block.Groups["kind"].Value switch
        {
            "single" => Read<SingleContent>(body),
            "double" => Read<DoubleContent>(body),
            _ => Read<ImageContent>(body),
        };
    }

    /// <summary>What can't be read is an empty row.</summary>
    static T Read<T>(string body)
        where T : class, IJsonRecord, new()
    {
        try
        {
            return Json.Read<T>(body) ?? new();
        }
        catch (FormatException e)
        {
            Log.Error($"{typeof(T).Name} Parse Error : {e.Message}");
            return new();
        }
    }

    [GeneratedRegex(@"(?<kind>single|image|double).*: (?<body>{[\s\S]*?})")]
    private static partial Regex Block();
}
