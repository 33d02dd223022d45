using Engine;
using Vorn.Data.User;
using Vorn.UI;

namespace Serial.Template.Management;

public class UseItemData
{
    public virtual bool IsUseLearningAbility(int contentId, int targetCharacterId) => false;
}

public class ItemFilterData
{
    public virtual bool IsCharacterUsageRestrictions(OwnedCharacterData user, OwnedItemData targetItem) => true;
}

public class WarehouseData
{
    public virtual bool IsWarehouseTarget(int contentId) => true;
}

/// <summary>How battles write the names of items.</summary>
public partial class BattleItemData
{
    public virtual Color GetTextColor(int commandId, int contentId) => TextColors.White;

    public virtual bool IsAddToMessage(int commandId, int contentId) => false;

    public virtual string GetAddToMessage(int commandId, int contentId) => "";
}

/// <summary>Who buys much may pay less.</summary>
public partial class ShopDiscountData
{
    public virtual int GetDiscountPrice(int itemPrice, int count) => itemPrice * count;
}

/// <summary>Stones that teach, and make their bearer stronger at each level.</summary>
public partial class MagicStoneData
{
    public virtual int GetLearnigValueMax() => 0;
}

sealed partial class NoMagicStones : MagicStoneData;
