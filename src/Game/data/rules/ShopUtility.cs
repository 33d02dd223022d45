/*
 * Turns the product rows of a shop group into priced lines and carries out trades on the party's
 * goods and gil. GetProducts builds the lines, and the CanBuy and IsSale checks answer whether a
 * line or an owned item can be chosen, without changing anything. BuyItem, BuyMagic and Sell do
 * the trade and make their own checks first. Goods or ability are handed over before gil is taken,
 * so a refusal on the way returns false with the purse untouched. State is read through
 * UserDataManager and changed through OwnedItemClient and OwnedCharacterClient.
 */
using Engine;
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>What shops sell, and buying and selling. What cannot be done changes nothing and costs nothing.</summary>
public static partial class ShopUtility
{
    /// <summary>How fast the buttons for the count repeat.</summary>
    public const float ShopTradeAcceleration = 0.007f,
        ShopTradeWaitLowerLimit = 0.0125f;

    static readonly MasterIndex<Product, int> products = new(r => r.GroupId);

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// A product whose content row is missing becomes null in CreateProductData, and OfType drops
    /// it, so the list can be shorter than the group.
    /// </summary>
    public static List<ShopProductData> GetProducts(int groupId) =>
        [.. products[groupId].Select(p => CreateProductData(p, MasterManager.GetData<Content>(p.ContentId))).OfType<ShopProductData>()];

    public static ShopProductData? CreateProductData(Product? product, Content? content)
    {
        if (product is null || content is null)
            return null;
        // Each kind keeps its prices in its own table, found by TypeValue. A missing row fails its
        // when clause and falls through to (0, 0), as does a kind not listed, so the product is
        // still offered, at its coefficient alone.
        var (buy, sell) = (ContentType)content.TypeId switch
        {
            ContentType.Item when MasterManager.GetData<Item>(content.TypeValue) is { } row => (row.Buy, row.Sell),
            ContentType.Weapon when MasterManager.GetData<Weapon>(content.TypeValue) is { } row => (row.Buy, row.Sell),
            ContentType.Armor when MasterManager.GetData<Armor>(content.TypeValue) is { } row => (row.Buy, row.Sell),
            ContentType.Ability when MasterManager.GetData<Ability>(content.TypeValue) is { } row => (row.Buy, row.Sell),
            _ => (0, 0),
        };
        // The coefficient is added to the buying price and not multiplied: a row price of 100 with
        // a coefficient of 20 costs 120. The selling price stays that of the row.
        return new(
            product.Id,
            content,
            ContentUtitlity.NameWithIcon(content),
            ContentUtitlity.Text(content.MesIdDescription),
            buy + product.Coefficient,
            sell,
            product.PurchaseLimit
        );
    }

    /// <summary>The first product tells what kind of shop it is; items that teach make a magic shop.</summary>
    public static ContentType GetContentType(IReadOnlyList<ShopProductData> list)
    {
        // An empty shop has no first product to judge by and counts as an item shop.
        if (list.Count == 0)
            return ContentType.Item;
        var first = list[0];
        return first.ContentType == ContentType.Item && Teaches(first.ContentValue) ? ContentType.MagicItem : first.ContentType;
    }

