using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What the rules ask of a running battle.</summary>
public interface ICurrentBattle : IFight
{
    /// <summary>The unit has brought this over the battle, and it lasts.</summary>
    bool IsUser(FieldConditionType type, BattleUnitData unit) => false;

    /// <summary>The act that is being carried out.</summary>
    BattleActData? StagingAct => null;

    /// <summary>The party's things as they are in this battle, and how one of them is used up.</summary>
    IReadOnlyCollection<OwnedItemData> HaveItems => [];
    void UseItem(OwnedItemData item) { }
}
