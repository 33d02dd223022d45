/*
 * Gathers the data for battles into one JSON object with an entry for each list. The lists are
 * described by a small text in which a mark behind a field's name sets its type. Write fills the
 * two prog lists from the weapon and item tables, then adds the rows of the sheets, whose words
 * pass through Number to turn names into ids. Record builds every entry from the description, so a
 * new field in a sheet has to be named there first.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace ContentBuilder.Tables;

/// <summary>
/// What battles need to know beyond the master tables, as one file. How weapons and items reckon stands beside them in their own sheets;
/// every other list has a sheet of its name in "battle_extra".
/// </summary>
static class BattleExtra
{
    /// <summary>Lists and their fields: a text ends in "$", a fraction in "~", a list of numbers, parted by blanks, in "*".</summary>
    static readonly Dictionary<string, string[]> lists = """
        weapon_prog_list weapon_id weapon_prog$ weak_category data_a data_b data_c content_flag_group_id
        item_prog_list item_id item_prog$ data_a data_b data_c
        ability_prog_list ability_id weak_category
        monster_prog_list monster_id weak_category*
        monster_exchange_weight weight_id weight~
        monster_exchange_item monster_id weight_id exchange_content_ids*
        monster_meteor_list monster_id meteor_flg
        add_ability_weapon weapon_id ability_id ability_per
        shield_change_ability color_rgb1* color_rgb2* ability_id*
        change_ability_by_weapon content_id change_ability_id ability_per
        add_condition_weapon content_id add_condition_id add_condition_per
        use_destory_item_by_weapon content_id
        attribute_enhancement_weapon content_id attribute_ids*
        formulation_combination itemId_1 itemId_2 ability_id
        not_manipulate_monster_list monster_id
        not_catch_monster_list monster_id
        getaway_probability_list monster_party_id escape_rate
        weapon_animation_table equipment_asset_type_id se_id se_delay_time~ weapon_motion_list*
        not_reverse_target_ability_ids_for_confusion ability_id
        critical_effect_info flash_color_red~ flash_color_green~ flash_color_blue~ flash_color_alpha~ flash_fade_in_time~
        weapon_special_critical_list weapon_id battle_effect_asset_id
        no_duplication_ability_list ability_id change_ability_id
        ar_battle_monster_add_party select_monster_id add_monster_party_id background_id
        no_touch_ar_battle_monster_party select_monster_id monster_party_id
        """.Split('\n').Select(l => l.Split(' ')).ToDictionary(w => w[0], w => w[1..]);

    /// <summary>Columns of a master sheet that belong here.</summary>
    public static string[] SideColumns(string table) =>
        table switch
        {
            "weapon" => ["weak_category", "data_a", "data_b", "data_c", "content_flag_group_id"],
            "item" => ["process_prog", "data_a", "data_b", "data_c"],
            _ => [],
        };

    public static string Write(TableSet tables, IEnumerable<Source> sheets, Output output)
    {
        // Every list starts as an empty array, so it stands in the result even when no sheet fills
        // it.
        var all = lists.Keys.ToDictionary(name => name, _ => new JsonArray());
        // Only weapons with a process_prog get a record. Fields that aren't renamed here are read
        // from the row under their own name, so they must be columns of it.
        foreach (var row in tables["weapon"])
            if (row.Values["process_prog"] != "")
                all["weapon_prog_list"]
                    .Add(Record("weapon_prog_list", f => f switch
                            {
                                "weapon_id" => $"{row.Id}",
                                "weapon_prog" => row.Values["process_prog"],
                                _ => row.Values[f],
                            }));
        foreach (var row in tables["item"])
            if (row.Values["process_prog"] != "")
                all["item_prog_list"]
                    .Add(Record("item_prog_list", f => f switch
                            {
                                "item_id" => $"{row.Id}",
                                "item_prog" => row.Values["process_prog"],
                                _ => row.Values[f],
                            }));
        foreach (var source in sheets)
        {
            // The sheet's file name, without its ending, chooses the list. One named like a prog
            // list adds to what the tables gave.
            if (!lists.TryGetValue(source.Name, out var fields))
            {
                output.Blame(source, 0, $"there is no list '{source.Name}'{Near.Hint(source.Name, lists.Keys)}");
                continue;
            }
            var sheet = new Sheet(source, ',', output);
            // Without the type marks, since sheets name their columns plainly.
            string[] names = [.. fields.Select(f => f.TrimEnd('$', '~', '*'))];
            foreach (string column in sheet.Columns)
                if (!names.Contains(column, StringComparer.OrdinalIgnoreCase))
                    output.Blame(source, 1, $"'{source.Name}' has no column '{column}'{Near.Hint(column, names)}");
            foreach (var row in sheet.Rows)
                try
                {
                    // Words are looked up one by one, so a list can mix names and numbers: if
                    // "Potion" is row 7, "Potion 12" becomes "7 12". Texts come out unchanged,
                    // because Number returns words of other fields as they are.
                    all[source.Name]
                        .Add(
                            Record(source.Name, f =>
                                string.Join(' ', row[f].Split(' ').Select(w => Number(tables, f, w, source, row.Line, output)))
                            )
                        );
                }
                catch (FormatException e)
                {
                    // A value that is no number breaks off Record before Add, so this row is left
                    // out as a whole and the next ones are still read.
                    output.Blame(source, row.Line, e.Message);
                }
        }

        var file = new JsonObject();
        // Two lists have another shape. The critical effect is a single object, taken from the
        // first row, or an empty one without rows; the confusion list holds bare ids such as [3,
        // 5] instead of objects. Their nodes are cloned because a JSON node can have only one
        // parent.
        foreach (var (name, records) in all)
            file[name] = name switch
            {
                "critical_effect_info" => records.Count > 0 ? records[0]!.DeepClone() : new JsonObject(),
                "not_reverse_target_ability_ids_for_confusion" => new JsonArray([.. records.Select(r => r!["ability_id"]!.DeepClone())]),
                _ => records,
            };
        return file.ToJsonString();
    }

    /// <summary>A field that counts rows of a table takes their names, too.</summary>
    static string Number(TableSet tables, string field, string word, Source source, int line, Output output)
    {
        // The field's name decides which table its words are looked up in; fields that aren't
        // named here refer to none.
        string table = field switch
        {
            "weapon_id" => "weapon",
            "item_id" or "itemId_1" or "itemId_2" => "item",
            "ability_id" or "change_ability_id" => "ability",
            "monster_id" or "select_monster_id" => "monster",
            "add_condition_id" => "condition",
            "content_id" or "exchange_content_ids" => "content",
            "monster_party_id" or "add_monster_party_id" => "monster_party",
            "se_id" => "se_asset",
            "battle_effect_asset_id" => "battle_effect_asset",
            _ => "",
        };
        // Numbers pass without a look at whether the table has such a row.
        if (table == "" || word == "" || int.TryParse(word, CultureInfo.InvariantCulture, out _))
            return word;
        if (tables.Named(table, word) is { } id)
            return $"{id}";
        output.Blame(source, line, $"{field} '{word}': '{table}' knows no such name{Near.Hint(word, tables.NamesOf(table))}");
        // A number that parses lets Record go on, so further mistakes in the same row are found,
        // too.
        return "0";
    }

    static JsonObject Record(string list, Func<string, string> value)
    {
        var record = new JsonObject();
        foreach (string field in lists[list])
        {
            // The name without its mark is both what the caller is asked for and the key in the
            // JSON.
            string name = field.TrimEnd('$', '~', '*'),
                written = value(name);
            // The last character is the type mark, and a field without one is a whole number. An
            // empty value gives 0, an empty text or an empty list, according to its type. The
            // motions must be tried before the other lists, as they share the mark "*".
            record[name] = field[^1] switch
            {
                '$' => written,
                '~' => written == "" ? 0 : double.Parse(written, CultureInfo.InvariantCulture),
                '*' when name == "weapon_motion_list" => Motions(written),
                '*' => new JsonArray([
                    .. written
                        .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                        .Select(n => (JsonNode)int.Parse(n, CultureInfo.InvariantCulture)),
                ]),
                _ => written == "" ? 0 : int.Parse(written, CultureInfo.InvariantCulture),
            };
        }
        return record;
    }

    /// <summary>"1:0.1 2:0.15": postures and how long each is seen.</summary>
    static JsonArray Motions(string written) =>
        new([
            .. written
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(m => m.Split(':'))
                .Select(m =>
                    (JsonNode)
                        new JsonObject
                        {
                            // "1:0.15" gives 1 here and 0.15 below; each part needs both halves.
                            ["shake_type_id"] = int.Parse(m[0], CultureInfo.InvariantCulture),
                            ["view_second"] = double.Parse(m[1], CultureInfo.InvariantCulture),
                        }
                ),
        ]);
}
