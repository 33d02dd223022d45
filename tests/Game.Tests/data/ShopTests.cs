/*
 * Runs a small shop of four products on tables filled in the constructor, and checks its list, its
 * prices and the buying and selling against the shared user data. ShopUtility takes product ids to
 * buy but a stock entry to sell.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class ShopTests : IDisposable
{
    readonly Party party = new();

    public void Dispose() => party.Dispose();

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// Runs after the party field is set, so these rows come after whatever the Party put in place.
    /// Product 2 points to content 99, which has no row.
    /// </summary>
    public ShopTests()
    {
        Tables.Fill<Item>("id=1 buy=100 sell=50 menu_function_group_id=3");
        Tables.Fill<Content>("id=1 type_id=1 type_value=1", $"id={Fire} type_id=4 type_value={Fire}", "id=3 type_id=5");
        Tables.Fill<FunctionGroup>("id=3 function1_id=47");
        Tables.Fill<Product>(
            "id=1 group_id=7 content_id=1 coefficient=20",
            "id=2 group_id=7 content_id=99",
            $"id=3 group_id=7 content_id={Fire} coefficient=30",
            "id=4 group_id=7 content_id=3 coefficient=5"
        );
    }

    [Fact]
    public void A_shop_lists_what_exists()
    {
        var products = ShopUtility.GetProducts(7);
        // The coefficient is added to the item's price: 100 + 20 = 120, and 0 + 30 for the spell.
        // Product 2 is left out.
        Assert.Equal([(1, 120, 50), (3, 30, 0), (4, 5, 0)], products.Select(p => (p.ProductId, p.Buy, p.Sell)));
        Assert.Equal((ContentType.MagicItem, ContentType.Item), (ShopUtility.GetContentType(products), ShopUtility.GetContentType([])));
    }

    [Fact]
    public void Buying_costs_only_what_comes_in()
    {
        party.Join(1);
        Data.OwendGil = 1000;
        Assert.True(ShopUtility.BuyItem(1, 3));
        // Three at 120 cost 360 of the 1000. Six more would need 720, above the 640 left.
        Assert.Equal((640, 3), (Data.OwendGil, Data.SearchOwnedItem(1)!.Count));
        Assert.False(ShopUtility.BuyItem(1, 6));
        Data.SearchOwnedItem(1)!.Count = 98;
        Assert.False(ShopUtility.BuyItem(1, 2)); // no room
        Assert.True(ShopUtility.BuyItem(3, 1));
        Assert.False(ShopUtility.BuyItem(3, 1)); // known already
        // The refused purchases took no money; 30 went for the spell.
        Assert.Equal((610, 98), (Data.OwendGil, Data.SearchOwnedItem(1)!.Count));
        Assert.Equal(Fire, Assert.Single(Data.OwnedCharacterList[0].OwnedAbilityList).Ability.Id);
        Assert.True(ShopUtility.Sell(Data.SearchOwnedItem(1)!, 98));
        Assert.Null(Data.SearchOwnedItem(1));
        // 98 pieces at 50 bring 4900 on top of 610.
        Assert.Equal(5510, Data.OwendGil);
    }

    [Fact]
    public void Worn_pieces_are_not_for_sale()
    {
        // The constructor's Content rows have none for Ring, so a new Party is set up. The class
        // disposes the first one again at the end, so Dispose must bear a second call.
        party.Dispose();
        using var world = new Party();
        var hero = world.Join(1, Ring, Ring, Ring);
        Wear(hero, Vorn.Defaine.EquipSlotType.Slot6, Ring);
        var ring = Data.SearchOwnedItem(Ring)!;
        // One of the three is worn, so two may go, and what is left cannot be sold.
        Assert.False(ShopUtility.Sell(ring, 3));
        Assert.True(ShopUtility.Sell(ring, 2));
        Assert.False(ShopUtility.IsSale(ring));
    }
}
