/*
 * Takes a unit out of the fight when it falls and brings it back when the condition is removed.
 * Start empties HP, forbids acting, reports a monster for experience and loot, and lays the figure
 * down. A member whom certain abilities have made invisible is shown again, at once or, if the
 * corpse is still being moved, in a later ActEndUpdate. Remove undoes the block and the pose and
 * sees to it that the risen one has HP.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Down, until somebody helps him up.</summary>
public sealed partial class UnableFightConditionFunction : BattleConditionFunction
{
    static readonly Prop tintColor = "_TintColor";

    /// <summary>Abilities after which members are not to be seen; fallen ones are.</summary>
    static readonly int[] fading = [Rows.Ability.cast_off, Rows.Ability.fading_act, Rows.Ability.fading_act_of_a_monster];

    /// <summary>Monsters that vanish without a sound of their own, and by which abilities.</summary>
    static readonly (int Monster, int Ability)[] silent =
    [
        (Rows.Monster.special_monster, Rows.Ability.silent_act),
        (Rows.Monster.silent_monster, Rows.Ability.silent_blow),
        (Rows.Monster.silent_monster, Rows.Ability.silent_gesture),
        (Rows.Monster.rival_form, Rows.Ability.silent_blow),
        (Rows.Monster.rival_form, Rows.Ability.silent_gesture),
    ];

    /// <summary>
    /// Set while an invisible member's corpse is still moving; ActEndUpdate clears it once he can
    /// be shown.
    /// </summary>
    bool isWaitMoveForDejong;
    bool MovesCorps => Animation?.GetAnimator()?.GetState() is SpriteEntityState.MoveCorpsFront or SpriteEntityState.MoveCorpsBack;

    protected override void Start()
    {
        // Needed because the condition may come without damage.
        Parameter.CurrentHP = 0;
        BattleUnitData.SetActNotPossible(true);
        BattleUnitData.BattleUnitDataInfo.BattleTempParameter.Clear();
        if (BattleUnitData is BattleEnemyData { MonsterMaster: { } monster } enemy)
        {
            Battle.BattleAddExpPlug.SetExpditionMonsters(monster, enemy.stealGil, enemy.lostGil);
            Battle.BattleItemDropPlug.SetLotMonster(monster);
        }
        Animation?.ResetIsStop();
        // Under this flag a single monster is not laid down; FallTogether does it for all of them.
        if (Battle.IsMatchBattleFlagTypes(BattleFlagType.AllEnemyAssetRemove) && BattleUnitData is BattleEnemyData)
            FallTogether();
        else
        {
            PlayDisappearSound();
            Animation?.SetIsDown(true);
        }
        if (BattleUnitData is not BattlePlayerData || Figure is not { characterSR: var figure })
            return;
        // The act that brought him down: none without a TargetedUnit, the staged one if that is a
        // monster, otherwise the act kept for that unit.
        var cause = TargetedUnit switch
        {
            null => null,
            BattleEnemyData => StagedAct,
            _ => Battle.BattleActExection.GetActData(TargetedUnit),
        };
        // Both must hold: one of the listed abilities, and a figure that really is invisible. An
        // Id of 0 stands for no ability.
        if (!fading.Contains(cause?.Ability?.Id ?? 0) || !BattleUtility.IsShaderAlphaZero(figure))
            return;
        isWaitMoveForDejong = MovesCorps;
        // No corpse move to wait for, so he is shown right now.
        if (!isWaitMoveForDejong)
            figure.SetColor(tintColor, Color.White);
    }

    /// <summary>Some monsters stay up until the last of them falls.</summary>
    void FallTogether()
    {
        PlaySound(GameConstantIntUtility.GetValue1ByKey(BattleConstants.SOUND_WHEN_DISAPPEAR_1));
        var all = Battle.GetEnemyUnits();
        // This unit is among those asked. Of three monsters the first two only sound as they fall,
        // and the third lays all three down.
        if (Array.TrueForAll(all, u => BattleUtility.CheckHaveConditions(u, ConditionType.UnableFight)))
            foreach (var unit in all)
                unit.GetAnimStateController()?.SetIsDown(true);
    }

    void PlayDisappearSound()
    {
        // Monster and ability have to match as a pair; the same monster falling to something else
        // is heard.
        if (BattleUnitData.GetMonster() is { } monster && !silent.Contains((monster.Id, StagedAct?.Ability?.Id ?? 0)))
            PlaySound(BattleUtility.GetDisappearSeId(monster.DisappearTypeId));
    }

    void PlaySound(int id)
    {
        // The sound comes from the place of the figure, so without a figure there is none.
        if (Figure is { } figure)
            BattleUtility.PlaySe(id, BattleUtility.GetSePosition(figure.Node.WorldPlace));
    }

    public override void ActEndUpdate()
    {
        // Still moving: a later call looks again.
        if (!isWaitMoveForDejong || MovesCorps)
            return;
        isWaitMoveForDejong = false;
        Figure?.characterSR.SetColor(tintColor, Color.White);
    }

    /// <summary>With a last spark, but for those who need none.</summary>
    public override void Remove()
    {
        BattleUnitData.SetActNotPossible(false);
        Animation?.SetIsDown(false);
        // Whoever is still of stone gets the dying pose.
        if (BattleUnitData.HasCondition(ConditionType.Mineralization))
            Pose(SpriteEntityState.Dying);
        if (BattleUnitData is BattleEnemyData enemy)
        {
            Integrator.Instance?.BattleAICoreEntry(enemy.UniqueId);
            Figure?.characterSR.MeshRenderer.Enabled = true;
            Figure?.characterSR.SetColor(tintColor, Color.White);
            Pose(SpriteEntityState.Revive);
        }
        else
        {
            BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
            // Only an invisible member is coloured; a visible one keeps his tint.
            if (Figure is { characterSR: var figure } && BattleUtility.IsShaderAlphaZero(figure))
                figure.SetColor(tintColor, Color.White);
            (Figure as BattlePlayerEntity)?.UseShadow();
        }
        // A revival that brought HP of its own is left as it is. Otherwise he gets 1, except for a
        // zombie, which fights on with 0.
        if (Parameter.CurrentHP == 0 && !BattleUnitData.HasCondition(ConditionType.Zombie))
            Parameter.CurrentHP = 1;
        BattleUnitData.SetIsWithdrawaled(false);
    }
}
