/*
 * Holds the instructions by which a monster answers an act done to it. Each one tests a condition,
 * draws an ability from its operands and sets it as the counter through Answer; whether or not it
 * answers, the script goes on with the next instruction. Counter builds nearly all of them from a
 * condition and the place where the abilities begin.
 */
using Vorn.Battle;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

// How monsters answer what is done to them.
static partial class BattleAI
{
    /// <summary>
    /// The number after the condition is the first ability operand: 0 when the condition reads
    /// none, 1 or 2 when it uses up those before. A wrong one would draw an attribute or a type as
    /// if it were an ability.
    /// </summary>
    static readonly InstructionTable<BattleAICore> Counters = new()
    {
        ["CounterAct"] = Counter(IsHit, 0),
        ["CounterPlayerAct"] = c =>
        {
            // Aims at the one who acted, while the entries made with Counter name no target.
            if (IsHit(c))
                Answer(c, Draw(c, 0), c.Me.GetRecevieUser());
            return Next;
        },
        ["CounterActByDefiance"] = Counter(IsDefied, 0),
        ["CounterActByHit"] = Counter(IsStruck, 0),
        ["CounterActByForAiTypeId"] = Counter(c => IsHit(c) && c.Me.GetRecevieForAiTypeId() == c.Int(0), 1),
        ["CounterActByForAiTypeIdV2"] = Counter(
            c =>
                IsHit(c)
                && c.Int(1) switch
                {
                    0 => c.Me.GetRecevieForAiTypeId() == c.Int(0),
                    1 => c.Me.GetRecevieForAiTypeId() != c.Int(0),
                    _ => true,
                },
            2
        ),
        ["CounterActAttribute"] = Counter(HasAttribute, 1),
        ["CounterActAttributeMultiAbility"] = Counter(HasAttribute, 1),
        ["CounterActAttributeAndForAiTypeId"] = Counter(c => HasAttribute(c) && c.Me.GetRecevieForAiTypeId() == c.Int(1), 2),
        ["CounterActByAbility"] = Counter(HasReceived, 1, isTold: true),
        ["CounterActByAbilityOne"] = Counter(HasReceived, 1, isTold: true, isOnce: true),
        ["CounterActReceiveCommand"] = Counter(c => IsHit(c) && c.Me.GetReceiveAbilityTypeId() == c.Int(0), 1),
        ["CounterActRecevieAbility"] = Counter(HasReceived, 1),
        ["TargetedAct"] = Counter(IsMeant, 0),
        ["AllActForCounter"] = Counter(IsMeant, 0),
        ["AllActForCounterOne"] = Counter(IsMeant, 0, isOnce: true),
        ["TargetedHitAllCounterAct"] = Counter(IsReached, 0),
        ["TargetedHitAllCounterActOne"] = Counter(IsReached, 0, isOnce: true),
        ["DamagedCounterAct"] = Counter(c => c.Me.IsDamaged, 0),
        ["DamagedCounterActOne"] = Counter(c => c.Me.IsDamaged, 0, isOnce: true),
    };

    /// <summary>
    /// Needs the monster ready for a counter, while IsMeant asks for readiness to receive an
    /// ability. The other conditions build on one of these two, except those that ask only for
    /// damage.
    /// </summary>
    static bool IsHit(BattleAICore c) => c.Me.IsReadyActCounter && IsAlive(c);

    static bool IsStruck(BattleAICore c) => IsHit(c) && c.Me.IsPrevHit;

    /// <summary>With a blow, a craft or a handful of coins: all that hurts counts.</summary>
    static bool IsDefied(BattleAICore c) =>
        IsHit(c) && c.Me.IsDamaged && c.Me.GetRecevieUser() is { } striker && Warning.IsDefied(c.myUnit!, striker);

    static bool IsMeant(BattleAICore c) => c.Me.IsReadyReceiveAbility && IsAlive(c);

    /// <summary>
    /// Leaves out the acts that missed, which IsMeant still counts.
    /// </summary>
    static bool IsReached(BattleAICore c) => IsMeant(c) && !c.Me.IsMiss;

    /// <summary>
    /// One match is enough when the act has several attributes.
    /// </summary>
    static bool HasAttribute(BattleAICore c) => IsHit(c) && c.Me.GetReceiveAttributeIds().Contains(c.Int(0));

    static bool HasReceived(BattleAICore c) => IsHit(c) && c.Me.GetRecevieAbilityId() == c.Int(0);

    /// <param name="abilities">The operand from which on they stand.</param>
    /// <param name="isOnce">Once in a battle.</param>
    /// <param name="isTold">The party learns something from it.</param>
    static Func<BattleAICore, Result> Counter(Func<BattleAICore, bool> holds, int abilities, bool isOnce = false, bool isTold = false) =>
        c =>
        {
            // The mark is the instruction's place in the script, so two of the same kind at
            // different places can each answer once. One already used isn't tested again.
            if (isOnce && c.oneCounterFlagList.Contains(c.pc) || !holds(c))
                return Next;
            if (isTold)
                Battle.BattleActExection.SetIsTargetAbilityCounter(true);
            Answer(c, Draw(c, abilities));
            // Marked only after an answer, so a condition that didn't hold doesn't use up the one
            // chance.
            if (isOnce)
                c.oneCounterFlagList.Add(c.pc);
            return Next;
        };

    /// <summary>
    /// Without a target, null is passed on rather than a list with nobody in it. The message is set
    /// for the same ability, so that text and act belong together.
    /// </summary>
    static void Answer(BattleAICore c, int ability, BattleUnitData? target = null)
    {
        c.Me.SetActAbilityCounter(ability, target is null ? null : [target]);
        SetMesId(c, ability);
    }
}
