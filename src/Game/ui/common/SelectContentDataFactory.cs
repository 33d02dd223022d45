using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>An entry of the lists from which something is picked on the field.</summary>
/// <param name="Value">The number behind the name.</param>
public sealed record SelectFieldContentData(int UniqueId, string NameMessageId, string DescriptionMessageId, int Value)
{
    /// <summary>With the tag of its picture, if it has one.</summary>
    public string Name
    {
        get => field ?? ContentUtitlity.Text(NameMessageId);
        init;
    }
}

/// <summary>Makes those entries of what there is.</summary>
public static class SelectContentDataFactory
{
    public static List<SelectFieldContentData> Genelate(IEnumerable<OwnedItemData> targets) =>
        [
            .. targets
                .Where(i => !i.IsRemoveItem && i.Count != 0)
                .Select(i => new SelectFieldContentData(i.ContentId, i.GetNameMessageId, i.GetDeiscriptionMeesageId, i.Count)
                {
                    Name = i.Name,
                }),
        ];

    /// <summary>Only what nobody wears, in the party's order; what that does not name comes last.</summary>
    public static List<SelectFieldContentData> Genelate(IEnumerable<OwnedItemData> sourceList, IEnumerable<int> sortIdList) =>
        Genelate(ItemUtility.GetSortedDataList([.. sourceList.Where(i => i.Count != i.EquipCount)], sortIdList));

    public static List<SelectFieldContentData> Genelate(IEnumerable<Content> targets) =>
        [.. targets.Select(c => new SelectFieldContentData(c.Id, c.MesIdName, c.MesIdDescription, 0))];

    public static List<SelectFieldContentData> Genelate(IEnumerable<RideStationContentData> targets) =>
        [.. targets.Select(s => new SelectFieldContentData(s.Id, s.NameMessageID, s.DescriptionMessageId, s.Value))];
}
