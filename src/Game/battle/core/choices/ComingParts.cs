/*
 * Lends extra members to the battle's progress, act, provider, condition, end and asset classes,
 * so that callers such as ActUtility use them as if they were declared there. None of them keeps
 * state. They either give a fixed answer, do nothing, read what BattleActExection holds at that
 * moment, or, like CreateFightActData, build a new act from master data.
 */
using Vorn.Data.Master;
namespace Vorn.Battle;

/// What those who decide need of parts that are still being built. A member of the same name in the class itself takes precedence at once.
static class ComingForChoices
{
    extension(BattleProgress progress)
    {
        public void PrePlayerOrder(BattlePlayerData player) { }
        // Every member is in turn here, so ActUtility.IsUiCommand depends on the battle UI being
        // available and no target being selected yet.
        public bool IsOrder(BattlePlayerData player) => true;
    }

    extension(BattleProgressATB progress)
    {
        public bool IsMaxATBgage(BattleUnitData unit) => true;
        public float GetAtbGaugeByUnitData(BattleUnitData unit) => 0;
        public bool IsNotUpdateATBGageUnit(BattleUnitData unit) => false;
    }

    extension(BattleActExection acts)
    {
        // It can only be assigned, and the list given to it is dropped.
        public List<BattleActData> chainActDataStack { set { } }
        public void SetReserveBattleActData(BattleActData act) { }
        // Gives 0 both when nothing is being staged and when the staged act has no ability, as
        // with an item.
        public int GetStagingAbilityId() => acts.inStagingBattleActData?.Ability?.Id ?? 0;
        // Taking the last interrupt off its stack is not enough to end this state: an act still
        // being staged keeps it true.
        public bool IsStackActInterrupt() => acts.battleActDataStackInterrupt.Count > 0 || acts.inStagingBattleActData != null;
        public bool IsEmptyActStack() => !acts.IsStackActInterrupt();
    }

    extension(BattleProvider)
    {
        /// <summary>The plain blow.</summary>
        public static BattleActData CreateFightActData(BattleUnitData? unit, BattleUnitData target, BattleActData.ActType actType)
        {
            // The number serves twice: as the row of the command, and as the ability's id when
            // that command is not found. Without the ability the act is still built, with an empty
            // list of abilities.
            const int fight = 1;
            var command = MasterManager.GetData<Command>(fight);
            // The striker's side picks the target type: a player aims at a single enemy, anyone
            // else, null included, at a single member.
            return new(unit, [target], command, MasterManager.GetData<Ability>(command?.AbilityId ?? fight) is { } ability ? [ability] : [], actType,
                unit is BattlePlayerData ? BattleActData.TargetType.SingleEnemy : BattleActData.TargetType.SingleMember, BattleActData.ArmType.Non, BattleActData.ActAbilityType.Non);
        }
    }

    /// <summary>
    /// ActUtility.AskPlayer compares this with BackAttack and so passes false.
    /// </summary>
    extension(BattlePopPlug plug) { public BattlePopPlug.PreeMptiveState fixedPreeMptiveState => BattlePopPlug.PreeMptiveState.Normal; }

    extension(BattleConditionFunction condition) { public bool IsTargetedUnit(BattleUnitData unit) => false; }

    extension(BattleEndJugment end)
    {
        // True for None alone; asking for any other result gives false.
        public bool IsTargetResultType(BattleEndJugment.ResultType type) => type == BattleEndJugment.ResultType.None;
        public void SetEnabled(bool isEnabled) { }
        public void Force() { }
        public void ForceOnSave() { }
    }

    extension(InstantiateManager manager)
    {
        public Engine.TextAsset? GetScript() => null;
        public Engine.TextAsset? GetEnemyAIScript(int monsterId) => null;
    }
}


