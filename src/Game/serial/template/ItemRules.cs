using Engine;
using Vorn.Data.User;
using Vorn.Defaine;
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
public class BattleItemData
{
    public virtual bool IsChangeNameColor(int commandId, int contentId) => false;

    public virtual Color GetTextColor(int commandId, int contentId) => TextColors.White;

    public virtual bool IsAddToMessage(int commandId, int contentId) => false;

    public virtual string GetAddToMessage(int commandId, int contentId) => "";
}

/// <summary>Who buys much may pay less.</summary>
public class ShopDiscountData
{
    public virtual int GetDiscountPrice(int itemPrice, int count) => itemPrice * count;

    public virtual float GetDiscountPercent(int count) => 1;

    public virtual bool IsBuyDiscountCount(int price, int count) => false;
}

/// <summary>Stones that teach, and make their bearer stronger at each level.</summary>
public class MagicStoneData
{
    public virtual IEnumerable<int> GetAllIds() => [];

    public virtual ParameterType GetParameterType(int contentId) => ParameterType.Non;

    public virtual int GetParameterValue(int contentId, int value) => value;

    public virtual int GetAbilityId(int contentId) => 0;

    public virtual int GetLearnigValueMax() => 0;

    public virtual int GetBonusBaseValue(int contentId) => 0;

    public virtual string GetMagicBonusMessageId(int contentId) => "";
}

sealed class NoMagicStones : MagicStoneData
{
    public override int GetParameterValue(int contentId, int value) => 0;
}
