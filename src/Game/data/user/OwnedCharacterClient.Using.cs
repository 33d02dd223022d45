using Vorn.Data.User;

namespace Vorn.Management;

// Abilities outside battle: the user pays.
partial class OwnedCharacterClient
{
    /// <summary>Uses an ability that has no target: the member pays, and the caller does the rest.</summary>
    public void UseNontarget(int characterId, int abilityId, Action<bool>? callback)
    {
        var user = Find(characterId);
        var owned = user?.OwnedAbilityList.Find(a => a.Ability.Id == abilityId);
        if (owned != null)
            ConsumptionExecution(user!, owned);
        callback?.Invoke(owned != null);
    }

    public void ConsumptionExecution(OwnedCharacterData user, OwnedAbility useAbility)
    {
        var (ability, counts) = (useAbility.Ability, user.Parameter.CurrentMpCountList);
        if (SystemConfig.Instance.AbilityConsumptionType == NumericalDisplayType.QuantitySystem)
            user.Parameter.CurrentMP -= ability.UseValue;
        else if (counts.TryGetValue(ability.AbilityLv, out int left))
            counts[ability.AbilityLv] = Math.Max(left - ability.UseValue, 0);
    }
}
