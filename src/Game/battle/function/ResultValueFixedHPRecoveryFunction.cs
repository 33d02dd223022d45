using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;
namespace Vorn.Battle.Function;

/// <summary>Restores a share of the HP that the user, or the target, can have.</summary>
public sealed class ResultValueFixedHPRecoveryFunction : FunctionBase
{
    const int user = 1, percentOfMaximum = 4;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        if (Value2 == percentOfMaximum) calcResult.SetStatus(Value3 * (Value1 == user ? attack : target).ConfirmedMaxHp() / 100, HitType.Recovery, isValueOverFlow: true);
        else calcResult.SetStatus(0, HitType.Miss);
    }

    public override void UpdateParameter()
    {
        if (calcResult.HitType == HitType.Recovery) target.CurrentHP += calcResult.GetValue(true);
    }
}
