/*
 * Chooses and starts the reaction of each target as the attack effect begins. Reaction goes
 * through the targets and asks GetReaction, which returns at the first case that fits: covered by
 * somebody, missed, something taking the blow, and last the ability's own reaction. On the way it
 * already moves protectors and plays shields, so asking is not free of effects. StartShowDamage
 * ends the poses later.
 */
using System.Fade;
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

// What those do who are hit.
partial class DoEffectActFunction
{
    protected void Reaction()
    {
        // Without an ability or any result nobody reacts, and the effect plays alone.
        if (BattleActData.Ability is not { } ability || GetICalcResult() is not { Count: > 0 } results)
            return;
        if (ActFunctionProvider.GetReactionState(ability.ReactionType) == ReactionDamageState.Swing)
            (Actor?.BattleUnitDataInfo.BattleSpriteEntity as BattleEnemyEntity)?.LeanIntoBlow();
        foreach (var unit in BattleActData.TargetUnitDatas)
        {
            // A target without a result gives null for result and is treated as hit. Null as the
            // answer leaves its pose and reaction type untouched.
            if (GetReaction(unit, results.GetValueOrDefault(unit), ability) is not { } state)
                continue;
            unit.SetReactionDamageType(state);
            if (unit.GetAnimStateController() is not { } figure)
                continue;
            if (state == ReactionDamageState.Golem && figure.isStop)
                figure.AnimBattleShield(true);
            figure.AnimDamage(true);
        }
    }

    /// <summary>Null for one who does not even notice.</summary>
    ReactionDamageState? GetReaction(BattleUnitData unit, ICalcResult? result, Ability ability)
    {
        if (BattleActData.ProtectedTarget is { } protectedUnit)
        {
            StepInFor(protectedUnit, unit);
            // The pattern fails for id 0, so only a golem that is there leads on to the shield and
            // ProtectAndGolem.
            if (GetGolemId() is not (not 0 and var guard))
                return ReactionDamageState.Protect;
            LoadDefendInstead(unit, guard);
            return ReactionDamageState.ProtectAndGolem;
        }
        // The order of these tests counts: MissAction can end it without any reaction, then come
        // Shiradori and the blink, and only what is left raises the shield.
        if (result?.GetHitType() == HitType.Miss)
        {
            if (MissAction(unit))
                return null;
            if (result.GetMissType() == CalcResult.MissType.Shiradori)
                return ReactionDamageState.Shiradori;
            if (BattleActData.isHitBlink)
                return ReactionDamageState.Non;
            LoadDefend(unit);
            return ReactionDamageState.Defend;
        }
        // All three are asked before one is chosen, and GetMagicSealSwordId clears its flag when
        // asked, even if the golem or a defender then goes first.
        var (golem, instead, sword) = (GetGolemId(), GetDefendInsteadId(unit), GetMagicSealSwordId(unit));
        if (golem != 0)
        {
            LoadDefendInstead(unit, golem);
            return ReactionDamageState.Golem;
        }
        if (instead != 0)
        {
            LoadDefendInstead(unit, instead);
            return ReactionDamageState.DefendInstead;
        }
        if (sword != 0)
        {
            Shield(unit)?.PlayMagicSealSword(sword);
            return ReactionDamageState.MagicSealSword;
        }
        // A reaction from the rules goes before defending, and defending before the reaction type
        // of the ability.
        var state = Rules.GetUniqueReactionDamage(BattleActData) switch
        {
            not ReactionDamageState.Non and var own => own,
            _ => result?.GetIsDefend() == true ? ReactionDamageState.Defend : ActFunctionProvider.GetReactionState(ability.ReactionType),
        };
        if (Rules.IsHideConditionEffectForReaction(state))
            AddHideConditionEffectUnit(unit);
        return state;
    }

