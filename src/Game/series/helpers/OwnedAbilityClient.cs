using Vorn.Data.User;

namespace Vorn.Management;

/// <summary>Changes the abilities that a party owns in common, in games whose party does.</summary>
public sealed class OwnedAbilityClient(OwnedAbilityClient.IOwnedAbilityClient party)
{
    /// <summary>The game in progress, as far as it keeps such a list.</summary>
    public interface IOwnedAbilityClient
    {
        List<OwnedCharacterData> GetOwnedCharacterList();
        List<OwnedAbility> GetNormalOwnedAbilityList();
    }

    public void Initialize() => party.GetNormalOwnedAbilityList().Clear();

    public void UpdateSortList(IEnumerable<OwnedAbility> target)
    {
        OwnedAbility[] sorted = [.. target]; // may be the list itself
        Initialize();
        party.GetNormalOwnedAbilityList().AddRange(sorted);
    }

    /// <summary>Abilities are learned by characters, never counted.</summary>
    public void AddOwnedAbility(int contentId, int count) { }
}
