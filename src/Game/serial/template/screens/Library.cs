using Vorn.Battle;
using static Vorn.UI.Common.Library.LibraryInfoContent;

namespace Serial.Template.ExtraLibrary;

/// <summary>What the bestiary shows of a monster, and how. Without a title's word: how many fell.</summary>
public partial class Library
{
    /// <summary>Conditions from one number to another.</summary>
    public readonly record struct HideRange(int min, int max);

    /// <summary>Resistance to these is not told.</summary>
    public virtual IReadOnlyList<int> HideConditionList => [];
    public virtual IReadOnlyList<HideRange> HideRangeList => [];

    public bool IsHideCondtion(int type) => HideConditionList.Contains(type) || HideRangeList.Any(r => r.min <= type && type <= r.max);

    /// <summary>So many things are listed.</summary>
    public virtual int SerialDropVolumeCallback(DropType type) => 0;

    /// <summary>After a won battle, before the fallen are counted.</summary>
    public virtual void CheckHuntCount(ref Dictionary<int, int> countList, IReadOnlyCollection<BattleEnemyData> source) { }
}
