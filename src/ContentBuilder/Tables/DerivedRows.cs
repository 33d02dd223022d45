using System.Globalization;
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace ContentBuilder.Tables;

/// <summary>What follows from the sheets and need not be written: the texts of a row, its number among all that can be owned, groups of one.</summary>
static class DerivedRows
{
    /// <summary>Nobody evades what heals him.</summary>
    const string neverMisses = "128";

    /// <summary>Blows of weapons that strike like one are among them.</summary>
    static readonly AbilityType[] spells =
    [
        AbilityType.White,
        AbilityType.Black,
        AbilityType.TimeMagic,
        AbilityType.BlueMagic,
        AbilityType.EnemyMagic,
        AbilityType.MagicFight,
    ];

    /// <summary>Tables whose rows can be owned, with their kind of content. Where two rows share a name, content goes by the first.</summary>
    static readonly (string Table, int Type)[] owned = [("item", 1), ("weapon", 2), ("armor", 3), ("command", 7), ("ability", 4)];

    /// <summary>An ability that names no content has its own number, raised by this.</summary>
    const int AbilityContents = 1000;

    /// <summary>The monster whose entry in the bestiary it shares.</summary>
    const string sideOf = "side_of";

    /// <summary>"content" is the row's number in the table of that name, "icon" the picture in front of its name.</summary>
    public static string[] SideColumns(string table) =>
        [
            .. owned.Any(o => o.Table == table) ? ["content", "icon"]
            : table == "monster" ? [Habitats.Column, sideOf, .. Newcomers.Columns]
            : Array.Empty<string>(),
            .. RowTexts.HasName(table) ? [RowTexts.Called, RowTexts.About] : Array.Empty<string>(),
        ];

    /// <summary>In this order: later rows name earlier ones.</summary>
    public static void Add(TableSet tables, ISet<string> texts, IReadOnlySet<string> drawn, Output output)
    {
        Newcomers.Add(tables, drawn, output);
        AddFunctions(tables);
        foreach (var info in MasterTableInfo.All)
            AddTexts(tables, info, texts);
        AddNumbered(tables, texts);
        CompleteAbilities(tables);
        AddOrder(tables);
        foreach (var (table, type) in owned)
        foreach (var row in tables[table])
            if (row.Values["content"] != "" || table == "ability" && row.Name != "")
                AddContent(tables, table, type, row, texts, output);
        AddConditionGroups(tables);
        AddTradeCorrections(tables);
        FunctionWords.Resolve(tables, output);
        foreach (var monster in tables["monster"].Where(m => m.Name != ""))
            AddMind(tables, monster);
        AddBestiary(tables, new(tables, output));
        foreach (var party in tables["monster_party"])
            LeaveGrid(party);
        CompleteBadges(tables);
        Sort(tables);
    }

    /// <summary>Each kind of function has a row of its own number.</summary>
    static void AddFunctions(TableSet tables)
    {
        foreach (var type in Enum.GetValues<FunctionType>())
            if (tables.Find("function", (int)type) is null)
                tables.Derive("function", null, (int)type, $"{type}", ("type_id", Text((int)type)));
    }

    /// <summary>Each condition is a group by itself, under its own name.</summary>
    static void AddConditionGroups(TableSet tables)
    {
        foreach (var condition in tables["condition"])
            if (condition.Name != "")
                tables.Name("condition_group.group_id", condition.Name, condition.Id);
        foreach (var condition in tables["condition"])
            if (!tables["condition_group"].Any(g => g.Values["group_id"] == Text(condition.Id)))
                tables.Derive(
                    "condition_group",
                    condition,
                    0,
                    "",
                    ("group_id", Text(condition.Id)),
                    ("condition_id", Text(condition.Id)),
                    ("type_id", "1"),
                    ("invocation_rate", "100")
                );
    }

    /// <summary>What a trade adds to its member stands in the row of the trade.</summary>
    static void AddTradeCorrections(TableSet tables)
    {
        const string ofTrade = "1";
        var written = tables["parameter_correction"]
            .Where(c => c.Values["type_id"] == ofTrade)
            .Select(c => c.Values["type_value"])
            .ToHashSet();
        foreach (var job in tables["job"].Where(j => !written.Contains(Text(j.Id))))
            tables.Derive(
                "parameter_correction",
                job,
                0,
                "",
                [
                    ("type_id", ofTrade),
                    ("type_value", Text(job.Id)),
                    .. new[] { "strength", "vitality", "agility", "magic" }.Select(c => (c, job.Values[c])),
                ]
            );
    }

