using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What something would do for a member: a value before and after. Who has it already, or cannot use it, gains nothing.</summary>
public readonly record struct Fitting(bool IsPossible, bool IsOwn, int Now, int Then)
{
    static readonly OwnedCharacterClient client = new();

    /// <summary>The value that counts for it.</summary>
    public static ParameterType ValueOf(OwnedItemData thing) => thing.Weapon is null ? ParameterType.Defense : ParameterType.Attack;

    public static Fitting Of(OwnedCharacterData member, OwnedItemData thing)
    {
        int now = ParameterUtility.GetValue(member, ValueOf(thing));
        bool isOwn = EquipUtility.IsEquipped(member, thing.ContentId),
            isPossible =
                EquipUtility.CanEquipped(thing, member.JobId)
                || ProviderManager.Instance.JobInfomationProvider.CanEquipped(member, thing.ContentId);
        return new(isPossible, isOwn, now, isPossible && !isOwn ? With(member, thing, now) : now);
    }

    /// <summary>In the first place where it is better than what is worn there; else in the last one where it fits.</summary>
    static int With(OwnedCharacterData member, OwnedItemData thing, int now)
    {
        bool isForBothHands = thing.Weapon is not null && member.GetEquipDominantArmType() == EquipDominantType.Ambidextrous;
        int then = now;
        foreach (var slot in EquipUtility.GetCanEquipSlots(thing.PartsGroup, member.GetDominantArm(), isForBothHands))
        {
            var wearer = new OwnedCharacterData(member);
            client.SetEquip(wearer, UserDataManager.Instance.GetOwnedItemsClone(), slot, thing, isTemporaryEquipment: true);
            then = ParameterUtility.GetValue(wearer, ValueOf(thing));
            if (then > now)
                break;
        }
        return then;
    }

    /// <summary>Craft has no value; it is known or not.</summary>
    public static Fitting Of(OwnedCharacterData member, Ability craft, int contentId) =>
        new(
            AbilityUtility.CanEquipped(MasterManager.GetData<JobGroup>(craft.UseJobGroupId), member.JobId),
            ProviderManager.Instance.JobInfomationProvider.IsEquipped(member, contentId),
            0,
            0
        );
}
