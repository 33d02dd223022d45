using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What a monster has announced and not yet done.</summary>
static class Warning
{
    /// <summary>Place of its announcement among all acts; -1 when it has acted since, but for answers to blows.</summary>
    public static int Of(BattleUnitData monster) => LastAct(monster) is >= 0 and var last && IsAnnouncement(AbilityOf(last)) ? last : -1;

    /// <summary>He has braced since a monster that still stands announced its stroke.</summary>
    public static bool IsAnsweredBy(BattleUnitData member)
    {
        foreach (var monster in BattlePlugManager.Instance.GetEnemyUnits())
            if (
                monster.BattleUnitDataInfo.Parameter is { CurrentHP: > 0 }
                && Of(monster) is >= 0 and var announced
                && HasBraced(member, announced)
            )
                return true;
        return false;
    }

    /// <summary>Everybody who can act has had his turn since it was announced: nobody gains anything by more of them.</summary>
    public static bool IsDue(BattleUnitData unit) =>
        unit is BattleEnemyData && Of(unit) is >= 0 and var announced && !IsNews(announced) && HasAnybodyAnswered(announced);

    /// <summary>It waits for somebody to attack it.</summary>
    public static bool IsLuring(BattleUnitData monster) => LastAct(monster) is >= 0 and var last && IsLure(AbilityOf(last));

    /// <summary>Some monsters can be seen getting ready, too.</summary>
    public static bool IsAnnouncement(Ability? ability) =>
        ability?.BattleFunctionGroupId is Rows.FunctionGroup.announce or Rows.FunctionGroup.gather_clouds or Rows.FunctionGroup.bend;

    static int LastAct(BattleUnitData monster) => ActBefore(BattleActLog.battleActLogDataList.Count, monster);

    static int ActBefore(int next, BattleUnitData monster)
    {
        var log = BattleActLog.battleActLogDataList;
        for (int i = next - 1; i >= 0; i--)
            if (log[i].BattleActData is var act && act.AttackUnitData == monster && act.CurrentActType != BattleActData.ActType.Interrupt)
                return i;
        return -1;
    }

    static Ability? AbilityOf(int act) => BattleActLog.battleActLogDataList[act].BattleActData.Ability;

    /// <summary>What should stay in sight: what was said of a stroke that is still to come, of a monster that has gone inside, or of one that waits for a blow. Empty for nothing.</summary>
    public static string Told()
    {
        foreach (var monster in BattlePlugManager.Instance.GetEnemyUnits())
        {
            bool isUp = monster.Told != "" && monster.BattleUnitDataInfo.Parameter is { CurrentHP: > 0 };
            if (!isUp || LastAct(monster) is not (>= 0 and var last) || AbilityOf(last)?.Id != monster.ToldWith)
                continue;
            bool isInside = monster.BlinkCopiedCount > 0 && AbilityOf(last)?.Id == Rows.Ability.shorten;
            if (isInside || IsLure(AbilityOf(last)) || Of(monster) >= 0 && !IsNameSaid(monster, last))
                return monster.Told;
        }
        return "";
    }

    /// <summary>It has just tried to cross somebody out, and nobody is: what it would say of that is not true.</summary>
    public static bool HasCrossedNobody(BattleUnitData monster) => IsNameSaid(monster, BattleActLog.battleActLogDataList.Count);

    /// <summary>It waits for whoever it has crossed out, but everybody has his name again.</summary>
    static bool IsNameSaid(BattleUnitData monster, int announced) =>
        ActBefore(announced, monster) is >= 0 and var before
        && AbilityOf(before)?.Id == Rows.Ability.cross_name
        && !Array.Exists(BattlePlugManager.Instance.GetPlayerUnits(), static m => m.HasCondition(ConditionType.Curse));

    /// <summary>It has done nothing since it began to wait for a blow, and the striker had seen that when he decided: his last act was no accident.</summary>
    public static bool IsDefied(BattleUnitData monster, BattleUnitData striker) =>
        IsLuring(monster) && LastAct(monster) is var last && LastAct(striker) is >= 0 and var blow && IsAfter(blow, last);

    static bool IsLure(Ability? ability) => ability?.BattleFunctionGroupId == Rows.FunctionGroup.lie_in_wait;

    /// <summary>What was decided before does not count.</summary>
    static bool IsAfter(int act, int announced) =>
        act > announced && BattleActLog.battleActLogDataList[act].BattleActData.DecidedAfter > announced;

    /// <summary>So many acts after an announcement nobody can hold its stroke up any longer by letting others go first.</summary>
    const int enough = 12;

    /// <summary>Somebody could still brace and has had no turn to do so.</summary>
    public static bool IsNews(int announced)
    {
        var battle = BattlePlugManager.Instance;
        if (BattleActLog.battleActLogDataList.Count > announced + enough)
            return false;
        foreach (var member in battle.GetPlayerUnits())
            if (
                member.IsActable()
                && member.BattleUnitDataInfo.Parameter is { } parameter
                && !ConditionUtility.IsGameOverByUnit(parameter)
                && !HasAnswered(member, announced)
            )
                return true;
        return false;
    }

    static bool HasAnybodyAnswered(int since)
    {
        foreach (var member in BattlePlugManager.Instance.GetPlayerUnits())
            if (HasAnswered(member, since))
                return true;
        return false;
    }

    /// <summary>Whoever braces while it is still being announced needs no other turn for it.</summary>
    static bool HasAnswered(BattleUnitData member, int since)
    {
        var log = BattleActLog.battleActLogDataList;
        for (int i = since + 1; i < log.Count; i++)
            if (log[i].BattleActData.AttackUnitData == member && (IsAfter(i, since) || IsBrace(i)))
                return true;
        return false;
    }

    static bool HasBraced(BattleUnitData member, int since)
    {
        var log = BattleActLog.battleActLogDataList;
        for (int i = since + 1; i < log.Count; i++)
            if (log[i].BattleActData.AttackUnitData == member && IsBrace(i))
                return true;
        return false;
    }

    static bool IsBrace(int act) => BattleActLog.battleActLogDataList[act].BattleActData.Ability?.TypeId == (int)AbilityType.Defend;
}