    /// <summary>
    /// Follows the item to its menu function group and looks at the first function only; a missing
    /// item or group means that it doesn't teach.
    /// </summary>
    static bool Teaches(int itemId) =>
        MasterManager.GetData<Item>(itemId) is { } item
        && MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId)?.Function1Id == (int)FunctionType.LearningAbility;

    /// <summary>
    /// Magic counts as the party's when the configuration asks for no target; it is then checked
    /// against the owned magic list instead of an item count.
    /// </summary>
    static bool IsPartyMagic(ShopProductData product) =>
        product.ContentType == ContentType.Ability && !SystemConfig.Instance.IsShopToSelectAbilityTarget();

    /// <summary>Whether the product can be chosen. Even what is free asks for a coin in the purse.</summary>
    public static bool CanBuy(ShopProductData product) =>
        Data.OwendGil >= Math.Max(product.Buy, 1) && CanBuy(Data.OwendGil, product, Data.SearchOwnedItem(product.ContentId));

    /// <summary>
    /// Asks about one piece at the undiscounted price. Party magic can be owned once, so having it
    /// rules it out; everything else needs room for one more.
    /// </summary>
    public static bool CanBuy(int gil, ShopProductData product, OwnedItemData? owned) =>
        gil >= product.Buy && (IsPartyMagic(product) ? !Data.OwnedMagicList.Contains(product.ContentId) : IsThePossessionCount(owned));

    /// <summary>Whether there is room for one more.</summary>
    public static bool IsThePossessionCount(OwnedItemData? owned) => owned is null || owned.Count < SystemConfig.Instance.GetItemMaxCount();

    /// <summary>Whether the party doesn't part with it.</summary>
    public static bool IsPrecious(OwnedItemData owned) =>
        (owned.Weapon?.SalesNotPossible ?? owned.Armor?.SalesNotPossible ?? owned.Item?.SalesNotPossible) == 1;

    /// <summary>
    /// At least one piece must be unequipped, and the price of one piece must fit under the gil
    /// limit: with a limit of 1000, a purse of 950 and a price of 60, only 50 fit and the sale is
    /// not offered.
    /// </summary>
    public static bool IsSale(OwnedItemData owned) =>
        !IsPrecious(owned) && owned.Count != owned.EquipCount && SystemConfig.Instance.GetGilMaxCount() - Data.OwendGil >= owned.Sell;

    public static bool BuyItem(ShopProductData product, int count)
    {
        if (count <= 0)
            return Refuse("ShopUtility BuyItem Error : count is zero");
        // The provider gives the price of the whole count, so this cost and not Buy times count is
        // both checked and taken.
        int cost = ProviderManager.Instance.ShopDiscountProvider.GetDiscountPrice(product.Buy, count);
        if (!BuyCommon(product, cost))
            return false;
        if (product.ContentType == ContentType.Ability)
        {
            // Magic in BuyItem goes by the content id, whereas BuyMagic hands the ability id in
            // ContentValue to the character.
            if (Data.OwnedMagicList.Contains(product.ContentId))
                return Refuse($"ShopUtility BuyItem Error : magic {product.ContentId} already owned");
            new OwnedItemClient().AddAbility(product.ContentId);
        }
        else
        {
            // Ordinary goods are searched first, then the important ones; what is in neither
            // counts as 0. The sum may reach the maximum but not pass it: with a maximum of 99,
            // owning 95 allows 4 more and refuses 5.
            if (
                ((Data.SearchOwnedItem(product.ContentId) ?? Data.ImportantOwendItems.GetValueOrDefault(product.ContentId))?.Count ?? 0)
                    + count
                > SystemConfig.Instance.GetItemMaxCount()
            )
                return Refuse($"ShopUtility BuyItem Error : no room for {count} of {product.ContentId}");
            // Content can't be null here, because BuyCommon has refused such a product.
            new OwnedItemClient().AddOwnedItem(product.Content!, count);
        }
        new OwnedItemClient().RemoveGil(cost);
        return true;
    }

    /// <summary>Whether the money is there for something that exists.</summary>
    public static bool BuyCommon(ShopProductData product, int cost) =>
        Data.OwendGil < cost
            ? Refuse("ShopUtility BuyCommon Error : Not enough gil")
            : product.Content != null || Refuse($"ShopUtility BuyCommon Error : content not found product id = {product.ProductId}");

    /// <summary>Sells magic straight into a place of one member.</summary>
    public static bool BuyMagic(ShopProductData product, int targetCharacterId, int slotType)
    {
        if (!BuyCommon(product, product.Buy))
            return false;
        if (product.ContentType != ContentType.Ability)
            return Refuse("ShopUtility BuyCommon Error : content not ability");
        if (MasterManager.GetData<Ability>(product.ContentValue) is null)
            return Refuse($"ShopUtility BuyCommon Error : ability not found : content value = {product.ContentValue}");
        // SetAbility stands last in the chain, so it runs only with a character and a slot given.
        // If it fails, the method returns before any gil is taken.
        if (
            targetCharacterId == 0
            || slotType == 0
            || !new OwnedCharacterClient().SetAbility(targetCharacterId, product.ContentValue, (AbilitySlotType)slotType)
        )
            return false;
        new OwnedItemClient().RemoveGil(product.Buy);
        return true;
    }

    public static bool Sell(OwnedItemData item, int count)
    {
        if (count <= 0)
            return Refuse("ShopUtility Sell Error : count is zero");
        // The argument only names the content; counts and price are read from the party's own
        // entry.
        if (Data.SearchOwnedItem(item.ContentId) is not { } owned)
            return Refuse($"ShopUtility Sell Error : data not Owned : ContentId = {item.ContentId}");
        if (owned.Count < count)
            return Refuse($"ShopUtility Sell Error : count not enough : limit count  = {owned.Count}");
        // Equipped pieces can't be sold: of 3 owned with 2 equipped, selling 1 leaves 2 and
        // passes, selling 2 leaves 1 and is refused.
        if (owned.Count - count < owned.EquipCount)
            return Refuse($"ShopUtility Sell Error : EquipCount Less than: limit EquipCount  = {owned.EquipCount}");
        int value = count * owned.Sell;
        new OwnedItemClient().RemoveOwnedItem(owned.ContentId, count);
        new OwnedItemClient().AddGil(value);
        Log.Info($"ShopUtility Sell result : get value  = {value}");
        return true;
    }

    /// <summary>
    /// Returns false in every case, so that a check can log and fail within a single expression, as
    /// after the || in BuyCommon.
    /// </summary>
    static bool Refuse(string why)
    {
        Log.Error(why);
        return false;
    }
}
