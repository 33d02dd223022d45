using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Systems;

/// <summary>What battles and the story bring into the bestiary.</summary>
public static class PictureBookUtility
{
    public enum GroupType
    {
        defalutGroup = 1,
        samenameGroup,
        samenameARGroup,
    }

    static readonly MasterIndex<PictureBook, int> entries = new(r => r.MonsterId);
    static readonly MasterIndex<PictureBookGroup, int> groupsOfEntry = new(r => r.PictureBookId),
        groups = new(r => r.Group);

    /// <summary>All 1024 flags of the story.</summary>
    public static bool[] GetScenarioFlags() => [.. Enumerable.Range(0, 1024).Select(flag => StoryFlag.Get(flag) == 1)];

    /// <summary>Entries whose first monster fell at least once.</summary>
    public static int CountReleased(IReadOnlyDictionary<int, int> defeats) =>
        Firsts().Count(g => MasterManager.GetData<PictureBook>(g.PictureBookId) is { } entry && defeats.ContainsKey(entry.MonsterId));

    public static int CountEntries() => Firsts().Count();

    static IEnumerable<PictureBookGroup> Firsts() => MasterManager.GetList<PictureBookGroup>().DistinctBy(g => g.Group);

    /// <summary>How many of each monster fell; of those without an entry only if they are not to be skipped.</summary>
    public static Dictionary<int, int> GetDefeatCounts(
        IEnumerable<(Monster Monster, CharacterParameterBase? Parameter)> source,
        bool isPictureBookSkip
    ) =>
        source
            .Where(e => e.Monster.Id != 0 && (!isPictureBookSkip || entries.First(e.Monster.Id) != null))
            .GroupBy(e => e.Monster.Id)
            .ToDictionary(g => g.Key, g => g.Count(e => ConditionUtility.HasTargetCondition(e.Parameter, ConditionType.UnableFight)));

    /// <summary>Monsters of one group count as the first of it.</summary>
    public static Dictionary<int, int> GetGroupCounts(IReadOnlyDictionary<int, int> targets) =>
        targets.GroupBy(t => Representative(t.Key)).ToDictionary(g => g.Key, g => g.Sum(t => t.Value));

    static int Representative(int monsterId)
    {
        if (entries.First(monsterId) is not { } entry || groupsOfEntry.First(entry.Id) is not { } member)
            return monsterId;
        if (groups.First(member.Group) is not { } first)
            return monsterId;
        return MasterManager.GetData<PictureBook>(first.PictureBookId)?.MonsterId ?? monsterId;
    }
}
