/*
 * Shows the outcome of an act as a message, numbers over units and a hit counter, and tells when
 * that display is over. ViewEntity fills viewDamageEntities; IsFunctionEnd is then polled until
 * the message has had its time and the numbers are gone. The two also meet in hitMessageTime,
 * which a shown message sets back to 0.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle.Function;

// The numbers over everybody's heads.
partial class BattleBasicFunction
{
    const float messageTime = 2,
        shortMessageTime = 0.15f;

    protected readonly LiveList<ViewDamageEntity> viewDamageEntities = new();

    /// <summary>Since something was told of the hit.</summary>
    float hitMessageTime = messageTime;
    partial HitCountEntity? hitCountEntity { get; set; }

    protected bool IsViewed
    {
        get
        {
            foreach (var number in viewDamageEntities)
                if (number != null)
                    return true;
            return false;
        }
    }

    public virtual void ViewEntity()
    {
        CreateHitMessage();
        var units = Battle.GetUnits();
        foreach (var unit in units)
            CreateViewEntity(unit, false);
        foreach (var unit in units)
            CreateAttackViewEntity(unit);
        Battle.BattleFieldConditionController.ViewCalcResult();
    }

    /// <summary>
    /// At most one message is chosen: a struck image comes first, then a dreaded monster not yet
    /// told of, then the ordinary one. Resetting hitMessageTime makes IsFunctionEnd wait; if it is
    /// still at its initial 2, only the numbers are waited for.
    /// </summary>
    void CreateHitMessage()
    {
        if (battleActData.isHitBlink && FirstTarget is BattleEnemyData { BlinkCopiedCount: > 0 and var images })
        {
            // A BlinkCopiedCount of 3 gives the normal text and 1 the last one; 0 doesn't match
            // the pattern and falls through to the next case.
            BattleMessage.ShowKey(images > 1 ? UiMessageConstants.BATTLE_KNOCK : UiMessageConstants.BATTLE_KNOCK_LAST);
            hitMessageTime = 0;
            return;
        }
        if (battleActData.isDreaded && FirstTarget is BattleEnemyData { IsWeaknessTold: false } monster)
        {
            // Marks all enemies with the same master, so the message comes once for a kind of
            // monster, not for each of them.
            foreach (var other in Battle.GetEnemyUnits())
                other.IsWeaknessTold |= other.MonsterMaster == monster.MonsterMaster;
            BattleMessage.ShowKey(UiMessageConstants.BATTLE_DREADED);
            hitMessageTime = 0;
            return;
        }
        foreach (var result in ICalcResultDic.Values)
            if (result.GetHitType() is HitType.Hit or HitType.Zero or HitType.MPHit)
            {
                if (ActFunctionProvider.HitViewMessage(battleActData.Ability, Actor))
                    hitMessageTime = 0;
                // The first result that hit settles it; further targets aren't asked, whether or
                // not a message was shown.
                return;
            }
    }

    public virtual void CreateViewEntity(BattleUnitData unit, bool isRecovery)
    {
        if (!ICalcResultDic.TryGetValue(unit, out var result))
            return;
        bool isWhole = Battle.BattleActExection.inStagingBattleActData?.Ability?.Id == Rows.Ability.great_count && result.IsValueOverFlow();
        CreateDamageView(unit, result.GetValue(isWhole), result.GetHitType(), isRecovery, result.GetMissType());
    }

    void CreateAttackViewEntity(BattleUnitData unit)
    {
        if (ICalcAttackDic.TryGetValue(unit, out var result))
            CreateDamageView(unit, result.GetValue(false), result.GetHitType(), false, result.GetMissType());
    }

    protected void CreateDamageView(BattleUnitData unit, int value, HitType hitType, bool isRecovery, CalcResult.MissType missType)
    {
        // && binds before ||: a 0 is hidden only for Non and Hit, so HitType.Zero still gets
        // through, while NonView hides any value.
        if (value == 0 && hitType is HitType.Non or HitType.Hit || missType == CalcResult.MissType.NonView)
            return;
        if (hitType == HitType.RecoveryCondition && (value < 1 || !BattleProviderManager.GetSerialBattleUtility().IsCureShown))
            return;
        bool restores = isRecovery || hitType is HitType.Recovery or HitType.MPRecovery or HitType.RecoveryCondition;
        // The third argument is true when exactly one of the two holds: 50 as healing or -50 as
        // damage gives true, -50 as healing or 50 as damage gives false.
        if (BattleUtility.CreateDamageView(unit, value, value < 0 != restores, IsMiss(unit)) is { } number)
            viewDamageEntities.Add(number);
    }

    public virtual bool IsFunctionEnd()
    {
        // Time is added at each call, so asking twice in a frame would shorten the wait. The fast
        // end, possible from 0.15 on, doesn't wait for the numbers.
        hitMessageTime += Clock.Delta;
        if (hitMessageTime >= shortMessageTime && BattleProviderManager.GetSerialBattleUtility().IsFastEndActData(battleActData))
            return true;
        return hitMessageTime >= messageTime && !IsViewed;
    }

    public void HitCount()
    {
        if (
            SystemConfig.Instance.BattleType != BattleType.Command
            || battleActData.Ability?.TypeId != (int)AbilityType.Fight
            || ICalcResultDic.Count == 0
        )
            return;
        // The counter takes its hits from the first result, which the check for an empty map above
        // guarantees to exist.
        hitCountEntity = BattleUtility.CreateHitCount(
            Actor?.BattleUnitDataInfo.BattleSpriteEntity,
            FirstTarget?.BattleUnitDataInfo.BattleSpriteEntity,
            ICalcResultDic.GetAt(0).Value.GetHitCount()
        );
    }

    public void DestoryHitCount() => hitCountEntity?.Node.Destroy();
}
