using Serial;
using Vorn.Battle;
using Vorn.Data.User;

namespace Vorn.Management;

/// <summary>What equipment and support abilities change in battle.</summary>
public partial class PassiveContentProvider
{
    /// <summary>What an ability costs this member.</summary>
    public virtual int GetMPDiameter(OwnedCharacterData? targetData, int baseValue) => baseValue;

    /// <summary>How likely a battle begins in this way.</summary>
    public virtual int GetPreeMptiveWeight(
        IReadOnlyCollection<OwnedCharacterData> targetDatum,
        BattlePopPlug.PreeMptiveState preeMptiveState,
        int baseValue
    ) => baseValue;

    public virtual int GetGil(IEnumerable<OwnedCharacterData> targetData, int baseValue) => baseValue;

    /// <summary>Conditions with which the member begins a battle.</summary>
    public virtual int[] GetPassiveCondiiton(OwnedCharacterData targetData) => [];

    /// <summary>How the member strikes back; null if it does not.</summary>
    public virtual CounterActAction? GetActSelectByPassive(OwnedCharacterData targetData) => null;

    /// <summary>Who decides in place of the player; null for the player.</summary>
    public virtual ActSelect? GetActSelectByCondition(BattleUnitData targetData) => null;
}

/// <summary>Those rules of the running title.</summary>
public static class PassiveContentManagement
{
    public static PassiveContentProvider Instance => ProviderManager.Instance.Rules<PassiveContentProvider>();
}
