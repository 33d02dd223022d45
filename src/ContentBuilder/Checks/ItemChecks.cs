/*
 * Checks that items, weapons, armor, abilities and commands fit together with the tables that let
 * them be owned, worn, used and sold. 'content' is the hub: a row names a kind (type_id) and a row
 * of that kind (type_value), and Contents follows this link in both directions. Shops goes the
 * same way from a product through its content to a price. The parsed rows serve for most
 * questions, the raw tables where a column is read as text or a row is looked up by table name.
 */
using ContentBuilder.Tables;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>Things that can be owned, worn, used and bought.</summary>
static class ItemChecks
{
    /// <summary>Everything that can be owned has exactly one number among the contents.</summary>
    public static IEnumerable<Problem> Contents(GameData data)
    {
        // With an empty 'content' table each item, weapon and armor would be reported below, so
        // the check waits until somebody fills it.
        if (!data.Uses<Content>())
            yield break;
        // The key is the pair of kind and number, because numbers repeat between tables: item 5 is
        // (1, 5) and weapon 5 is (2, 5).
        var owned = data.All<Content>().ToLookup(c => (c.TypeId, c.TypeValue));
        // These are the kinds that TableOf knows. Each doubled pair gives one problem, placed at
        // its last row and naming its first; with three rows the middle one is not named.
        foreach (var twice in owned.Where(c => c.Key.TypeId is 1 or 2 or 3 or 4 or 7 && c.Count() > 1))
            yield return data.Wrong(twice.Last(), $"stands for the same thing as row {twice.First().Id}");
        // Kinds for which TableOf gives null have no table to look in and are passed over.
        foreach (var content in data.All<Content>())
            if (TableOf(content.TypeId) is { } table && data.Tables.Find(table, content.TypeValue) is null)
            {
                string nearest = TableChecks.Nearest(data.Tables[table].Select(r => r.Id), content.TypeValue);
                yield return data.Wrong(content, $"type_value {content.TypeValue} leads nowhere, '{table}' has {nearest}");
            }
        var sorted = data.All<NameSort>().Select(n => n.ContentId).ToHashSet();
        foreach (var content in data.All<Content>().Where(c => c.TypeId is 1 or 4 && !sorted.Contains(c.Id)))
            yield return data.Wrong(content, "'name_sort' leaves it out, so menus that sort by name lose it");
        foreach (var problem in Lacking(data.All<Item>(), 1).Concat(Lacking(data.All<Weapon>(), 2)).Concat(Lacking(data.All<Armor>(), 3)))
            yield return problem;

        // The other direction: from a row to its content. The type handed in has to be the number
        // that TableOf gives to the same table, or the pairs in 'owned' would never match.
        IEnumerable<Problem> Lacking<T>(MasterTable<T> rows, int type)
            where T : MasterBase, IMasterRow<T> =>
            rows.Where(r => !owned.Contains((type, r.PrimaryKey())))
                .Select(r =>
                    data.Wrong(r, $"nobody can own it without a number in the column 'content'; {DerivedRows.Free(data.Tables)} is free")
                );
    }

    /// <summary>Where things of a kind have their own rows.</summary>
    static string? TableOf(int type) =>
        type switch
        {
            1 => "item",
            2 => "weapon",
            3 => "armor",
            4 => "ability",
            7 => "command",
            _ => null,
        };

    /// <summary>An empty place on the body holds a piece that counts as nothing.</summary>
    public static IEnumerable<Problem> NothingWorn(GameData data)
    {
        if (!data.Uses<PartsGroup>())
            yield break;
        // Weapons and armor of type 2 are the pieces that stand for 'nothing worn'; their parts
        // groups tell which slots they fit.
        int[] groups =
        [
            .. data.All<Weapon>().Where(w => w.TypeId == 2).Select(w => w.PartsGroupId),
            .. data.All<Armor>().Where(a => a.TypeId == 2).Select(a => a.PartsGroupId),
        ];
        // One fitting group is enough for a slot. A parts group id without a row gives null here
        // and fits nothing.
        for (int slot = 1; slot <= 6; slot++)
            if (!groups.Any(g => data.All<PartsGroup>()[g] is { } parts && Fits(parts, slot)))
                yield return GameData.Missing<PartsGroup>($"no piece of type 2 ('nothing worn') fits slot {slot}");
        foreach (var c in data.All<CharacterStatus>())
            for (int slot = 1; slot <= 6; slot++)
                if (c.ContentIdAt(slot) == 0)
                    yield return data.Wrong(c, $"content_id{slot} is 0; 'nothing worn' is a content, too");
    }

