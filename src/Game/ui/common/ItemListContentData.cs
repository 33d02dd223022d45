using Vorn.Systems.Message;

namespace Vorn.UI;

/// <summary>A row of an item list.</summary>
public sealed partial class ItemListContentData
{
    public int contentId { get; init; }

    /// <summary>In the table of its kind.</summary>
    public int ItemId { get; init; }

    /// <summary>A <see cref="Defaine.Content.ContentType"/>.</summary>
    public int ItemType { get; init; }
    public string Name { get; init; } = "";

    /// <summary>Without the markup of messages.</summary>
    public string Description
    {
        get;
        init => field = MessageParser.ParseMacro(value);
    } = "";
    public int Count { get; set; }
}
