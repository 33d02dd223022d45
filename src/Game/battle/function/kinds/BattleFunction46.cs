/*
 * Draws one ability from a group and queues it as the act that comes next. HitCalc calls
 * SetRandomAbility, which takes an ability from Draw, swaps one the actor can't use, builds the
 * new act through CreateAbility and hands it to BattleActExection. Value1 names the group, Value2
 * the substitute and Value3 how targets are found. BattleTerrainFunction follows the same path,
 * but takes the group from the background and builds the act in its own way.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Does nothing itself: one ability of a group is drawn, and comes next.</summary>
public class BattleFunction46 : BattleBasicFunction
{
    const int danceAbilityRandomGroupId = 39,
        replaceDanceGroupId = 57;
    /// <summary>
    /// ByLevel searches terrainPercent from the front, so its bounds must stay in rising order.
    /// </summary>
    static readonly int[] dancerEquipContentId = [Rows.Content.paper_flower, Rows.Content.sail_dress, Rows.Content.ankle_bells],
        terrainPercent = [10, 20, 50, 99];
    static readonly MasterIndex<AbilityRandomGroup, int> groups = new(r => r.GroupId);

    public override void FixedTarget() { }

    public override void HitCalc()
    {
        base.HitCalc();
        SetRandomAbility();
    }

    public override void UpdateParameter() { }

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery) { }

    void SetRandomAbility()
    {
        if (Draw() is not { } ability)
            return;
        // An act that comes from an item skips this test. If Value2 names no ability, the drawn
        // one goes ahead.
        if (
            battleActData.Item is null
            && Actor is { } actor
            && !BattleProviderManager.GetSerialBattleUtility().IsUsableAbility(actor, ability)
        )
            ability = MasterManager.GetData<Ability>(Value2) ?? ability;
        // The link back to this act lets BattleImpersonationFunction repeat the draw instead of
        // its result.
        var next = CreateAbility(ability);
        (next.isRandomAct, next.baseActData) = (true, battleActData);
        next.isCallSummon = battleActData.isCallSummon;
        // BattleImpersonationFunction looks for the beginning of a chain by isChainAct and
        // ContinuousFight, so the drawn act has to carry them on.
        next.isCounter = battleActData.isCounter;
        next.isChainAct = battleActData.isChainAct;
        next.ContinuousFight = battleActData.ContinuousFight;
        Battle.BattleActExection.SetInterruptFirstBattleActData(next);
    }

    /// <summary>Some rows are for those who suffer from something.</summary>
    Ability? Draw()
    {
        // One of the three dancer items among the actor's equipment is enough to exchange the
        // dance group for the other.
        var rows = groups[
            Value1 == danceAbilityRandomGroupId
            && Actor?.GetOwnedCharacterData()?.EquipmentData.Values.Any(i => dancerEquipContentId.Contains(i.ContentId)) == true
                ? replaceDanceGroupId
                : Value1
        ];
        var suffers = Actor?.BattleUnitDataInfo.Parameter?.ConfirmedConditionList() ?? [];
        // The first row whose condition group holds something the actor suffers from decides. If
        // there is none the value is 0, and only rows with group 0 remain.
        int conditionGroup = rows.Select(r => r.ConditionGroupId)
            .FirstOrDefault(g => suffers.Exists(c => GroupMasterUtility.GetConditions(g).Contains(c.Id)));
        var candidates = Array.FindAll(rows, r => r.ConditionGroupId == conditionGroup);
        if (candidates.Length == 0)
            return null;
        // For survey the position in the group counts, not the rate; Min keeps ByLevel's 0 to 3
        // inside a shorter group.
        return MasterManager.GetData<Ability>(
            candidates[
                battleActData.Command?.Id == Rows.Command.survey
                    ? Math.Min(ByLevel(), candidates.Length - 1)
                    : CommonUtility.GetRandWeight(Array.ConvertAll(candidates, c => c.InvocationRate))
            ].AbilityId
        );
    }

    /// <summary>The ground gives its best to the experienced.</summary>
    int ByLevel()
    {
        int draw = CommonUtility.GetRandPlus(Actor?.BattleUnitDataInfo.Parameter?.ConfirmedLevel() ?? 0);
        // A draw of 15 passes 10 and stops at 20, giving 1; a draw of 60 gives 3, and so does one
        // above 99.
        int at = Array.FindIndex(terrainPercent, p => p >= draw);
        return at < 0 ? terrainPercent.Length - 1 : at;
    }

    protected virtual BattleActData CreateAbility(Ability ability)
    {
        // With Value3 at 1 the targets are chosen to suit the drawn ability; otherwise this act's
        // own are kept.
        var targets = Value3 == 1 && Actor is { } actor ? ActUtility.GetDefaultTarget(ability, actor, Targets, false, false) : Targets;
        var next = new BattleActData(
            Actor,
            targets,
            null,
            [ability],
            battleActData.itemList,
            BattleActData.ActType.NotDelete,
            GetNextTargetType(targets, ability),
            BattleActData.UseType.Ability
        )
        {
            isChangeAbilityByWeapon = battleActData.isChangeAbilityByWeapon,
        };
        // An imitation returns to this first choice when a weapon has changed the ability.
        next.SetFirstSelectedTargetUnitDatas(battleActData.FirstSelectedTargetUnitDatas);
        return next;
    }

    protected static BattleActData.TargetType GetNextTargetType(BattleUnitData[] targets, Ability ability)
    {
        bool isSingle =
            (AbilityRangeType)ability.RengeId
            is AbilityRangeType.SingleMember
                or AbilityRangeType.SingleEnemy
                or AbilityRangeType.Self
                or AbilityRangeType.OneSideSingle
                or AbilityRangeType.RandomEnemy;
        // The side comes from the units, the reach from the ability. An empty array passes this
        // first test; a mix of both sides ends as Non.
        if (Array.TrueForAll(targets, t => t is BattlePlayerData))
            return isSingle ? BattleActData.TargetType.SingleMember : BattleActData.TargetType.AllMember;
        if (Array.TrueForAll(targets, t => t is BattleEnemyData))
            return isSingle ? BattleActData.TargetType.SingleEnemy : BattleActData.TargetType.AllEnemy;
        return BattleActData.TargetType.Non;
    }
}

/// <summary>What the ground gives on which the battle takes place.</summary>
public sealed class BattleTerrainFunction : BattleFunction46
{
    public override void HitCalc()
    {
        // Has to be set before base.HitCalc, where Draw reads it; no background row gives group 0.
        Value1 = MasterManager.GetData<BattleBackgroundAsset>(Battle.InstantiateManager?.battleBackGroundAssetId ?? 0)?.AbilityRandomGroupId
            ?? 0;
        base.HitCalc();
    }

    protected override BattleActData CreateAbility(Ability ability)
    {
        // Targets are chosen anew whatever Value3 says.
        var targets = Actor is { } actor ? ActUtility.GetDefaultTarget(ability, actor, Targets, true, true) : Targets;
        return new(Actor, targets, null, [ability], BattleActData.ActType.NotDelete, GetNextTargetType(targets, ability));
    }
}
