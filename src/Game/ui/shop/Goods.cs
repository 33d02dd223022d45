/*
 * Turns a shop product or an owned thing into one record, so that the counter can list, describe
 * and trade both in the same way. The two Of methods work out the numbers from the purse and the
 * bags of that moment, and the record doesn't follow later changes; after a trade it must be built
 * anew. Most decides whether an entry can be chosen, and WhyNot words the refusal where it is
 * zero. A set Product marks the buying side. GoodsRow writes an entry into its labels, two of
 * which mean something else for craft.
 */
using System.Globalization;
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Something on the counter: for sale, or what the party could part with.</summary>
public sealed record Goods(int ContentId, string Name, string About, int Price)
{
    /// <summary>For what is for sale.</summary>
    public ShopProductData? Product { get; init; }

    /// <summary>None for craft.</summary>
    public OwnedItemData? Thing { get; init; }
    public Ability? Craft { get; init; }
    public int InBags { get; init; }
    public int Worn { get; init; }

    /// <summary>As many can change hands at once.</summary>
    public int Most { get; init; }
    /// <summary>
    /// Being in the owned list is not enough: as long as another member can still buy the craft,
    /// Most is above zero and the row names who has it instead.
    /// </summary>
    public bool IsKnown => Craft is not null && Most == 0 && Data.OwnedMagicList.Contains(ContentId);

    /// <summary>Whoever brought it along; the others can still learn it.</summary>
    public string KnownBy =>
        Data.OwnedCharacterList.Find(c => c.OwnedAbilityList.Exists(a => a.Ability.Id == Craft?.Id)) is { } member ? member.Name : "";
    public bool IsWearable => Thing is { Item: null };

    /// <summary>The trades that may wear it.</summary>
    public string Wearers => Thing is { } thing ? Trades(j => EquipUtility.CanEquipped(thing, j.Id)) : "";

