using Vorn.Data.User;
namespace Vorn.Management;

/// <summary>Changes the abilities that a party owns in common, in games whose party does.</summary>
public sealed class OwnedAbilityClient
{
    /// <summary>The game in progress, if it keeps such a list.</summary>
    public interface IOwnedAbilityClient
    {
        List<OwnedCharacterData> GetOwnedCharacterList();
        List<OwnedAbility> GetNormalOwnedAbilityList();
    }

    static List<OwnedAbility>? Owned => ((object)UserDataManager.Instance as IOwnedAbilityClient)?.GetNormalOwnedAbilityList();

    public void Initialize() => Owned?.Clear();

    public void UpdateSortList(IEnumerable<OwnedAbility> target)
    {
        OwnedAbility[] sorted = [.. target]; // may be the list itself
        Owned?.Clear();
        Owned?.AddRange(sorted);
    }

    /// <summary>Abilities are learned by characters, never counted.</summary>
    public void AddOwnedAbility(int contentId, int count) { }
}