    /// <summary>A page for each monster; one that is another side of somebody shares his number.</summary>
    static void AddBestiary(TableSet tables, Habitats habitats)
    {
        var numbered = new List<int>();
        foreach (var monster in tables["monster"].Where(m => tables.Find("picture_book", m.Id) is null))
        {
            tables.Derive(
                "picture_book",
                monster,
                monster.Id,
                "",
                ("monster_id", Text(monster.Id)),
                ("habitat_point_group_id", Text(habitats.Add(monster))),
                ("battle_backgroud_id", MetAt(tables, monster)),
                ("status_display", "1")
            );
            int first = tables.Named("monster", monster.Values[sideOf]) ?? monster.Id;
            if (!numbered.Contains(first))
                numbered.Add(first);
            tables.Derive(
                "picture_book_group",
                monster,
                monster.Id,
                "",
                ("group", Text(numbered.IndexOf(first) + 1)),
                ("picture_book_id", Text(monster.Id)),
                ("group_type", "1")
            );
        }
    }

    /// <summary>A badge without a number asks for all there are.</summary>
    static void CompleteBadges(TableSet tables)
    {
        const string everySighting = "4",
            everyChest = "8";
        foreach (var badge in tables["achievement"].Where(b => b.Values["value"] == ""))
            badge.Values["value"] = badge.Values["type"] switch
            {
                everySighting => Text(tables["picture_book_group"].DistinctBy(g => g.Values["group"]).Count()),
                everyChest => Text(tables["treasure_box"].Count(t => t.Values["treasure_type"] == "1")),
                _ => "",
            };
    }

    /// <summary>What helps friends never misses; a spell of one element has that element; only spells for others skip off a millpond.</summary>
    static void CompleteAbilities(TableSet tables)
    {
        var elements = tables["attribute_group"]
            .GroupBy(r => r.Values["group_id"])
            .Where(g => g.Count() == 1 && g.Key != "")
            .ToDictionary(g => g.Key, g => g.First().Values["attribute_id"]);
        foreach (var ability in tables["ability"])
        {
            if (ability.Values["accuracy_rate"] == "" && ability.Values["system_id"] is nameof(AbilitySystemType.Recovery) or "1")
                ability.Values["accuracy_rate"] = neverMisses;
            if (ability.Values["attribute_id"] == "")
                ability.Values["attribute_id"] = elements.GetValueOrDefault(ability.Values["attribute_group_id"], "");
            if (!IsSpellForOthers(ability))
                Stay(ability);
        }
        foreach (var item in tables["item"])
            Stay(item);
        static void Stay(TableRow row)
        {
            if (row.Values["invalid_reflection"] == "")
                row.Values["invalid_reflection"] = "1";
        }
    }

    static bool IsSpellForOthers(TableRow ability) =>
        Enum.TryParse(ability.Values["type_id"], out AbilityType type)
        && spells.Contains(type)
        && !(Enum.TryParse(ability.Values["renge_id"], out AbilityRangeType range) && range == AbilityRangeType.Self);

    /// <summary>The ground of the first party that has it.</summary>
    static string MetAt(TableSet tables, TableRow monster) =>
        tables["monster_party"]
            .FirstOrDefault(p =>
                Enumerable
                    .Range(1, 9)
                    .Any(n => p.Values[$"monster{n}"] is var who && (who == monster.Name && who != "" || who == Text(monster.Id)))
            )
            ?.Values["battle_background_asset_id"]
            is { Length: > 0 } ground
            ? ground
            : "1";

    /// <summary>
    /// The game puts the nine places of a party on a slanted grid and adds that to what a row tells. Sheets tell where each monster really
    /// stands.
    /// </summary>
    static void LeaveGrid(TableRow party)
    {
        const int step = 35,
            slant = 8;
        for (int place = 0; place < 9; place++)
        {
            int column = 1 - place / 3,
                row = 1 - place % 3;
            foreach (var (axis, offset) in new[] { ("x", column * step + row * slant), ("y", row * step) })
                if (int.TryParse(party.Values[$"monster{place + 1}_{axis}_position"], CultureInfo.InvariantCulture, out int told))
                    party.Values[$"monster{place + 1}_{axis}_position"] = Text(told - offset);
        }
    }

    /// <summary>A monster "ting" thinks by the script of that name, if there is one, and looks like the group "mn_ting".</summary>
    static void AddMind(TableSet tables, TableRow monster)
    {
        if (monster.Values["script_id"] == "")
            monster.Values["script_id"] = tables.Named("monster_ai_script", monster.Name) is null ? "sc_ai_template" : monster.Name;
        if (monster.Values["monster_asset_id"] != "")
            return;
        if (tables.Named("monster_asset", monster.Name) is null)
            tables.Derive("monster_asset", monster, monster.Id, monster.Name, ("group_name", "mn_" + monster.Name), ("asset_name", "a"));
        monster.Values["monster_asset_id"] = monster.Name;
    }

