/*
 * Supplies the default content of the monster library, which titles change by overriding. The
 * table methods map each line to whether it is shown, and here they hide all but the defeat count.
 * The setup methods and text callbacks keep default wording and pass texts through unchanged. Show
 * and ShowStatus build the maps for this class and its subclasses.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.UI.Common.Library;
using static Vorn.UI.Common.Library.LibraryInfoContent;

namespace Serial.Template.ExtraLibrary;

partial class Library
{
    // Which lines are shown, in their order.
    public virtual OrderedMap<MonsterDataType, bool> GetMonsterDataTable() => Show(MonsterDataType.DownCount);

    public virtual OrderedMap<StatusType, bool> GetStatusTable() => ShowStatus();

    public virtual OrderedMap<OptionType, bool> GetOptionTable() => Show<OptionType>();

    public virtual OrderedMap<DropType, bool> GetDropTable() => Show<DropType>();

    public virtual OrderedMap<HierarchyType, bool> GetHierarchyTable() => Show<HierarchyType>();

    /// <summary>
    /// Hidden lines stay in the map with false, in the order of the enum's values. Called with no
    /// arguments, it hides everything.
    /// </summary>
    protected static OrderedMap<T, bool> Show<T>(params T[] shown)
        where T : struct, Enum => new(Enum.GetValues<T>().Select(line => KeyValuePair.Create(line, shown.Contains(line))));

    /// <summary>
    /// Walks statusLines instead of the enum, so a status missing from that list is dropped even
    /// when it is passed in.
    /// </summary>
    protected static OrderedMap<StatusType, bool> ShowStatus(params StatusType[] shown) =>
        new(statusLines.Select(line => KeyValuePair.Create(line, shown.Contains(line))));

    /// <summary>
    /// The order here is the order of the status lines in the map.
    /// </summary>
    static readonly StatusType[] statusLines =
    [
        StatusType.Hp,
        StatusType.Mp,
        StatusType.Atk,
        StatusType.Def,
        StatusType.Hit,
        StatusType.Speed,
        StatusType.Int,
        StatusType.Strength,
        StatusType.Vitality,
        StatusType.Spirit,
        StatusType.Evasion,
        StatusType.Matk,
        StatusType.Mdef,
        StatusType.MaEvasion,
    ];

    public virtual void SerialOtherContentViewSetup(IEnumerable<LibraryInfoParamValue> contentList)
    {
        foreach (var line in contentList)
            line.UseDefaultText();
    }

    public virtual void SerialStatusContentViewSetup(IEnumerable<LibraryInfoParamValue> contentList)
    {
        foreach (var line in contentList)
            line.UseDefaultText();
    }

    /// <summary>
    /// The flag is false only when data exists with statusDisplay false; null data gives true.
    /// </summary>
    public virtual void SerialStatusSetValueText(
        StatusType statusType,
        LibraryInfoParamValue contentView,
        Vorn.OutGame.Library.MonsterData? data,
        Monster master,
        string valueText
    ) => contentView.SetValueText(valueText, data is not { statusDisplay: false });

    public virtual string SerialDropTitleCallback(DropType type, string text) => text;

    public virtual string SerialStatusTextCallback(StatusType type, Monster master, string text) => text;

    public virtual string SerialHierarchyTitleTextCallback(HierarchyType type, string text) => text;

    /// <summary>
    /// Both parameters are by reference, so an override can reorder them or put new collections in
    /// their place.
    /// </summary>
    public virtual void ResistanceConditionSort(ref List<int> conditionList, ref IEnumerable<KeyValuePair<int, int>> attributeList) { }

    public virtual void WeaknessConditionSort(ref IEnumerable<KeyValuePair<int, int>> attributeList) { }

    /// <summary>After a game was loaded.</summary>
    public virtual void CorrectSpecialMonsterLibraryStatus() { }
}
