/*
 * Keeps a Skirmish running under a hidden host, so that conditions can start, work and end by the
 * clock. Give and Take change a unit's condition list and let the condition controller check it;
 * Pass then steps the host and calls the controller's updates in a fixed order. Held and Function
 * read the condition functions that the unit carries afterwards.
 */
using Engine;
using Vorn.Battle;
using Vorn.Defaine;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;

namespace Game.Tests.Battle;

/// <summary>A skirmish in which time passes, so that conditions can be watched.</summary>
sealed class Sickbed : IDisposable
{
    /// <summary>Seconds of battle for each second of the clock: tests don't wait long.</summary>
    public const float Speed = 10;

    /// <summary>
    /// Initialisers run in the order written, so the host exists before the skirmish is built;
    /// Dispose goes the other way round.
    /// </summary>
    readonly Host host = new(new() { Hidden = true, Size = (32, 32) });
    public Skirmish Skirmish { get; } = new();
    public BattlePlayerData Hero => Skirmish.Hero;
    public BattlePlayerData Friend => Skirmish.Friend;
    public BattleEnemyData Enemy => Skirmish.Enemies[0];

    public static BattleConditionController Conditions => BattlePlugManager.Instance.BattleConditionController;

    public Sickbed() => BattlePlugManager.Instance.ATBSpeed = Speed;

    public void Dispose()
    {
        Skirmish.Dispose();
        host.Dispose();
    }

    /// <summary>
    /// A type that ConditionUtility doesn't find gets a condition made up here, with an id of 9000
    /// plus the type.
    /// </summary>
    public void Give(BattleUnitData unit, params ConditionType[] types)
    {
        foreach (var type in types)
            Of(unit)
                .CurrentConditionList.Add(
                    ConditionUtility.First(type)
                        ?? new()
                        {
                            Id = 9000 + (int)type,
                            ConditionType = (int)type,
                            UntilType = (int)ConditionUntilType.Continuation,
                        }
                );
        Conditions.CheckAddCondition();
    }

    public static void Take(BattleUnitData unit, ConditionType type)
    {
        BattleUtility.RemoveAllConditions(unit, type);
        Conditions.CheckAddCondition();
    }

    public static ConditionType[] Held(BattleUnitData unit) =>
        [.. unit.BattleUnitDataInfo.BattleConditionFunction.Select(f => f.ConditionType)];

    /// <summary>
    /// Throws if the unit carries no function of this kind.
    /// </summary>
    public static T Function<T>(BattleUnitData unit)
        where T : BattleConditionFunction => unit.BattleUnitDataInfo.BattleConditionFunction.OfType<T>().First();

    /// <summary>Lets time pass, as a battle does while nobody acts; or until something has happened. Tells the seconds of battle.</summary>
    public double Pass(double seconds, Func<bool>? until = null)
    {
        double passed = 0;
        // The condition is asked before each step, so one that already holds gives 0. The last
        // step may overshoot: a delta of 0.02 adds 0.2 seconds.
        while (passed < seconds && until?.Invoke() != true)
        {
            host.Step();
            passed += Clock.Delta * Speed;
            Conditions.Update();
            Conditions.CheckAddCondition();
            Conditions.ActEndUpdate();
            Conditions.EntityUpdate();
        }
        return passed;
    }
}
