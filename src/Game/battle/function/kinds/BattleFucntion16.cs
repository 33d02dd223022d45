/*
 * Decides whether one side gets away and sees its units off. HitCalc settles a single verdict
 * through Succeeds, and the later steps read it back with IsAll. ViewEntity shows the misses or
 * starts the departure, IsFunctionEnd holds the function open until messages, figures and numbers
 * are done, and EffectAfterProcess switches off faded figures. Subclasses can replace IsLetGo and
 * ExecuteEscape.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>The party leaves, or monsters do.</summary>
public class BattleFucntion16 : BattleBaseFunction, IViewEntityFunction
{
    protected const int sure = 2;
    const int usualRate = 50;
    const float messageTime = 1.5f;

    /// <summary>Abilities that leave with the same sound as the command.</summary>
    static readonly int[] soundAbilities = [Rows.Ability.sorry, Rows.Ability.wheel_smoke];

    protected readonly LiveList<ViewDamageEntity> viewDamageEntities = new();

    /// <summary>The player chose to flee.</summary>
    protected bool isButtonEscape;
    /// <summary>
    /// Grows by Clock.Delta on each waiting call of IsFunctionEnd until it reaches messageTime.
    /// </summary>
    float windowTime;

    static bool HasLevelRule => BattleProviderManager.GetSerialBattleUtility().IsEscapeByLevel;

    public override void FixedTarget() => TargetFunction.CommonExtractTarget(battleActData);

    public override void HitCalc()
    {
        // Set before anything else, since Succeeds, ViewEntity and ExecuteEscape all read it.
        isButtonEscape = battleActData.Ability?.TypeId == (int)AbilityType.Escape;
        if (isButtonEscape && Actor is BattlePlayerData)
            BattleMessage.Hide();
        Fix(Succeeds() ? HitType.Hit : HitType.Miss);
    }

    bool Succeeds()
    {
        // For other actors sure is tested first, so it beats both the battle's ban and the draw.
        if (Actor is not BattlePlayerData)
            return Value1 == sure
                || Battle.escapeType
                    is not (
                        MonsterPartyNotEscapeType.All
                        or MonsterPartyNotEscapeType.AllRedrawing
                        or MonsterPartyNotEscapeType.Enemy
                        or MonsterPartyNotEscapeType.EnemyRedrawing
                    )
                    && IsEscape();
        // For players the ban comes before sure, so even a sure escape fails here.
        if (
            Battle.escapeType is MonsterPartyNotEscapeType.All or MonsterPartyNotEscapeType.AllRedrawing or MonsterPartyNotEscapeType.Player
        )
        {
            if (isButtonEscape)
                BattleMessage.ShowKey("BATTLE_RESULT_ESCAPE_FAILURE");
            return false;
        }
        return Value1 == sure || IsLetGo();
    }

    /// <summary>
    /// The battle flag spares players the draw; other actors do not pass through here.
    /// </summary>
    protected virtual bool IsLetGo() => Battle.IsMatchBattleFlagTypes(BattleFlagType.CertaintyEscape) || IsEscape();

    protected bool IsEscape()
    {
        if (!HasLevelRule)
        {
            // Uses the row of this monster party, else the first row, else usualRate.
            var rates = BattleExtraDesc.Current.getaway_probability_list;
            int party = Battle.InstantiateManager?.GetMonsterParty()?.Id ?? 0;
            return GetIsEscape((Array.Find(rates, r => r.monster_party_id == party) ?? rates.FirstOrDefault())?.escape_rate ?? usualRate);
        }
        BattleUnitData[] members = Battle.GetPlayerUnits(),
            enemies = Battle.GetEnemyUnits();
        // The side of the first target is the one that flees, whoever acts.
        var (own, others) = FirstTarget is BattlePlayerData ? (members, enemies) : (enemies, members);
        // Average levels are compared and a tie counts as high: levels 10 and 13 give 11.5, which
        // beats a lone 11.
        return GetIsEscape(
            GameConstantIntUtility.GetValue1ByKey(Level(own) >= Level(others) ? "HIGH_GETAWAY_PROBABILISTIC" : "GETAWAY_PROBABILITY_IS_LOW")
        );
        // Average throws on an empty sequence, so an empty side counts as level 0.
        static float Level(BattleUnitData[] side) =>
            side.Length == 0 ? 0 : (float)side.Average(u => u.BattleUnitDataInfo.Parameter!.ConfirmedLevel());
    }

    /// <summary>So often in a hundred, and more often for the fearful.</summary>
    bool GetIsEscape(int randValue)
    {
        // With rate 50, fear 20 and a cap of 60, the chance is 70 cut to 60: a draw of 60 flees,
        // 61 does not. A cap of 0 means no cap.
        int draw = CommonUtility.GetRandPlus(100),
            rate = randValue + (battleActData.GetAttackParameter()?.ConfirmedFear() ?? 0),
            most = GameConstantIntUtility.GetValue1ByKey("MAX_GETAWAY_PROBABILITY_RATE");
        return draw <= (most != 0 ? Math.Min(rate, most) : rate);
    }

    public override void UpdateParameter() { }

    /// <summary>
    /// With no results at all this is true for whichever hit type is asked.
    /// </summary>
    bool IsAll(HitType hitType)
    {
        foreach (var result in ICalcResultDic.Values)
            if (result.GetHitType() != hitType)
                return false;
        return true;
    }

    public void ViewEntity()
    {
        foreach (var target in Targets)
        {
            if (!IsMiss(target))
                break;
            // When the player chose to flee, only enemy targets get a miss number.
            if ((!isButtonEscape || target is BattleEnemyData) && BattleUtility.CreateDamageView(target, 0, false, true) is { } number)
                viewDamageEntities.Add(number);
        }
        if (IsAll(HitType.Hit))
            ExecuteEscape();
    }

    protected virtual void ExecuteEscape()
    {
        if (isButtonEscape || soundAbilities.Contains(battleActData.Ability?.Id ?? 0))
            PlayEscape();
        // One player among the targets takes the whole party along; otherwise just the targets
        // leave.
        foreach (var unit in Array.Exists(Targets, t => t is BattlePlayerData) ? Battle.GetPlayerUnits() : Targets)
            Leave(unit);
    }

    protected static void PlayEscape() =>
        AudioManager.Instance?.PlaySe(GameConstantIntUtility.GetValue1ByKey("SE_GETAWAY_SUCCESSFUL"), 0, 0, 0);

    protected static void Leave(BattleUnitData unit) => Battle.BattleConditionController.InterruptAddCondition(unit, ConditionType.Escape);

    public bool IsFunctionEnd()
    {
        // If the monster party forbids escape, a failure stays open for messageTime so the message
        // can be read, then hides it. After a success it waits for each target's animation to be
        // idle; a target without a controller holds nothing up.
        if (Battle.InstantiateManager?.GetMonsterParty()?.NotEscape is not (null or 0) && IsAll(HitType.Miss))
        {
            windowTime += Clock.Delta;
            if (windowTime < messageTime)
                return false;
            BattleMessage.Hide();
        }
        else if (IsAll(HitType.Hit))
            foreach (var target in Targets)
                if (target.GetAnimStateController()?.IsIdle() == false)
                    return false;
        foreach (var number in viewDamageEntities)
            if (number != null)
                return false;
        return true;
    }

    /// <summary>Who has faded away is gone.</summary>
    public override void EffectAfterProcess()
    {
        if (!IsAll(HitType.Hit))
            return;
        // Figures that are still visible stay active.
        foreach (var target in Targets)
            if (target.BattleUnitDataInfo.BattleSpriteEntity is { } figure && BattleUtility.IsShaderAlphaZero(figure))
                figure.Node.Active = false;
    }
}