    /// <summary>What single members would learn from it. Where a shop teaches the whole party there is nothing to compare.</summary>
    public (Ability Craft, int ContentId)? Lesson
    {
        get
        {
            // Craft on the counter is a lesson only where the shop lets a member be picked;
            // otherwise the whole party gets it and null is returned.
            if (Craft is not null)
                return SystemConfig.Instance.IsShopToSelectAbilityTarget() ? (Craft, ContentId) : null;
            // A thing counts as a lesson if its first function teaches an ability; the second
            // value then holds the ability's id. The pattern also fails on null, so things without
            // such a function end here.
            var use = MasterManager.GetData<FunctionGroup>(Thing?.Item?.MenuFunctionGroupId ?? 0);
            if (use is not { Function1Id: (int)FunctionType.LearningAbility, Function1Value2: var taught })
                return null;
            var ability = MasterManager.GetData<Ability>(taught);
            var content = ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, taught);
            return ability is null || content is null ? null : (ability, content.Id);
        }
    }

    static UserDataManager Data => UserDataManager.Instance;

    public static Goods Of(ShopProductData product)
    {
        // Important things are kept in a collection of their own, so both are searched; found in
        // neither, the count is taken as zero.
        var owned = Data.SearchOwnedItem(product.ContentId) ?? Data.ImportantOwendItems.GetValueOrDefault(product.ContentId);
        var craft = product.ContentType == ContentType.Ability ? MasterManager.GetData<Ability>(product.ContentValue) : null;
        // Worn pieces take up room, too. With a maximum of 99, 95 owned, a price of 300 and 1000
        // in the purse, room is 4 and most is 3. A price of zero skips the division, and a limit
        // of zero means none.
        int room = craft is not null ? 1 : SystemConfig.Instance.GetItemMaxCount() - (owned?.Count ?? 0);
        int most = product.Buy == 0 ? room : Math.Min(room, Data.OwendGil / product.Buy);
        if (product.Limit != 0)
            most = Math.Min(most, product.Limit);
        var thing = product.Content is { } content ? new OwnedItemClient().CreateOwnedItem(content, 1) : null;
        string about = craft is null ? product.ProductMessage : $"{TradesFor(craft)}\n{product.ProductMessage}";
        return new(product.ContentId, thing?.Name ?? product.ProductName, about, product.Buy)
        {
            Product = product,
            Thing = thing,
            Craft = craft,
            InBags = (owned?.Count ?? 0) - (owned?.EquipCount ?? 0),
            Worn = owned?.EquipCount ?? 0,
            Most = ShopUtility.CanBuy(product) ? Math.Max(most, 0) : 0,
        };
    }

    /// <summary>Those whose own command is of its kind.</summary>
    static string TradesFor(Ability craft) =>
        Trades(j => MasterManager.GetData<Command>(j.ChangeCommandAt(2)) is { } own && CraftKind.Reaches([own], craft));

    static string Trades(Func<Job, bool> isFor) =>
        string.Join(" / ", MasterManager.GetList<Job>().Where(isFor).Select(static j => MenuText.Named(j.MesIdName)));

    public static Goods Of(OwnedItemData owned)
    {
        int free = owned.Count - owned.EquipCount,
            room = SystemConfig.Instance.GetGilMaxCount() - Data.OwendGil;
        // Product stays null, which tells WhyNot and the trade that this is a sale. Worn pieces
        // can't be sold, and the purse must hold the proceeds: 5 free pieces at 100 with room for
        // 250 give 2. A price of zero must not reach the division.
        return new(owned.ContentId, owned.Name, owned.Deiscription, owned.Sell)
        {
            Thing = owned,
            InBags = free,
            Worn = owned.EquipCount,
            Most =
                !ShopUtility.IsSale(owned) ? 0
                : owned.Sell == 0 ? free
                : Math.Min(free, room / owned.Sell),
        };
    }

    /// <summary>Why none of it can change hands.</summary>
    public string WhyNot() => MenuText.Of(Product is null ? WhyNotSold() : WhyNotBought());

    string WhyNotSold()
    {
        // The order matters: a precious thing is refused even if some are free, and the full purse
        // is only what remains once the other two are ruled out.
        if (ShopUtility.IsPrecious(Thing!))
            return "MENU_ITEM_THROW_NOT";
        return InBags == 0 ? "MENU_SHOP_ALL_WORN" : "MENU_SHOP_PURSE_FULL";
    }

    string WhyNotBought()
    {
        if (IsKnown)
            return "MENU_SHOP_LEARNED";
        return Data.OwendGil < Math.Max(Price, 1) ? "MENU_SHOP_TOO_DEAR" : "MENU_SHOP_NO_ROOM";
    }
}

/// <summary>A thing with its price, or craft with its level.</summary>
public sealed partial class GoodsRow : ChoiceRow<Goods>
{
    const string none = "-";

    partial IconTextView iconTextView { get; set; }
    partial Label priceText { get; set; }
    partial Label haveText { get; set; }
    partial Label wornText { get; set; }

    protected override void Show(Goods entry)
    {
        iconTextView.SetIconText(entry.Name);
        priceText.Text = Text(entry.Price);
        // For craft these two columns hold its level and who knows it; ShopScreen.ShowGoods
        // changes their captions to match.
        if (entry.Craft is { } craft)
            (haveText.Text, wornText.Text) = (Text(craft.AbilityLv), entry.IsKnown ? MenuText.Of("MENU_SHOP_LEARNED") : entry.KnownBy);
        else
            (haveText.Text, wornText.Text) = (OrNone(entry.InBags), entry.IsWearable ? OrNone(entry.Worn) : "");
    }

    static string OrNone(int count) => count == 0 ? none : Text(count);

    static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    protected override void SetTextColor(Color color)
    {
        iconTextView.SetTextColor(color);
        // The price stays white while the row can be chosen, whatever colour the name gets.
        priceText.Color = IsEnable ? TextColors.White : color;
    }
}
