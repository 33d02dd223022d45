/*
 * Chooses template name prefixes for the shop and buys by product id. The purchase methods build
 * the product data through Find and pass it to the overloads that take it; when Find gives null
 * they return false and try no purchase.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine.Content;

namespace Vorn.Systems;

partial class ShopUtility
{
    /// <summary>The beginning of the names of the shop's templates.</summary>
    public static string GetTemplateKey(ContentType type) =>
        type switch
        {
            ContentType.Item => "item",
            ContentType.Weapon or ContentType.Armor => "equip",
            ContentType.Ability => "magic",
            ContentType.MagicItem => "magic_item",
            _ => "",
        };

    public static bool BuyItem(int productId, int count) => Find(productId) is { } product && BuyItem(product, count);

    public static bool BuyMagic(int productId, int targetCharacterId, int slotType) =>
        Find(productId) is { } product && BuyMagic(product, targetCharacterId, slotType);

    /// <summary>
    /// Only a missing product row is caught here; the content row is handed to CreateProductData as
    /// the lookup returned it.
    /// </summary>
    static ShopProductData? Find(int productId) =>
        MasterManager.GetData<Product>(productId) is { } product
            ? CreateProductData(product, MasterManager.GetData<Content>(product.ContentId))
            : null;
}
