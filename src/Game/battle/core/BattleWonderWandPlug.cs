using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>Which wonder the wand works next. It goes on where it was, in the next battle and in a saved game.</summary>
public sealed partial class BattleWonderWandPlug
{
    static readonly int[] wonderWandOrderAbilityIdList = [Rows.Ability.candle, .. Enumerable.Range(Rows.Ability.rinse, 34)];

    static int Current
    {
        get => UserDataManager.Instance.WonderWandIndex;
        set => UserDataManager.Instance.WonderWandIndex = value;
    }

    public int GetCurrentAbilityId() => wonderWandOrderAbilityIdList[Current];

    public Ability? GetCurrentAbility() => MasterManager.GetData<Ability>(GetCurrentAbilityId());

    public Ability? GetCurrentAbilityAndSetNext()
    {
        var ability = GetCurrentAbility();
        Current = (Current + 1) % wonderWandOrderAbilityIdList.Length;
        return ability;
    }
}
