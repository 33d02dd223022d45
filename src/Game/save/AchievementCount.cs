/*
 * Works out the numbers with which AchievementManager moves its achievements forward.
 * UpdateUserStatus passes each open one to Of and gives the result to Advance, which ignores
 * anything not above the stored progress. AllOf supplies the goal when a row's Value is not
 * positive, so for types that count several things both methods must count the same things.
 * Nothing is stored here; each call reads the game, the providers and the master tables afresh.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Map;
using Vorn.Systems;
using Type = Vorn.Management.AchievementManager.Type;

namespace Vorn.Management;

/// <summary>Counts in the game in progress how far an achievement is. What is done or not counts as 1 or 0, and where there is nothing to be done, nothing was.</summary>
static class AchievementCount
{
    const int blueMagic = 9;

    static UserDataManager Game => UserDataManager.Instance;
    static Serial.Template.Management.AchievementData Title => ProviderManager.Instance.AchievementProvider;

    /// <summary>For an achievement without a number: all there are.</summary>
    public static int AllOf(Type type) =>
        type switch
        {
            Type.ChestComplete => TresureBoxUtility.ChestCount,
            Type.PictureBookComplete => PictureBookUtility.CountEntries(),
            _ => 1,
        };

    /// <summary>
    /// Types without a case, such as OwnedGil, MiniGame or AllComplete, give 0, which Advance
    /// drops. They move through SetProgress instead, and AllComplete also when UpdateUserStatus
    /// finds the others achieved.
    /// </summary>
    public static int Of(AchievmentSaveData target) =>
        target.Type switch
        {
            Type.Scenario => One(StoryFlag.IsSet(target.ConditionValue)),
            Type.MemberLevel => LevelOf(target.ConditionValue),
            Type.PictureBookComplete => PictureBookUtility.CountReleased(PictureBookSaveManager.Instance.MonsterDefeats),
            Type.ChestComplete => Game.OpenChestCount,
            Type.HiddenItems => One(
                TresureBoxUtility.HiddenItemCount is > 0 and var all && TresureBoxUtility.GetOpenHiddenItemCount(false) >= all
            ),
            Type.SpecificItems => One(Title.GetTresureBoxIds().ToList() is { Count: > 0 } boxes && TresureBoxUtility.IsGetItems(boxes)),
            Type.BaseBookComplete => All(MasterManager.GetList<GpsPoint>().Where(p => p.DisplayFlag == 1), p =>
                PictureBookSaveManager.Instance.ScenarioFlags.ElementAtOrDefault(p.MapFlag)
            ),
            Type.AllWord => Has(Game.OwnedKeyWaordList.Count, GameConstants.WORD_LEARN_MEMORY),
            Type.AllSummonExcludeHidden => All(Title.GetExcludeHiddenSummonAbilityIds(), Game.LearnedAbilityList.Contains),
            Type.AllHiddenSummon => All(Title.GetHiddenSummonAbilityIds(), Game.LearnedAbilityList.Contains),
            Type.MemberJobLevel => Best(Party.SelectMany(m => m.OwnedJobDataList), j =>
                ExpUtility.GetExpLevel(j.Id, j.CurrentProficiency, ExpTableType.JobExp)
            ),
            Type.MemberEquipSkillMaster => Has(
                Best(Party.SelectMany(m => m.SkillLevelTargets).Where(s => s.Key <= SkillLevelTarget.WeaponWrestle), s => Level(s.Value)),
                GameConstants.MAX_WEAPON_LEVEL
            ),
            Type.MemberMagicSkillMaster => Has(
                Best(Party.SelectMany(m => m.OwnedAbilityList), a => Level(a.SkillLevel)),
                GameConstants.MAX_MAGICAL_LEVEL
            ),
            Type.SlotTotalGil => Game.TotalGil,
            Type.JobMasters => CountMasteredJobs(),
            Type.IdentificationSenarios => All(Title.GetScenarioFlags(), flag => StoryFlag.IsSet(flag)),
            Type.LearningBlueMagic => MasterManager
                .GetList<Ability>()
                .Count(a => a.AbilityGroupId == blueMagic && Game.LearnedAbilityList.Contains(a.Id)),
            _ => 0,
        };

    static List<OwnedCharacterData> Party => Game.GetOwnedCharactersClone(false);

    /// <summary>
    /// The 1 meets the default goal from AllOf. A row whose Value is above 1 would not be achieved
    /// by it.
    /// </summary>
    static int One(bool isDone) => isDone ? 1 : 0;

    /// <summary>
    /// Without Any an empty list would count as done, because All is true for no elements. The
    /// sequence is walked twice, so it must be one that can be enumerated again.
    /// </summary>
    static int All<T>(IEnumerable<T> needed, Func<T, bool> isDone) => One(needed.Any() && needed.All(isDone));

    /// <summary>
    /// Takes the key of a game constant, not the number itself. A constant of 0 or less gives 0, so
    /// an empty count can't reach it; with 16 needed, 15 gives 0 and 16 gives 1.
    /// </summary>
    static int Has(int count, [KeyOf("game_constant_int")] string needed) =>
        One(GameConstantIntUtility.GetValue1ByKey(needed) is > 0 and var most && count >= most);

    /// <summary>
    /// DefaultIfEmpty makes an empty party or list give 0, where Max alone would throw. LevelOf
    /// takes the lowest instead: of 30 and 42 this gives 42, that one 30.
    /// </summary>
    static int Best<T>(IEnumerable<T> all, Func<T, int> value) => all.Select(value).DefaultIfEmpty().Max();

    static int Level(int skill) => ExpUtility.GetExpLevel(1, skill, ExpTableType.LevelExp);

    /// <summary>One member's, or what all of the party have reached.</summary>
    static int LevelOf(int status) =>
        Party.FindAll(m => status == 0 || m.characterStatusId == status) is { Count: > 0 } members
            ? members.Min(m => m.Parameter.ConfirmedLevel())
            : 0;

    /// <summary>
    /// Counts jobs, not members: a job mastered by two of them adds 1, because Exists stops at the
    /// first. The member list is fetched once, before the loop over the jobs.
    /// </summary>
    static int CountMasteredJobs()
    {
        var (rules, members) = (ProviderManager.Instance.JobInfomationProvider, Game.GetOwnedCharactersClone(true));
        return MasterManager.GetList<Job>().Count(j => members.Exists(m => rules.IsJobMaster(m, j.Id)));
    }
}
