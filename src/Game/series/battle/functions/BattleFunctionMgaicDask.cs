/*
 * Gathers the wear functions of an act by one filter, whether an ability or an item asks, and
 * keeps only one MagicDuplation for each Value1.
 */
using Vorn.Defaine.Master;

namespace Vorn.Battle.Function;

/// <summary>A spell that is stronger for what its user wears; two things that raise the same elements count once.</summary>
public sealed class BattleFunctionMgaicDask : BattleBasicFunction
{
    sealed class MagicDuplationComparer : IEqualityComparer<BattleBaseFunction>
    {
        /// <summary>
        /// Functions of other types are unequal even to themselves, so Distinct keeps them all. Of
        /// two MagicDuplation with the same Value1 the first stays, even if their Value2 differ.
        /// </summary>
        public bool Equals(BattleBaseFunction? x, BattleBaseFunction? y) =>
            x is { typeId: FunctionType.MagicDuplation } && y is { typeId: FunctionType.MagicDuplation } && x.Value1 == y.Value1;

        public int GetHashCode(BattleBaseFunction f) => (int)f.typeId ^ f.Value1;
    }

    public override List<BattleBaseFunction> GetWearFunction(BattleActData act) => GetWearFunctionPrivate(act);

    public override List<BattleBaseFunction> GetItemWearFunction(BattleActData act) => GetWearFunctionPrivate(act);

    static List<BattleBaseFunction> GetWearFunctionPrivate(BattleActData act) =>
        [
            .. WearFunctions(act, group =>
                    act.CurrentUseType != BattleActData.UseType.Item || group.Function1Id == (int)FunctionType.MagicDuplation
                )
                .Distinct(new MagicDuplationComparer()),
        ];
}
