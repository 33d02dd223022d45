/*
 * Lets two members ready themselves for a shared skill and keeps them ready until it is over.
 * PairConditionFunction finds the partner and, when its bearer prepares, gives both the condition
 * PairSkill. PairSkillConditionFunction then fills the gauge, blocks whoever got it second, and
 * goes when neither of the two is busy.
 */
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

/// <summary>One of two who can do something together.</summary>
public sealed partial class PairConditionFunction : BattleConditionFunction
{
    /// <summary>
    /// The partner is looked for once, at the first Update; one who is lost later doesn't drop the
    /// row.
    /// </summary>
    bool isCheckPair;

    /// <summary>The other one; null for who is alone.</summary>
    public static BattlePlayerData? PartnerOf(BattleUnitData unit) =>
        Array.Find(Battle.GetPlayerUnits(), u =>
            unit is BattlePlayerData && u.ownedCharacterData?.Id != unit.GetOwnedCharacterData()?.Id && u.HasCondition(ConditionType.Pair)
        );

    protected override void Update()
    {
        if (!isCheckPair && PartnerOf(BattleUnitData) is null)
            DropRow();
        isCheckPair = true;
    }

    /// <summary>When one prepares their art, the other one does so, too, unless he is busy.</summary>
    public override void ActDecisionUpdate(BattleUnitData attack, AbilityType abilityType)
    {
        if (abilityType != AbilityType.PairSkillPrepare || attack != BattleUnitData || BattleUnitData is not BattlePlayerData)
            return;
        // The bearer must come before the partner, because PairSkill's Start takes for the
        // attacker the one whose partner doesn't have it yet.
        Prepare(BattleUnitData);
        if (
            PartnerOf(BattleUnitData) is { } partner
            && !partner.HasCondition(ConditionType.PairSkill)
            && !Battle.BattleActExection.IsStackActNormal(partner)
        )
            Prepare(partner);
    }

    static void Prepare(BattleUnitData unit)
    {
        unit.SetAttackAnimByType(AbilityType.PairSkillPrepare);
        Battle.BattleConditionController.InterruptAddCondition(unit, ConditionType.PairSkill);
    }
}

/// <summary>Ready for the art of two. The first one acts, the second waits for him.</summary>
public sealed partial class PairSkillConditionFunction : BattleConditionFunction
{
    const int full = 100;
    readonly List<BattleUnitData> pairUnitList = [];
    bool isAttackerUnit = true;

    protected override void Start()
    {
        BattleUnitData.SetIdleAnimState(IdleAnimState.Ready);
        BattleProgressATB?.ChangeATBGaugeByUnitData(BattleUnitData, full);
        // For anyone but a member the list stays empty, since PartnerOf finds nobody either, and
        // the first Update drops the row.
        if (BattleUnitData is BattlePlayerData)
            pairUnitList.Add(BattleUnitData);
        if (PairConditionFunction.PartnerOf(BattleUnitData) is { } partner)
        {
            pairUnitList.Add(partner);
            // The first to get the condition finds his partner without it and may act; the second
            // finds it there and is blocked. Who has no partner counts as the attacker.
            isAttackerUnit = !partner.HasCondition(ConditionType.PairSkill);
        }
        if (!isAttackerUnit)
            BattleUnitData.SetActNotPossible(true);
    }

    protected override void Update()
    {
        // One of the two who moves, has an act stacked or is chanting keeps the row for both.
        foreach (var unit in pairUnitList)
            if (
                unit.GetAnimStateController()?.IsIdle() == false
                || Battle.BattleActExection.IsStackActNormal(unit)
                || BattleProgressATB?.IsChantTimeActDataByUnit(unit) == true
            )
                return;
        DropRow();
    }

    public override void Remove()
    {
        Animation?.SetAttackAnimState(AttackState.Other);
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
        EmptyGauge();
        // Lifts only the block that Start has set.
        if (!isAttackerUnit)
            BattleUnitData.SetActNotPossible(false);
    }
}
