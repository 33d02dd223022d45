/*
 * Answers battle questions about units, parameters and conditions, and reduces many hits to the
 * one result that a swing shows. IsEscape and IsReverseRecovery take a unit's parameter and pass
 * it to the overload that works on parameters, while GetCorpsId and GetJobId go the other way and
 * find the unit from its parameter. For hits, the unit's thresholds lead to
 * GetHitTypeBySwingTimes, which cuts out the share of one swing, and GetFinalDecisionHitType then
 * picks the result.
 */
using System.Numerics;
using Engine;
using Vorn.Battle.Effect;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Battle;

partial class BattleUtility
{
    public static int GetTurn() => 1;

    /// <summary>What a condition is worth; only another title halves some for whole parties.</summary>
    public static int GetCorrectionValue(Data.CharacterParameterBase parameter, Condition condition, int value) => value;

    /// <summary>
    /// The list must hold at least one unit, because the drawn index is used on it directly.
    /// </summary>
    public static BattlePlayerData RandomPlayerTarget(IReadOnlyList<BattlePlayerData> units) => units[RandomPlayerTarget(units.Count)];

    public static bool IsReverseRecovery(BattleUnitData? attacker, BattleUnitData? target) =>
        IsReverseRecovery(attacker?.BattleUnitDataInfo.Parameter, target?.BattleUnitDataInfo.Parameter);

    /// <summary>Who has neither fallen nor left learns something.</summary>
    public static bool IsGetExp(CharacterParameterBase? parameter) =>
        parameter != null && !Has(parameter.CurrentConditionList, ConditionType.UnableFight) && !IsEscape(parameter);

    public static bool IsEscape(BattleUnitData? unit) => IsEscape(unit?.BattleUnitDataInfo.Parameter);

    public static bool IsEscape(CharacterParameterBase? parameter) =>
        CheckHaveCondition(parameter?.CurrentConditionList, ConditionType.Escape);

    /// <summary>
    /// One confirmed condition with an AttackTarget other than Non is enough.
    /// </summary>
    public static bool IsMissTarget(CharacterParameterBase parameter) =>
        parameter.ConfirmedConditionList().Exists(c => c.AttackTarget != (int)AttackTargetType.Non);

    public static bool HavePhysicalInvalidationCondition(List<Condition> conditions) => Voids(conditions, InvalidType.Physical);

    public static bool HaveMagicalInvalidationCondition(List<Condition> conditions) => Voids(conditions, InvalidType.Magical);

    /// <summary>
    /// AlwaysMiss counts whatever the InvalidType is, so one such condition voids physical and
    /// magical attacks alike.
    /// </summary>
    static bool Voids(List<Condition> conditions, InvalidType type) =>
        conditions.Exists(c => c.InvalidType == (int)type || c.AttackTarget == (int)AttackTargetType.AlwaysMiss);

    public static bool IsUnitHaveRecoveryCondition(CharacterParameterBase parameter, int conditionId) =>
        parameter.CurrentConditionList.Exists(c => c.Id == conditionId);

    /// <summary>
    /// Whatever is not a PlayerCharacterParameter counts as an enemy, null included.
    /// </summary>
    public static UnitType GetUnitType(CharacterParameterBase? parameter) =>
        parameter is PlayerCharacterParameter ? UnitType.Player : UnitType.Enemy;

    /// <summary>
    /// Without a BattlePlayerData behind the parameter, the answer falls back to Front.
    /// </summary>
    public static CorpsId GetCorpsId(CharacterParameterBase? parameter) =>
        GetUnitData(parameter) is BattlePlayerData unit ? GetCorpsId(unit) : CorpsId.Front;

    /// <summary>
    /// 0 when the parameter has no unit, or the unit no character data.
    /// </summary>
    public static int GetJobId(CharacterParameterBase? parameter) => GetUnitData(parameter)?.GetOwnedCharacterData()?.JobId ?? 0;

