/*
 * Keeps the targets of an act and derives its TargetType from them. Retarget does the replacing
 * for both ChangeTargetUnits overloads and, through them, for SetProtectData, and hands the
 * last-targeted mark on from the old targets to the new. The GetTargetType overloads for an
 * ability and for an item reduce their argument to a range and a system type, and the third one
 * decides. The setters for remembered targets store array references, which stay valid as a record
 * because Retarget puts a new array in place and leaves the old one untouched.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

// Whom the act reaches, and how that changes on its way.
partial class BattleActData
{
    public void SetReflectUnitDatas(BattleUnitData[]? units) => ReflectUnitDatas = units;

    public void SetReflectTargetUnitDatas(BattleUnitData[]? units) => ReflectedTargetUnitDatas = units;

    /// <summary>Remembers these targets; without any, the present ones.</summary>
    public void SetBeforeTargetUnitDatas(BattleUnitData[]? units = null) => BeforeTargetUnitDatas = units ?? TargetUnitDatas;

    /// <summary>
    /// With null, the present targets are taken, so call it before ChangeTargetUnits if the earlier
    /// choice is to be kept.
    /// </summary>
    public void SetFirstSelectedTargetUnitDatas(BattleUnitData[]? units = null) => FirstSelectedTargetUnitDatas = units ?? TargetUnitDatas;

    /// <summary>
    /// CurrentTargetType stays as it was here, whereas the array overload derives it anew.
    /// </summary>
    public void ChangeTargetUnits(BattleUnitData unit) => Retarget([unit]);

    public void ChangeTargetUnits(BattleUnitData[] units)
    {
        Retarget(units);
        CurrentTargetType = GetTargetType(units, Ability);
    }

    void Retarget(BattleUnitData[] units)
    {
        // Read before the array is replaced, since the mark sits on the old first target. Without
        // old targets the new ones get null, which wipes what they had.
        var lastTargetedBy = TargetUnitDatas.Length > 0 ? TargetUnitDatas[0].BattleUnitDataInfo.LastTargetedUnitData : null;
        TargetUnitDatas = units;
        foreach (var unit in units)
            unit.BattleUnitDataInfo.LastTargetedUnitData = lastTargetedBy;
    }

    /// <summary>Somebody steps in for the target.</summary>
    public void SetProtectData(BattleUnitData protector, BattleUnitData protectedUnit, BattleUnitData[]? others)
    {
        ProtectedTarget = protectedUnit;
        ChangeTargetUnits(protector);
        ProtectUnitOthers = others;
    }

    /// <summary>Those who may be meant at all.</summary>
    public static List<BattleUnitData> IsTargetUnits(IEnumerable<BattleUnitData> units) =>
        [.. units.Where(u => !BattleUtility.IsNotTargeting(u))];

    public static bool CheckSupportAbilitySystemType(AbilitySystemType type) =>
        type is AbilitySystemType.Recovery or AbilitySystemType.Support;

    /// <summary>
    /// Without an ability both ids count as 0, and the targets themselves may still settle the
    /// result.
    /// </summary>
    public static TargetType GetTargetType(BattleUnitData[]? targets, Ability? ability) =>
        GetTargetType(targets, (AbilityRangeType)(ability?.RengeId ?? 0), (AbilitySystemType)(ability?.SystemId ?? 0));

    public static TargetType GetTargetType(BattleUnitData[]? targets, OwnedItemData? item) =>
        GetTargetType(
            targets,
            (BattlePlugManager.Instance.isBattle ? item?.BattleRengeId : item?.MenuRengeId) ?? AbilityRangeType.Non,
            item?.SystemType ?? AbilitySystemType.Non
        );

    /// <summary>
    /// The order of the arms matters. Ranges named first win over the number of targets: AllEnemy
    /// with one target stays AllEnemy. After them the actual targets win over the range:
    /// SingleEnemy with two BattlePlayerData gives AllMember, and a mixed pair gives All. With null
    /// or empty targets the remaining ranges decide, some of them by whether the ability helps.
    /// </summary>
    public static TargetType GetTargetType(BattleUnitData[]? targets, AbilityRangeType range, AbilitySystemType system)
    {
        bool helps = CheckSupportAbilitySystemType(system);
        return range switch
        {
            AbilityRangeType.AllMember => TargetType.AllMember,
            AbilityRangeType.AllEnemy => TargetType.AllEnemy,
            AbilityRangeType.AllOtherSelf
            or AbilityRangeType.AllTargetOtherSelf
            or AbilityRangeType.TargetFemaleOnly
            or AbilityRangeType.TargetMaleOnly => TargetType.Other,
            AbilityRangeType.RandomEnemy => TargetType.RandomEnemy,
            _ when targets is { Length: 1 } => IsMember(targets[0]) ? TargetType.SingleMember : TargetType.SingleEnemy,
            _ when targets is { Length: > 1 } => Array.TrueForAll(targets, IsMember) ? TargetType.AllMember
            : Array.Exists(targets, IsMember) ? TargetType.All
            : TargetType.AllEnemy,
            AbilityRangeType.SingleMember or AbilityRangeType.Self => TargetType.SingleMember,
            AbilityRangeType.SingleEnemy => TargetType.SingleEnemy,
            AbilityRangeType.OneSide or AbilityRangeType.OneSideSingle or AbilityRangeType.EnemySide => helps
                ? TargetType.SingleMember
                : TargetType.SingleEnemy,
            AbilityRangeType.OneSideAll => helps ? TargetType.AllMember : TargetType.AllEnemy,
            AbilityRangeType.All => TargetType.All,
            _ => TargetType.Non,
        };
        static bool IsMember(BattleUnitData unit) => unit is BattlePlayerData;
    }
}
