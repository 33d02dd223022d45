/*
 * Turns the row of an ability or thing into checks that can be asked after the act. Promises
 * yields a name and a test for each effect: first one for the key or the system, then one for each
 * function it knows. The tests compare the living units with the snapshot in before and with
 * stolen, both taken by Do, so they mean something only once Do has run. Keys overrides the
 * general check of harm or healing for keys with a special effect.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

// What rows promise, and how one sees that it has come true.
partial class EveryActTests
{
    static int Stolen => Parts.BattleStealItemPlug.stealItems.Sum(s => s.Value);

    /// <summary>
    /// The pattern takes Level and, apart from it, the whole run from Power to EvasionRate, because
    /// "and" binds tighter than "or".
    /// </summary>
    static readonly ParameterType[] measured =
    [
        .. Enum.GetValues<ParameterType>().Where(t => t is ParameterType.Level or >= ParameterType.Power and <= ParameterType.EvasionRate),
    ];

    /// <summary>
    /// Values stand in the order of measured, which lets IsStronger and IsWeaker pair them with the
    /// snapshot by position.
    /// </summary>
    static int[] Strength(BattleUnitData unit) => Array.ConvertAll(measured, t => BattleUtility.GetParameterValue(Skirmish.Of(unit), t));

    // ---- what can be seen afterwards
    bool Hurt(BattleUnitData unit) => Skirmish.Of(unit).CurrentHP < before[unit].Hp;

    /// <summary>
    /// Strictly more than before, so healing at full HP doesn't count; Restore leaves everyone at
    /// half for that reason to have room.
    /// </summary>
    bool Healed(BattleUnitData unit) => Skirmish.Of(unit).CurrentHP > before[unit].Hp;

    bool GotMp(BattleUnitData unit) => Skirmish.Of(unit).CurrentMP > before[unit].Mp;

    bool LostMp(BattleUnitData unit) => Skirmish.Of(unit).CurrentMP < before[unit].Mp;

    /// <summary>
    /// One risen value is enough. A unit that goes from (10, 10) to (12, 8) is both stronger and
    /// weaker.
    /// </summary>
    bool IsStronger(BattleUnitData unit) => Strength(unit).Zip(before[unit].Strength).Any(s => s.First > s.Second);

    bool IsWeaker(BattleUnitData unit) => Strength(unit).Zip(before[unit].Strength).Any(s => s.First < s.Second);

    /// <summary>
    /// For these two conditions a unit at 0 HP counts as having them, even when its list doesn't
    /// hold them. A cure for lamp_out therefore has to bring HP back as well.
    /// </summary>
    static bool Has(BattleUnitData unit, int condition) =>
        condition is Rows.Condition.lamp_out or Rows.Condition.monument && Skirmish.Of(unit).CurrentHP <= 0
        || Skirmish.Of(unit).CurrentConditionList.Exists(c => c.Id == condition);

    /// <summary>
    /// Either the whole fight has gone over to Escape or the user alone bears the condition.
    /// </summary>
    bool HasLeft => PlayedBattle.Controller.State == BattleState.Escape || user.HasCondition(ConditionType.Escape);

    /// <summary>Keys that say more than whom they harm or heal.</summary>
    Dictionary<string, Func<bool>> Keys =>
        new()
        {
            ["ASPIL"] = () => Array.Exists(foes, LostMp) && GotMp(user),
            ["DRAIN"] = () =>
                Array.Exists(foes, f =>
                    Hurt(f) && before[f].Hp - Skirmish.Of(f).CurrentHP == Skirmish.Of(user).CurrentHP - before[user].Hp
                ),
            ["ETHER"] = () => Array.Exists(friends, GotMp),
            ["MAGIC_HAMMER"] = () => Array.Exists(foes, LostMp),
            ["TAIL_SCREW"] = () => Array.Exists(foes, f => Hurt(f) || Has(f, Rows.Condition.pinned)),
            ["HUG"] = () => Array.Exists(foes, Healed) || foes[0] is BattleEnemyData,
            ["CURE_DEAD_MP"] = () => Array.Exists(friends, GotMp),
            ["ELEMENT"] = () => Array.Exists(friends, f => Healed(f) || Has(f, Rows.Condition.wrong_side)),
            ["GUARD_OFF"] = () => Array.Exists(foes, IsWeaker),
            ["DRUG"] = () => IsStronger(user),
            ["GOLEM"] = () => Parts.BattleFieldConditionController.currentfieldConditionList.Contains(FieldConditionType.Golem),
            ["SPEED"] = () => Parts.isSpeed,
            ["RETURN"] = () => PlayedBattle.Controller.State != BattleState.Play,
            ["FUSION"] = () => !BattleUtility.IsNotTargeting(user) || Array.Exists(friends, f => Healed(f) || GotMp(f)),
        };

    /// <summary>What the functions of a row, its key and its kind promise, and whether it has come true.</summary>
    IEnumerable<(string What, Func<bool> IsKept)> Promises(Row row)
    {
        var (system, _, key, _) = row;
        // A row with the Dark function takes HP from its user, which must not be mistaken for a
        // blow at the wrong side.
        bool isPaid = Array.Exists(row.Functions, static f => (FunctionType)f.Id == FunctionType.Dark);
        // A known key replaces only the general check on harm or healing; the functions below are
        // still asked for.
        if (Keys.TryGetValue(key, out var kept))
            yield return (key, kept);
        else if (system == AbilitySystemType.Attack)
            yield return ("harms the others", () =>
                Array.Exists(foes, Hurt) && !Array.Exists(friends, f => Hurt(f) && !(isPaid && f == user))
            );
        else if (system == AbilitySystemType.Recovery && key is not ("CURE_STATUS" or "CURE_DEAD" or "HEAL_AND_CURE"))
            yield return ("heals", () => Array.Exists(friends, Healed));

        // Wider than the check above: an Intercept row promises no harm by itself, but its
        // conditions are still looked for among the foes.
        bool harms = system is AbilitySystemType.Attack or AbilitySystemType.Intercept;
        foreach (var (id, value) in row.Functions)
        {
            // For the group functions the value names a group of conditions, otherwise it is taken
            // as the id itself. Only the first case below uses the list.
            int[] conditions = (FunctionType)id is FunctionType.AddConditionMulti or FunctionType.RandoAddCondition
                ? [.. GroupMasterUtility.GetConditions(value)]
                : [value];
            var (side, other) = harms ? (foes, friends) : (friends, foes);
            switch ((FunctionType)id)
            {
                // One of the conditions on one unit of the side will do, since a random choice
                // need not give them all.
                case FunctionType.AddCondition or FunctionType.AddConditionMulti or FunctionType.RandoAddCondition:
                    yield return ($"gives {MasterManager.GetData<Condition>(conditions[0])!.MesIdName}", () =>
                        Array.Exists(side, u => Array.Exists(conditions, c => Has(u, c)))
                    );
                    break;
                // Nobody on either side may still have it. For a group only its first condition is
                // asked after, the same one that Prepare has put on the target.
                case FunctionType.RecoveryCondition or FunctionType.RecoveryConditionMulti:
                    yield return ("cures", () => !Array.Exists(Parts.GetUnits(), u => Has(u, Illness(id, value))));
                    break;
                // With either of the two named conditions no case applies, so the function
                // promises nothing.
                case FunctionType.UserAddCondition when value is not (Rows.Condition.up_there or Rows.Condition.winding_up):
                    yield return ("changes the user", () => Has(user, value));
                    break;
                // Compares with the total noted by Do just before the act, not with zero.
                case FunctionType.StealItem:
                    yield return ("steals", () => Stolen > stolen);
                    break;
                case FunctionType.Dark:
                    yield return ("costs HP", () => Hurt(user));
                    break;
                case FunctionType.Escape:
                    yield return ("leaves", () => HasLeft);
                    break;
                case FunctionType.MultiPersistenceParameterFixedBattle:
                    yield return ("strengthens", () => Array.Exists(friends, IsStronger));
                    break;
            }
        }
    }
}
