/*
 * Keeps a group of enemies acting as one body in two kinds of fight. Each init instruction hands
 * the battle a callback, and from then on the battle drives the code, not the script. Both
 * callbacks deal a masking condition anew when they see the change_chairs ability, then bring the
 * enemies to one common HP. The pack callback also has an ending, for when that HP is no longer
 * above zero. The enemy list is read afresh from the battle manager, so no state is kept here
 * between acts.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Systems;
using static Vorn.Interpreter.Instructions.BattleCalls;

namespace Vorn.Interpreter.Instructions;

/// <summary>Several monsters that are one: all lose strength together, and only one of them can be hurt. After some acts it is another one.</summary>
static class DecoyCalls
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["DecoyBossCallInit"] = Do(() => Accessor.SetActEventDelegate(ActEndDecoyBossCallBack)),
        ["DecoyPackCallInit"] = Do(() => Accessor.SetActEventDelegate(ActEndDecoyPackCallBack)),
    };

    static BattleEnemyData[] Enemies => BattlePlugManager.Instance.GetEnemyUnits();
    static int Lowest => Enemies.Length > 0 ? Enemies.Min(u => Of(u).CurrentHP) : 0;

    static void Equal(int hp)
    {
        foreach (var unit in Enemies)
            Of(unit).CurrentHP = hp;
    }

    static void ActEndDecoyBossCallBack()
    {
        if (BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.Ability?.Id == Rows.Ability.change_chairs)
            Shuffle(Rows.Condition.decoy);
        // If one of three falls from 900 to 640, all go on with 640. Healing one alone is undone
        // in the same way.
        Equal(Lowest);
    }

    static void ActEndDecoyPackCallBack()
    {
        if (Array.Exists(Enemies, u => u.BattleUnitDataInfo.LastUseAbility?.Id == Rows.Ability.change_chairs))
            Shuffle(Rows.Condition.second_decoy);
        if (Lowest > 0)
        {
            Equal(Lowest);
            return;
        }
        // Reached when at least one enemy is at 0 or when there are none. HP is not levelled on
        // this path, so the others keep theirs and count as standing below.
        Unmask(Rows.Condition.second_decoy);
        var standing = Array.FindAll(Enemies, u => Of(u).CurrentHP > 0);
        if (standing.Length > 0)
            Answer(standing[0], Rows.Ability.not_now);
        // The first one standing is in this list too, so it gets not_now and then all_leave.
        foreach (var unit in standing)
            Answer(unit, Rows.Ability.all_leave);
    }

    static void Answer(BattleEnemyData unit, int ability) =>
        (unit.BattleUnitDataInfo.ActSelectController as IActSelectEnemy)?.SetActAbilityCounter(ability);

    static Condition? Unmask(int conditionId)
    {
        var condition = MasterManager.GetData<Condition>(conditionId);
        if (condition != null)
            foreach (var unit in Enemies)
                Of(unit).CurrentConditionList.Remove(condition);
        return condition;
    }

    /// <summary>All but one hide behind the decoy.</summary>
    static void Shuffle(int conditionId)
    {
        // Unmask clears the condition from all before it is dealt again, so the last open one can
        // be masked now. With three enemies and open = 1, numbers 0 and 2 are masked.
        if (Unmask(conditionId) is not { } condition || Enemies.Length == 0)
            return;
        int open = CommonUtility.GetRand(Enemies.Length);
        for (int i = 0; i < Enemies.Length; i++)
            if (i != open)
                Of(Enemies[i]).CurrentConditionList.Add(condition);
    }
}
