/*
 * Sets which monster library lines this title shows and repairs one monster's entry after loading.
 * The tables are built once, and each call returns the same instance, so a change made by one
 * caller would reach all others.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.UI.Common.Library.LibraryInfoContent;

namespace Serial.Qelt.ExtraLibrary;

partial class Library
{
    /// <summary>One that may fall where no battle counts it: then a flag of the story tells.</summary>
    const int SpecialMonsterEliminatedScenarioFlagValue = 166;

    static readonly OrderedMap<MonsterDataType, bool> monsterData = Show(MonsterDataType.DownCount, MonsterDataType.Level);

    /// <summary>
    /// Speed, for example, is in the base list but not here, so it maps to false.
    /// </summary>
    static readonly OrderedMap<StatusType, bool> status = ShowStatus(
        StatusType.Hp,
        StatusType.Mp,
        StatusType.Atk,
        StatusType.Def,
        StatusType.Evasion,
        StatusType.Matk,
        StatusType.Mdef
    );

    /// <summary>
    /// Passing all values of the enum marks each line as shown.
    /// </summary>
    static readonly OrderedMap<OptionType, bool> options = Show(Enum.GetValues<OptionType>());

    static readonly OrderedMap<DropType, bool> drops = Show(Enum.GetValues<DropType>());

    static readonly OrderedMap<HierarchyType, bool> hierarchy = Show(Enum.GetValues<HierarchyType>());

    public override OrderedMap<MonsterDataType, bool> GetMonsterDataTable() => monsterData;

    public override OrderedMap<StatusType, bool> GetStatusTable() => status;

    public override OrderedMap<OptionType, bool> GetOptionTable() => options;

    public override OrderedMap<DropType, bool> GetDropTable() => drops;

    public override OrderedMap<HierarchyType, bool> GetHierarchyTable() => hierarchy;

    public override void CorrectSpecialMonsterLibraryStatus()
    {
        var book = PictureBookSaveManager.Instance;
        // The order matters: the book must exist before its defeats are read. An entry already
        // there is left alone, so running this again after a later load changes nothing.
        if (
            book.IsExists()
            && !book.MonsterDefeats.ContainsKey(Rows.Monster.special_monster)
            && StoryFlag.IsSet(SpecialMonsterEliminatedScenarioFlagValue)
        )
            book.Registration(Rows.Monster.special_monster, 0);
    }
}