    /// <summary>What comes last in its order counts as the strongest when a member wears the best; abilities go by their number.</summary>
    static void AddOrder(TableSet tables)
    {
        foreach (var ability in tables["ability"])
            Order(ability, ability.Id);
        foreach (var weapon in tables["weapon"])
        {
            const int shield = 120;
            bool costsShield = Value(weapon, "two_handed_flag") == 1 && weapon.Values["category_type"] is not ("Bow" or "Harp"); // whose trades hold none
            Order(weapon, 1000 + 10 * Value(weapon, "attack") - (costsShield ? shield : 0));
        }
        foreach (var armor in tables["armor"])
            Order(armor, 1000 + 10 * Value(armor, "defense") + Value(armor, "ability_defense"));
        static void Order(TableRow row, int order)
        {
            if (row.Values["sort_id"] == "")
                row.Values["sort_id"] = Text(order);
        }
        static int Value(TableRow row, string column) =>
            int.TryParse(row.Values[column], CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    /// <summary>Texts that fights look up by a number: what a hit by an ability says (ABILITY_MUFFLE_HIT), and lists whose keys end in one.</summary>
    static void AddNumbered(TableSet tables, ISet<string> texts)
    {
        foreach (var ability in tables["ability"])
            if ($"ABILITY_{ability.Name.ToUpperInvariant()}_HIT" is var key && ability.Name != "" && texts.Contains(key))
                tables.AddMissing("message_conclusion", "key_name", $"BATTLE_HIT_ABILITY_{ability.Id}", ("message_id", key));
        foreach (
            string key in texts.Where(t =>
                (t.StartsWith("BATTLE_", StringComparison.Ordinal) || t.StartsWith("MONSTER_BOOK_", StringComparison.Ordinal))
                && char.IsAsciiDigit(t[^1])
            )
        )
            tables.AddMissing("message_conclusion", "key_name", key, ("message_id", key));
    }

    static void AddTexts(TableSet tables, MasterTableInfo info, ISet<string> texts)
    {
        foreach (var column in info.Columns.Where(c => c.Name.StartsWith("mes_id_", StringComparison.Ordinal)))
        foreach (var row in tables[info.Name])
            if (row.Values[column.Name] == "")
                row.Values[column.Name] = RowTexts.Find(info.Name, row.Name, column.Name, texts);
    }

    static void AddContent(TableSet tables, string table, int type, TableRow row, ISet<string> texts, Output output)
    {
        string written = row.Values["content"] is "" ? Text(AbilityContents + row.Id) : row.Values["content"];
        if (!int.TryParse(written, CultureInfo.InvariantCulture, out int id))
        {
            output.Blame(row.Source!, row.Line, $"content '{written}' is no number");
            return;
        }
        if (tables.Find("content", id) is { } other)
        {
            output.Blame(row.Source!, row.Line, $"content {id} stands for {other.Source}, line {other.Line}; {Free(tables)} is free");
            return;
        }
        string Own(string column) => RowTexts.Find(table, row.Name, column, texts);
        tables.Derive(
            "content",
            row,
            id,
            row.Name,
            ("mes_id_name", Own("mes_id_name")),
            ("mes_id_battle", Own("mes_id_battle")),
            ("mes_id_description", Own("mes_id_description")),
            ("icon_id", tables.Named("icon", row.Values["icon"]) is { } icon ? Text(icon) : row.Values["icon"]),
            ("type_id", Text(type)),
            ("type_value", Text(row.Id))
        );
    }

    /// <summary>A number that no content has, and that no ability will get.</summary>
    public static int Free(TableSet tables) =>
        tables["content"].Select(c => c.Id).Concat(tables["ability"].Select(a => AbilityContents + a.Id)).Append(AbilityContents).Max() + 1;

    /// <summary>The order in which menus sort by name: what is used first, then, from 1001 on, what is worn.</summary>
    static void Sort(TableSet tables)
    {
        if (tables["name_sort"].Count > 0)
            return;
        foreach (var (types, first) in new[] { (new[] { "1", "4" }, 1), (["2", "3"], 1001) })
        {
            int id = first;
            foreach (
                var content in tables["content"]
                    .Where(c => types.Contains(c.Values["type_id"]))
                    .OrderBy(c => c.Name, StringComparer.Ordinal)
                    .ToArray()
            )
                tables.Derive("name_sort", content, id++, "", ("content_id", Text(content.Id)));
        }
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
