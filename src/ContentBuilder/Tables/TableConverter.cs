using ContentBuilder.Maps;
using ContentBuilder.Messages;
using ContentBuilder.Pictures.Figures;
using ContentBuilder.Pictures.Monsters;
using Vorn.Data.Master;

namespace ContentBuilder.Tables;

/// <summary>All master tables at once, since they name each other's rows. A table without a sheet gets its header alone.</summary>
sealed class TableConverter : IConverter
{
    /// <summary>Some have ids that code counts on.</summary>
    static readonly (int Id, string Name)[] actions =
    [
        (1, "Talk"),
        (2, "RunScript"),
        (3, "Shop"),
        (4, "Transportation"),
        (5, "ChangeName"),
        (6, "GoToMap"),
        (7, "LayerChange"),
        (8, "OnSavePoint"),
        (9, "Encount"),
        (10, "OpenTrigger"),
        (11, "OpenTresureBox"),
    ];

    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] sheets = [.. sources.Take("master/*.csv")],
            battle = [.. sources.Take("battle_extra/*.csv")];
        Source[] scripts = [.. sources.Take(".script")],
            texts = [.. sources.Take(".tsv")],
            maps = [.. sources.Take(".map")],
            beasts = [.. sources.Take("monsters/*.beast")];
        yield return new(
            "master tables",
            [
                .. sheets,
                .. battle,
                .. scripts,
                .. texts,
                .. maps,
                .. beasts,
                sources.File("src/Game/data/master/tables.txt"),
                sources.File(ScreenTexts.File),
            ],
            output =>
            {
                var tables = Read(sheets, output, scripts, texts, maps, beasts);
                AddFaces(tables, beasts);
                foreach (var info in MasterTableInfo.All)
                    output.Write($"master/{info.Name}.csv", tables.Text(info));
                output.Write("battle_extra/desc.json", BattleExtra.Write(tables, battle, output));
            }
        );
    }

    /// <summary>
    /// The sheets, and rows that need no writing: every text of a screen, every script, every action that the game knows. Who only looks
    /// for names needs no texts.
    /// </summary>
    public static TableSet Read(
        IEnumerable<Source> sheets,
        Output output,
        IEnumerable<Source> scripts,
        IEnumerable<Source>? texts = null,
        IEnumerable<Source>? maps = null,
        IEnumerable<Source>? beasts = null
    )
    {
        var tables = new TableSet(output);
        tables.Add(sheets.OrderBy(s => s.Name.Contains('.'))); // "monster.csv" before "monster.birds.csv"
        foreach (string key in ScreenTexts.Keys)
            tables.AddMissing("message_conclusion", "key_name", key, ("message_id", key));
        foreach (var (id, action) in actions)
            tables.AddMissing("action", "action_name", action, id);
        foreach (var script in scripts)
            AddScript(tables, script.Folder.EndsWith("/monster_ai") ? "monster_ai_script" : "script", script.Name);
        foreach (var map in (maps ?? []).Select(m => new MapFile(m, new(""))))
        {
            foreach (var (table, name) in MapScripts.Names(map))
                AddScript(tables, table, name);
            if (MapScripts.OwnOf(map) is { } own && tables["map"].FirstOrDefault(m => m.Values["map_name"] == map.Source.Name) is { } row)
                row.Values["script_id"] = own;
        }
        // What is wrong with the texts is told when they are made.
        var spoken = MessageConverter.Read([.. texts ?? [], .. sheets], [.. scripts, .. maps ?? []], new(""));
        AddFigures(tables);
        AddChests(tables, maps ?? []);
        AddPartyLines(tables, spoken);
        DerivedRows.Add(tables, spoken.All.Keys.ToHashSet(), (beasts ?? []).SelectMany(BeastFile.NamesOf).ToHashSet(), output);
        return tables;
    }

    /// <summary>The number of a script follows from its name: maps and saved games keep it while others come and go.</summary>
    static void AddScript(TableSet tables, string table, string name) =>
        tables.AddMissing(
            table,
            "script_name",
            name,
            1000 + (int)(name.Aggregate(2166136261u, (hash, c) => (hash ^ c) * 16777619) % 1_000_000)
        );

    /// <summary>Where the face of each monster is on its picture.</summary>
    static void AddFaces(TableSet tables, IEnumerable<Source> beasts)
    {
        var rows = tables["monster_asset"].ToLookup(r => r.Values["group_name"]);
        foreach (var beast in beasts)
            try
            {
                var file = new BeastFile(beast);
                foreach (string name in file.Names)
                foreach (var row in rows["mn_" + name].Where(r => r.Values["face_x_position"] == ""))
                {
                    var (x, y) = file.Stand(name, isLit: false).Face;
                    row.Values["face_x_position"] = row.Values["mouth_x_position"] = $"{x}";
                    row.Values["face_y_position"] = row.Values["mouth_y_position"] = $"{y}";
                }
            }
            catch (ProblemException) { } // it is told when the picture is made
    }

    /// <summary>What the one says whom the player leads has a colour of its own.</summary>
    static void AddPartyLines(TableSet tables, Texts texts)
    {
        string? player = tables["character_status"].FirstOrDefault()?.Values["mes_id_name"];
        foreach (var line in texts.All.Values.Where(t => t.Speaker != "" && t.Speaker == player))
            tables.Add("player_lines", 0, ("type", line.Key));
    }

    /// <summary>The log counts every chest that has a flag.</summary>
    static void AddChests(TableSet tables, IEnumerable<Source> maps)
    {
        foreach (var map in maps.Select(m => new MapFile(m, new(""))))
        foreach (var chest in map.Objects.Where(o => o.Kind == "chest"))
            if (
                chest.Words.GetValueOrDefault("flag") is { } flag
                && int.TryParse(flag, out _)
                && !tables["treasure_box"].Any(t => t.Values["flag"] == flag)
            )
                tables.Add(
                    "treasure_box",
                    0,
                    ("flag", flag),
                    ("gps_area_id", tables["map"].FirstOrDefault(m => m.Values["map_name"] == map.Source.Name)?.Values["area_id"] ?? ""),
                    ("treasure_type", "1"),
                    ("count", "1")
                );
    }

    /// <summary>
    /// How every member of the party who has a figure looks in every trade. On maps they are the same person in other clothes, so scripts
    /// know them by their own alone.
    /// </summary>
    static void AddFigures(TableSet tables)
    {
        foreach (
            var member in tables["character_status"]
                .Where(m =>
                    m.Id <= Members.Count + 1
                    && tables["field_character_asset"].Any(f => f.Values["asset_name"] == Members.Field(Members.WhoIs(m.Id), 1))
                )
        )
        foreach (var trade in tables["job"].Where(j => j.Id <= Members.Trades))
        {
            string walking = Members.Field(Members.WhoIs(member.Id), trade.Id);
            tables.AddMissing("field_character_asset", "asset_name", walking, ("shadow_type", "1"));
            Add(1, Members.Battle(Members.WhoIs(member.Id), trade.Id));
            Add(2, Members.Face(Members.WhoIs(member.Id)));
            void Add(int type, string asset) =>
                tables.Add(
                    "character_asset",
                    0,
                    ("character_status_id", $"{member.Id}"),
                    ("job_id", $"{trade.Id}"),
                    ("asset_type", $"{type}"),
                    ("asset_name", asset),
                    ("size_type", "1"),
                    ("field_character_asset_id", $"{tables["field_character_asset"].First(f => f.Values["asset_name"] == walking).Id}")
                );
        }
    }
}
