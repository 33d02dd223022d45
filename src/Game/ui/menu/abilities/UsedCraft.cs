using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>A member's craft, paid by him.</summary>
public sealed class UsedCraft(int userId, OwnedAbility craft) : IRemedy
{
    static readonly OwnedCharacterClient client = new();

    public string Name => ContentUtitlity.NameWithIcon(craft.Content);
    public string Description => MenuText.Named(craft.MesIdDescription);
    public int Number => craft.Ability.UseValue;
    public int Left =>
        UserDataManager.Instance.OwnedCharacterList.Find(c => c.Id == userId) is { } user && AbilityUtility.CanUseMenuAbility(user, craft)
            ? 1
            : 0;
    public bool IsForAll => false;
    public bool CanBeForAll => BattleTargetSelectUtility.IsMemberAll((AbilityRangeType)craft.Ability.RengeId);
    public int Sound => craft.Ability.MenuSeAssetId;

    public bool Helps(int memberId) => client.IsUseAbility(craft.Ability.Id, userId, memberId, false);

    public void Use(params int[] memberIds) => client.UseAbilityByValue(userId, craft.Ability.Id, Array.FindAll(memberIds, Helps), false);
}
