using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

/// <summary>An act of a fight, as far as it matters after the fight.</summary>
public interface IAct
{
    Command? Command { get; }
    List<Ability> abilityList { get; }
    List<OwnedItemData> itemList { get; }
    bool isCopiedAct { get; }
}
