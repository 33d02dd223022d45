/*
 * Chooses acts by chance instead of asking the player. Init and ActSelectNormal both run Act,
 * which gets an ability id from the subclass's DrawAbility, turns the ability's range into targets
 * and passes the act to SetActData. Dance, rampage and sketch draw from weighted ability groups,
 * while ActSelectTorvik has weights of its own. Whatever DrawAbility reads must be ready before
 * the base Init, because that already draws the first act.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Out of the player's hands: chance draws the ability, and its range whom it hits.</summary>
public abstract class ActSelectDrawing : ActSelect
{
    static readonly MasterIndex<AbilityRandomGroup, int> groups = new(g => g.GroupId);

    protected virtual ActType FirstActType => ActType.OverWriting;
    protected virtual ActAbilityType Kind => ActAbilityType.Non;
    protected abstract int DrawAbility();

    public override void Init(BattleUnitData battleUnitData, BattleStatusControlInfo battleStatusControlInfo)
    {
        base.Init(battleUnitData, battleStatusControlInfo);
        Act(FirstActType);
    }

    public override void ActSelectNormal() => Act(ActType.Normal);

    void Act(ActType actType)
    {
        // If the id finds no ability, or the range leaves no target, no act is set at all.
        if (
            MasterManager.GetData<Ability>(DrawAbility()) is { } ability
            && GetTargets((AbilityRangeType)ability.RengeId) is { Length: > 0 } targets
        )
            SetActData(CreateActData(ability, targets, actType, kind: Kind));
    }

    /// <summary>One of the group's abilities, by its share; 0 for none.</summary>
    protected static int Draw(int group)
    {
        var rows = groups[group];
        // The rates need not add up to 100. With rates 30 and 70 and a roll of 45, 45 - 30 leaves
        // 15, and 15 - 70 is below 0, so the second row wins. Math.Max keeps the bound at 1 for an
        // empty group, which then ends in 0.
        int left = CommonUtility.GetRand(Math.Max(1, rows.Sum(r => r.InvocationRate)));
        foreach (var row in rows)
            if ((left -= row.InvocationRate) < 0)
                return row.AbilityId;
        return 0;
    }

    /// <summary>None for what no such act can do.</summary>
    protected virtual BattleUnitData[] GetTargets(AbilityRangeType range)
    {
        List<BattleUnitData> party = IsTargetUnits(BattlePlugManager.Instance.GetPlayerUnits()),
            enemies = IsTargetUnits(BattlePlugManager.Instance.GetEnemyUnits());
        // An empty result means no act, since Act wants at least one target. A range that is not
        // named falls to one random enemy.
        return range switch
        {
            AbilityRangeType.SingleMember => One(party),
            AbilityRangeType.AllMember => [.. party],
            AbilityRangeType.AllEnemy => [.. enemies],
            AbilityRangeType.Self => [BattleUnitData],
            AbilityRangeType.OneSide or AbilityRangeType.EnemySide => CommonUtility.GetBoolRand(50, 100) ? [.. enemies] : One(enemies),
            AbilityRangeType.OneSideSingle
            or AbilityRangeType.OneSideAll
            or AbilityRangeType.All
            or AbilityRangeType.AllOtherSelf
            or AbilityRangeType.RandomEnemy => [],
            _ => One(enemies),
        };
    }

    static BattleUnitData[] One(List<BattleUnitData> units) => units.Count > 0 ? [units[CommonUtility.GetRand(units.Count)]] : [];
}

/// <summary>Goes on dancing. On its own ground each dance is at its best.</summary>
public sealed class ActSelectDance(int abilityId) : ActSelectDrawing
{
    const int firstDance = 164,
        elsewhere = 36;
    /// <summary>
    /// Background ids in the order of the dances: entry Dance - 1 is the home of that dance, and
    /// the length also sets how many dances are known.
    /// </summary>
    static readonly int[] homeGrounds = [1, 4, 3, 44, 12, 36, 11, 19];

    /// <summary>
    /// Ability ids 164 to 171 become dances 1 to 8, and others become 0. For 166, n is 2 and the
    /// dance is 3.
    /// </summary>
    int Dance => abilityId - firstDance is >= 0 and var n && n < homeGrounds.Length ? n + 1 : 0;

    protected override ActType FirstActType => ActType.Interrupt;
    /// <summary>
    /// The offset works only while the dance kinds follow Dance_Windrhapsody in the enum in the
    /// same order as homeGrounds.
    /// </summary>
    protected override ActAbilityType Kind => Dance == 0 ? ActAbilityType.Non : ActAbilityType.Dance_Windrhapsody + Dance - 1;

    /// <summary>
    /// Groups 1 to 8 serve the home ground and 37 to 44 other places: dance 3 draws from group 3 on
    /// background 3, and from group 39 elsewhere.
    /// </summary>
    protected override int DrawAbility() =>
        Draw(
            Dance == 0 || BattlePlugManager.Instance.BattleOption.nowBackGroundAssetId == homeGrounds[Dance - 1] ? Dance : Dance + elsewhere
        );
}

/// <summary>Does as a monster does in its rage.</summary>
public sealed class ActSelectRampage(int monsterId) : ActSelectDrawing
{
    protected override int DrawAbility() => Draw(MonsterOf(monsterId, "Rampage")?.RageAbilityRandomGroupId ?? 0);

    /// <summary>
    /// Also used by ActSelectSketch. A missing monster is logged under the caller's word and
    /// returned as null, and both callers then draw from group 0.
    /// </summary>
    internal static Monster? MonsterOf(int id, string who)
    {
        var monster = MasterManager.GetData<Monster>(id);
        if (monster is null)
            BattlePlugManager.Instance.Log($"SetActData{who} モンスターIDエラー");
        return monster;
    }
}

/// <summary>Lets a sketched monster act.</summary>
public sealed class ActSelectSketch(int monsterId) : ActSelectDrawing
{
    protected override int DrawAbility() => Draw(ActSelectRampage.MonsterOf(monsterId, "Sketch")?.ReleaseAbilityRandomGroupId ?? 0);
}

/// <summary>One who never listens to anybody; what he wears teaches him more.</summary>
public sealed class ActSelectTorvik : ActSelectDrawing
{
    public enum TorvikType
    {
        Non,
        Ikari,
        Hubuki,
        Ikari_Hubuki,
        Madou,
    }

    const int hubukiItem = 296,
        ikariItem = 297;
    /// <summary>
    /// The row is picked by the number of the TorvikType, so rows and enum members must keep the
    /// same order. For Hubuki a roll of 30 gives 30 - 25 = 5, then 5 - 37.5 is below 0, so ability
    /// 201 is drawn.
    /// </summary>
    static readonly (int Ability, float Weight)[][] weights =
    [
        [(1, 50), (201, 50)],
        [(1, 25), (201, 37.5f), (200, 37.5f)],
        [(1, 25), (201, 37.5f), (199, 37.5f)],
        [(1, 13), (201, 29), (200, 29), (199, 29)],
        [(217, 33.3f), (218, 33.3f), (219, 33.3f)],
    ];

    public TorvikType torvikType { get; private set; }

    /// <summary>
    /// The type is settled before the base Init, whose first draw already reads it. Madou outranks
    /// what he wears, and a change of equipment counts only when Init runs again.
    /// </summary>
    public override void Init(BattleUnitData battleUnitData, BattleStatusControlInfo battleStatusControlInfo)
    {
        torvikType = battleUnitData.HasCondition(ConditionType.Madou)
            ? TorvikType.Madou
            : (Wears(hubukiItem, battleUnitData), Wears(ikariItem, battleUnitData)) switch
            {
                (true, true) => TorvikType.Ikari_Hubuki,
                (true, _) => TorvikType.Hubuki,
                (_, true) => TorvikType.Ikari,
                _ => TorvikType.Non,
            };
        base.Init(battleUnitData, battleStatusControlInfo);
    }

    /// <summary>
    /// Only Slot5 and Slot6 are looked at; a unit without character data wears neither item.
    /// </summary>
    static bool Wears(int item, BattleUnitData unit) =>
        unit.GetOwnedCharacterData()?.EquipmentData is { } worn
        && (worn.GetValueOrDefault(EquipSlotType.Slot5)?.Id == item || worn.GetValueOrDefault(EquipSlotType.Slot6)?.Id == item);

    protected override int DrawAbility()
    {
        float left = CommonUtility.GetRand(100);
        foreach (var (ability, weight) in weights[(int)torvikType])
            if ((left -= weight) < 0)
                return ability;
        return 0;
    }

    /// <summary>
    /// The base gives no targets for these two ranges, so they are swapped for enemy ranges first;
    /// otherwise such an ability would set no act.
    /// </summary>
    protected override BattleUnitData[] GetTargets(AbilityRangeType range) =>
        base.GetTargets(
            range switch
            {
                AbilityRangeType.OneSideSingle => AbilityRangeType.SingleEnemy,
                AbilityRangeType.OneSideAll => AbilityRangeType.AllEnemy,
                _ => range,
            }
        );
}