    /// <summary>Whoever covers somebody runs to his place, and others who would have come stand around.</summary>
    void StepInFor(BattleUnitData protectedUnit, BattleUnitData protector)
    {
        // Without a figure there is no place to run to; the protector stays, but still gets the
        // Protect reaction.
        if (protectedUnit.BattleUnitDataInfo.BattleSpriteEntity is not { } figure)
            return;
        var place = figure.Node.Place;
        protector.GetAnimStateController()?.GetAnimator()?.SetProtectedPos(place);
        var others = BattleActData.ProtectUnitOthers ?? [];
        for (int i = 0; i < others.Length; i++)
        {
            // Others stand in pairs, each pair one step further out. For i = 0 and 1 the step is
            // 1, with Y times -1 and +1; for i = 2 and 3 it is 2, with Y times -2 and +2.
            int step = i / 2 + 1;
            others[i]
                .GetAnimStateController()
                ?.GetAnimator()
                ?.SetProtectedPos(
                    place
                        + new Vector3(
                            BattleConstants.ProtectOtherPositionX * step,
                            BattleConstants.ProtectOtherPositionY * (i % 2 == 0 ? -step : step),
                            0
                        )
                );
            // Reaction only walks through TargetUnitDatas, so the others get their pose here.
            others[i].SetReactionDamageType(ReactionDamageState.Protect);
            others[i].GetAnimStateController()?.AnimDamage(true);
        }
    }

    /// <summary>True for one who does not defend himself against what misses him.</summary>
    protected virtual bool MissAction(BattleUnitData unit)
    {
        if (unit.BattleUnitDataInfo.Parameter is { } parameter && ConditionUtility.IsGameOverByUnit(parameter))
            return true;
        // The list pattern looks at the last base function only, and an empty list does not match.
        if (
            FunctionGroup?.GetCalcResult(unit)?.GetIsDefend() == true
            || FunctionGroup?.baseFunctions is [.., { typeId: FunctionType.Physical }]
        )
            return false;
        // Against a physical ability he defends himself; any other kind that misses goes
        // unnoticed.
        return AbilityUtility.GetForAiType(BattleActData.Ability) != (int)ForAiType.Physical;
    }

    // Who or what takes the blow in somebody's place: the sign that is shown, 0 for nobody.
    static int GetGolemId() =>
        Battle.BattleFieldConditionController.battleFieldConditionFunction.GetValueOrDefault(FieldConditionType.Golem) is { } golem
        && golem.IsOffEffect()
            ? 73
            : 0;

    /// <summary>
    /// The first condition with a Defender other than 0 wins; without one the answer is 0.
    /// </summary>
    static int GetDefendInsteadId(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.BattleConditionFunction.Find(c => c.Defender != 0)?.Defender ?? 0;

    static int GetMagicSealSwordId(BattleUnitData unit)
    {
        if (
            unit.BattleUnitDataInfo.BattleConditionFunction.Find(c => c.ConditionType == ConditionType.MagicSealSword)
            is not MagicSealSwordConditionFunction { needEffectReaction: true } sword
        )
            return 0;
        // Cleared as it is read, so the sword shows itself once until the flag is set again.
        sword.needEffectReaction = false;
        return 131;
    }

    /// <summary>
    /// Null for figures that are not BattlePlayerEntity, so the Load methods below do nothing for
    /// enemies.
    /// </summary>
    static BattleShield? Shield(BattleUnitData unit) => (unit.BattleUnitDataInfo.BattleSpriteEntity as BattlePlayerEntity)?.battleShield;

    protected static void LoadDefend(BattleUnitData unit) => Shield(unit)?.Play();

    protected static void LoadDefendInstead(BattleUnitData unit, int id) => Shield(unit)?.PlayDefendChara(id);

    /// <summary>A lucky blow lights up the screen.</summary>
    protected static async void Flash()
    {
        // Nobody can await an async void method, so the act goes on meanwhile: 100 ms pause, the
        // colour, 100 ms more, then the fade back.
        const int pause = 100;
        var look = BattleExtraDesc.Current.critical_effect_info;
        var color = new Color(
            look.flash_color_red / 255,
            look.flash_color_green / 255,
            look.flash_color_blue / 255,
            look.flash_color_alpha / 255
        );
        await Wait.Millis(pause);
        FadeManager.Instance?.FadeOut(0, color);
        await Wait.Millis(pause);
        FadeManager.Instance?.FadeIn(look.flash_fade_in_time, color);
    }
}
