/*
 * Tells the conditions on units that a physical or magic act has reached them, so that they can
 * count it. CountUpBattleConditionFunctions is called at the end of UpdateParameter, goes through
 * targets and reflecting units, and lets CountUpForPhysical and CountUpForMagic each decide
 * whether the act concerns them. Which conditions are skipped for a blow depends on the staged
 * act, on blink images and on IsActCountedOnce.
 */
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

// Conditions that end after so many blows or spells learn of each.
partial class BattleBasicFunction
{
    static readonly ConditionType[] blinkInvalidConditionTypes =
    [
        ConditionType.Sleep,
        ConditionType.Confusion,
        ConditionType.Manipulate,
        ConditionType.Song,
    ];

    void CountUpBattleConditionFunctions(BattleUnitData[] reflecting)
    {
        foreach (var unit in Targets.Concat(reflecting))
        {
            CountUpForPhysical(unit);
            CountUpForMagic(unit);
        }
        // Units that were neither target nor reflecting are told only when the status is Last, and
        // with a count of 0 instead of 1.
        if (battleActData.ContinuousFight != BattleActData.ContinuousFightStatus.Last)
            return;
        foreach (var unit in Battle.GetUnits())
            if (!Targets.Contains(unit) && !reflecting.Contains(unit))
                foreach (var condition in Conditions(unit))
                {
                    condition.CountUpNumberOfExecutions(0, false);
                    condition.RecordReceiveOfExecutionsAttiribute((int)AttributeType.Non, false, true);
                }
    }

    /// <summary>A copy: some of them end by being counted.</summary>
    static BattleConditionFunction[] Conditions(BattleUnitData unit) => [.. unit.BattleUnitDataInfo.BattleConditionFunction];

    /// <summary>A blow that missed counts only if a condition has stopped it.</summary>
    bool Reaches(BattleUnitData unit, bool isLog) =>
        !IsMiss(unit) || unit.BattleUnitDataInfo.BattleConditionFunction.Exists(c => c.IsInvalidAbility(battleActData.Ability, isLog));

    void CountUpForPhysical(BattleUnitData unit)
    {
        if (
            battleActData.Ability is not { } ability
            || AbilityUtility.GetForAiType(ability) != (int)ForAiType.Physical
            || battleActData.isRelease
            || !Reaches(unit, true)
        )
            return;
        bool isStaged = Battle.BattleActExection.inStagingBattleActData != null,
            isCountedOnce = BattleProviderManager.GetSerialBattleUtility().IsActCountedOnce;
        bool hitsImage = Battle.BattleActExection.inStagingBattleActData?.isHitBlink == true;
        foreach (var condition in Conditions(unit))
        {
            bool isImage = condition is BlinkConditionFunction;
            // With a staged act, a blow on an image counts for blink and skips the four types
            // listed above; a blow that hit no image skips blink and counts for the rest. Without
            // a staged act nothing is skipped here.
            if (isStaged && (isImage ? !hitsImage : hitsImage && blinkInvalidConditionTypes.Contains(condition.ConditionType)))
                continue;
            if (isCountedOnce)
            {
                if (
                    ability.TypeId == (int)AbilityType.Throw
                    && condition is EnemyManipulateConditionFunction or ManipulateConditionFunction
                )
                    continue;
                // Several functions of one act may get here. An image is counted only by one that
                // matches the first function of the ability's group, so that a different one after
                // it doesn't count the image again.
                if (condition is BlinkConditionFunction image && !(image.IsInvalidAttack(battleActData) && IsFirstOfAct()))
                    continue;
                if (battleActData.isMagicAttack)
                    continue;
            }
            // True in a series before its last blow, that is for a status other than Non and Last.
            // The condition still gets its count of 1, but together with this flag.
            bool isOnTheWay =
                isCountedOnce
                && !isImage
                && battleActData.ContinuousFight
                    is not (BattleActData.ContinuousFightStatus.Non or BattleActData.ContinuousFightStatus.Last);
            condition.CountUpNumberOfExecutions(1, isOnTheWay);
            condition.RecordReceiveOfExecutionsAttiribute(ability.AttributeId, isOnTheWay, false);
        }
    }

    /// <summary>
    /// Compares class and typeId, not identity; an empty group gives false.
    /// </summary>
    bool IsFirstOfAct() =>
        FunctionGroupInfo.OfAbility(battleActData) is [var first, ..] && first.GetType() == GetType() && first.typeId == typeId;

    void CountUpForMagic(BattleUnitData unit)
    {
        var (ability, item) = (battleActData.Ability, battleActData.Item);
        bool isMagicItem =
            item != null
            && Misc.MiscAssetDescAccessor.Desc?.magic_items is { } magic
            && Array.Exists(magic, m => m.content_id == item.ContentId);
        // && binds before ||: the act is dropped if it is neither a listed magic item nor a magic
        // ability, or if it doesn't reach the unit. The attribute lookup below relies on this:
        // without a magic item it reads the ability.
        if (!isMagicItem && AbilityUtility.GetForAiType(ability) != (int)ForAiType.Magic || !Reaches(unit, false))
            return;
        foreach (var condition in Conditions(unit))
        {
            if (!condition.CountUpMagicCheckAbility(ability, item?.Item))
                continue;
            condition.CountUpNumberOfExecutionsMagic(1);
            condition.RecordReceiveOfExecutionsAttiribute(isMagicItem ? item!.Item?.AttributeId ?? 0 : ability!.AttributeId, false, false);
        }
    }
}
