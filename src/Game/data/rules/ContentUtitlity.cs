using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>The content that stands for an item, ability or command, and its texts.</summary>
public static partial class ContentUtitlity
{
    static readonly MasterIndex<Content, (ContentType, int)> contents = new(r => ((ContentType)r.TypeId, r.TypeValue));

    /// <summary>The content of the thing with this id in the table of its kind; of several the last.</summary>
    public static Content? GetContentOfTypeValue(ContentType type, int id) => contents[(type, id)] is [.., var last] ? last : null;

    public static Content? GetContentByItem(Item? item) => item is null ? null : GetContentOfTypeValue(ContentType.Item, item.Id);

    public static string GetAbilityName(Ability? ability) => Text(GetMesIdAbilityName(ability));

    public static string GetAbilityName(int id) => Text(GetMesIdAbilityName(id));

    public static string GetMesIdAbilityName(Ability? ability) => Of(ability)?.MesIdName ?? "";

    public static string GetMesIdAbilityName(int id) => GetMesIdAbilityName(MasterManager.GetData<Ability>(id));

    public static string GetMesIdBattle(Ability? ability) => Of(ability)?.MesIdBattle ?? "";

    public static string GetMesIdItemName(Item? item) => GetContentByItem(item)?.MesIdName ?? "";

    public static string GetMesIdItemBattle(Item? item) => GetContentByItem(item)?.MesIdBattle ?? "";

    static Content? Of(Ability? ability) => ability is null ? null : GetContentOfTypeValue(ContentType.Ability, ability.Id);

    /// <summary>The name with the tag of its picture in front.</summary>
    internal static string NameWithIcon(Content? content)
    {
        string name = content is null ? "" : Text(content.MesIdName);
        return name != "" && MasterManager.GetData<Icon>(content!.IconId) is { } icon ? $"<{icon.TagName}>{name}" : name;
    }

    /// <summary>The text without the picture that it may carry as a tag.</summary>
    internal static string WithoutIcon(string text)
    {
        int start = text.IndexOf('<'),
            end = start < 0 ? -1 : text.IndexOf('>', start);
        return end < 0 ? text : text.Replace(text[start..(end + 1)], "");
    }

    /// <summary>The text of a message, or none before there are texts.</summary>
    internal static string Text(string key) => MessageManager.IsAvailable ? MessageManager.Instance!.GetMessage(key) : "";
}
