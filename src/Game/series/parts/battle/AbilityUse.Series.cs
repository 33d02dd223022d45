namespace Vorn.Management;

partial class AbilityUse
{
    /// <summary>Uses an ability that costs uses of its level.</summary>
    public static bool UseAbility(this OwnedCharacterClient client, int characterId, int abilityId, int[] targetIds) =>
        Use(client, characterId, abilityId, targetIds, false, (user, ability) =>
            user.Parameter.CurrentMpCountList.GetValueOrDefault(ability.AbilityLv)
        );
}