    /// <summary>
    /// Callers count slots from 1 to 6, so the last arm stands for slot 6.
    /// </summary>
    static bool Fits(PartsGroup parts, int slot) =>
        slot switch
        {
            1 => parts.Equip1Possible,
            2 => parts.Equip2Possible,
            3 => parts.Equip3Possible,
            4 => parts.Equip4Possible,
            5 => parts.Equip5Possible,
            _ => parts.Equip6Possible,
        } != 0;

    /// <summary>How a blow or a use is reckoned has a name that battles know.</summary>
    public static IEnumerable<Problem> CalculationKeys(GameData data)
    {
        // The raw tables are read here, so one loop can serve three tables by their names.
        foreach (string table in new[] { "weapon", "item", "ability" })
        foreach (var row in data.Tables[table])
        {
            string key = row.Values["process_prog"];
            // An unknown name fails the check, while an empty one on a weapon only warns. An empty
            // one on an item is looked at in the next loop, where it matters only if the item has
            // a battle function.
            if (key != "" && !Calculations.Keys.Contains(key))
                yield return data.Wrong(table, row.Id, $"process_prog '{key}' is no calculation{Near.Hint(key, Calculations.Keys)}");
            else if (key == "" && table == "weapon")
                yield return data.Wrong(table, row.Id, "process_prog is empty, so the weapon hits nobody", fails: false);
        }
        foreach (var item in data.All<Item>())
            if (item.BattleFunctionGroupId != 0 && data.Tables.Find("item", item.Id)!.Values["process_prog"] == "")
                yield return data.Wrong(item, "process_prog is empty, so its use in battle has no effect", fails: false);
    }

    public static IEnumerable<Problem> Shops(GameData data)
    {
        var sold = data.All<Product>().ToLookup(p => p.GroupId);
        foreach (var shop in data.All<ProductGroup>())
            if (!sold.Contains(shop.Id))
                yield return data.Wrong(shop, "sells nothing: 'product' has no row with this group_id");
        // The coefficient is added to the price, not multiplied: a price of 100 with a coefficient
        // of -100 gives 0 and is reported. Products whose content has no row are skipped.
        foreach (var p in data.All<Product>())
            if (data.All<Content>()[p.ContentId] is { } content && Price(data, content) + p.Coefficient <= 0)
                yield return data.Wrong(p, $"its price is {Price(data, content) + p.Coefficient}");
        // Only items of type 1 are asked for a selling price; weapons and armor below are asked
        // whatever their type.
        foreach (var i in data.All<Item>())
            if (i is { SalesNotPossible: 0, Sell: <= 0, TypeId: 1 })
                yield return data.Wrong(i, $"can be sold for {i.Sell}");
        foreach (var w in data.All<Weapon>())
            if (w is { SalesNotPossible: 0, Sell: <= 0 })
                yield return data.Wrong(w, $"can be sold for {w.Sell}");
        foreach (var a in data.All<Armor>())
            if (a is { SalesNotPossible: 0, Sell: <= 0 })
                yield return data.Wrong(a, $"can be sold for {a.Sell}");
    }

    /// <summary>
    /// The 1 at the end also stands in for a row that is not found, so a broken link is not
    /// reported as a bad price as well; Contents reports it.
    /// </summary>
    static int Price(GameData data, Content content) =>
        content.TypeId switch
        {
            1 => data.All<Item>()[content.TypeValue]?.Buy,
            2 => data.All<Weapon>()[content.TypeValue]?.Buy,
            3 => data.All<Armor>()[content.TypeValue]?.Buy,
            4 => data.All<Ability>()[content.TypeValue]?.Buy,
            _ => 1,
        } ?? 1;
}