    /// <summary>
    /// Searches the list of the unit's own side; a unit that is neither member nor enemy gives
    /// false.
    /// </summary>
    public static bool IsRegisterUnit(BattleUnitData unit)
    {
        var all = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        return unit is BattlePlayerData member
            ? all.BattlePlayerDatasList.Contains(member)
            : unit is BattleEnemyData enemy && all.BattleEnemyDatasList.Contains(enemy);
    }

    public static void SetSystemMessageAtKey(string key) => UI.BattleUIManager.SetSystemMessage(BattleMessage.Of(key));

    /// <summary>Where a member waits before he comes in.</summary>
    public static Vector3 GetScreenOutPosition(int index) => new(GetScreenWidthHalf(), 35 - 16 * index, 0);

    /// <summary>
    /// Take stops at the end of the hits, so this count means all that remain, up to 99 of them.
    /// </summary>
    const int allHits = 99;

    /// <summary>What a swing shows of the hits that it stands for; the first swing stands for the first hit.</summary>
    public static HitType GetHitTypeBySwingTimes(IReadOnlyList<HitType> hits, int swing, BattleUnitData? unit) =>
        GetHitTypeBySwingTimes(hits, swing, GetSwingThresholdValue(unit));

    /// <summary>
    /// Each threshold says how many hits lie before a swing, beginning with swing 2. With
    /// thresholds 3 and 5, swing 1 shows hit 1, swing 2 skips three and covers hits 4 and 5, and
    /// swing 3 skips five and covers the rest. From swing 2 on there must be at least one
    /// threshold.
    /// </summary>
    public static HitType GetHitTypeBySwingTimes(IReadOnlyList<HitType> hits, int swing, int[] thresholds)
    {
        if (swing < 2)
            return GetFinalDecisionHitType(hits.Take(1));
        // Both bounds guard the end of the array: a swing past the last threshold starts at that
        // threshold again, so swing 4 shows the same as swing 3 in the example above.
        int first = thresholds[Math.Min(swing - 2, thresholds.Length - 1)],
            count = swing - 1 < thresholds.Length ? thresholds[swing - 1] - first : allHits;
        return GetFinalDecisionHitType(hits.Skip(first).Take(count));
    }

    /// <summary>One word for many hits.</summary>
    public static HitType GetFinalDecisionHitType(IEnumerable<HitType> hits)
    {
        var all = hits.ToArray();
        // The order is the ranking: one Critical among misses and plain hits makes the whole a
        // Critical, and MPHit counts when neither of the others occurs.
        foreach (var counts in (ReadOnlySpan<HitType>)[HitType.Critical, HitType.Hit, HitType.MPHit])
            if (all.Contains(counts))
                return counts;
        // All holds for an empty sequence too, so a swing that has no hits left gives Zero; a
        // mixture of Zero and Miss gives Miss.
        return all.All(h => h == HitType.Zero) ? HitType.Zero : HitType.Miss;
    }

    public static UsageType GetUseType(Node part) => EffectUtility.GetUseType(part);

    /// <summary>Something of it belongs to the whole screen.</summary>
    public static bool IsWorldEffect(Template? effect)
    {
        if (effect is null)
        {
            Log.Error("EffectPrefabがnullです");
            return false;
        }
        // One World part among the root's children is enough; the root itself is not asked.
        foreach (var part in effect.Root.Children)
            if (GetUseType(part) == UsageType.World)
                return true;
        return false;
    }

    /// <summary>What labels of a language are tinted with.</summary>
    public static Color GetColorByCode(Language language)
    {
        // A language without a colour of its own gets white.
        string code = language switch
        {
            Language.Ko => "#909090",
            Language.Zht => "#9CFF00",
            Language.Zhc => "#00D2FF",
            Language.Ru => "#BA00D6",
            Language.Th => "#976E39",
            _ => "#FFFFFF",
        };
        if (Color.TryParse(code, out var color))
            return color;
        Log.Error("view damage color parse is failed");
        return default;
    }
}
