/*
 * Turns text maps into tile sheets and JSON for tiles, collision, areas and objects, and each
 * folder of maps into a package.json that names them. Plan only describes the work; Write later
 * paints a map, passes it through Lighting and Unwritten, and calls WriteFace once or twice.
 * WriteAreas and WriteObjects add what both faces share. Package repeats the suffixes these
 * methods write under, so a suffix has to change in both places.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using ContentBuilder.Pictures;
using ContentBuilder.Pictures.Places;
using ContentBuilder.Scripts;
using ContentBuilder.Tables;

namespace ContentBuilder.Maps;

/// <summary>Maps as text, and for each folder of them the package that lists what belongs together.</summary>
sealed class MapConverter(params IPainter[] painters) : IConverter
{
    /// <summary>
    /// Runs parallel to MapFile.Floors: index 1 is "Ground" here for layer names and "ground" there
    /// for grids. Index plus one is the layer's id, so the order matters in both.
    /// </summary>
    static readonly string[] floors = ["Bottom", "Ground", "Upper", "Ceil"];

    /// <summary>Files of a map as it looks while the sea has some of it.</summary>
    const string White = "_white";

    /// <summary>The colour that only lamps have, and what it turns into one after the other: they flicker.</summary>
    const string lamplight = "TTTTJTTTTTTJJTTTTTJT";

    /// <summary>
    /// Yields one piece of work for each map, then one for each folder. Nothing is drawn until the
    /// lambdas run; the sources beside a lambda are what its result depends on, so a new input
    /// belongs there, too.
    /// </summary>
    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] maps = sources.Take(".map"),
            flags = sources.Take("story/flags*.csv"),
            tables = sources.Take("master/*.csv"),
            scripts = sources.Take(".script");
        var legends = sources.Take(".legend").ToDictionary(l => l.Name);
        // Read when the first map asks, then shared by the others. A Lazy made this way lets
        // several threads ask at once, and if reading throws, it throws the same exception again
        // for the next map. The same holds for things below.
        var set = new Lazy<TableSet>(() => TableConverter.Read(tables, new(""), scripts, maps: maps));
        Source[] drawings = sources.Take("places/*.drawing"),
            houses = sources.Take("places/*.csv");
        Source[] looks =
        [
            .. drawings,
            .. houses,
            .. legends.Values,
            .. sources.Under("src/ContentBuilder/Pictures", "*.cs", deep: false),
            .. sources.Under("src/ContentBuilder/Pictures/Places", "*.cs"),
        ];
        var things = new Lazy<Things>(() => new(new(drawings), houses));
        foreach (var map in maps)
            yield return new(map.Path, [map, .. tables, .. looks], output =>
                Write(new(map, output), legends, set.Value, things.Value, output)
            );
        // The package goes beside its maps: with Place "maps/town/inn" and Name "inn", cutting
        // three letters leaves "maps/town/". Its group is the last part of the folder.
        foreach (var folder in maps.GroupBy(m => m.Folder))
            yield return new(folder.Key, [.. folder, .. flags, .. scripts.Where(s => s.Folder == folder.Key)], output =>
                output.Write(
                    folder.First().Place[..^folder.First().Name.Length] + "package.json",
                    Package(
                        folder.Key[(folder.Key.LastIndexOf('/') + 1)..],
                        folder,
                        scripts.Where(s => s.Folder == folder.Key),
                        new(new TableSet(output), flags, new(""))
                    )
                )
            );
    }

    /// <summary>
    /// The order of the steps counts: Lighting works on what the painter made, and Unwritten on the
    /// lit result, so the white face starts from the lit map.
    /// </summary>
    void Write(MapFile map, Dictionary<string, Source> legends, TableSet tables, Things things, Output output)
    {
        // Without a legend no letter has a meaning, so this ends the map's work instead of only
        // blaming it. A map that names no look asks for "plain", which needs a legend as well,
        // though its painter is the fallback.
        if (!legends.TryGetValue(map.Look, out var source))
            throw new ProblemException(map.Source.Path, 1, $"there is no look '{map.Look}'{Near.Hint(map.Look, legends.Keys)}");
        var legend = new Legend(source, output);
        CheckLooks(map, legend, output);

        var painter = painters.FirstOrDefault(p => p.Look == map.Look) ?? new PlainPainter();
        var painted = Lighting.Apply(painter.Paint(map, legend, things), map, legend, things);
        var white = Unwritten.Apply(painted, map);
        var doors = new HouseDoors(map, legend, things);
        var feet = new Ground(map, legend);
        // With times the map is written twice, painted under its plain name and white with
        // "_white". Without them it has one face, and that is what Unwritten.Apply returned, not
        // the painted map.
        bool hasTwoFaces = Unwritten.TimesOf(map) != null;
        WriteFace(map, "", hasTwoFaces ? painted : white, doors, feet, tables, output);
        WriteChart("", isWhite: false);
        if (hasTwoFaces)
        {
            WriteFace(map, White, white, doors, new(map, legend, isWhite: true), tables, output);
            WriteChart(White, isWhite: true);
        }
        WriteAreas(map, output);
        // Written once for both faces, with counters and sides from the ground of the first. The
        // text numbers its objects from 1 and HouseDoors from 3000, which keeps their ids apart up
        // to 2999 objects in the text.
        MapObject[] standing =
        [
            .. map.Objects,
            .. feet.Counters,
            .. feet.Sides,
            .. ObjectKinds.Walks(map),
            .. ObjectKinds.WaysBack(map, output),
            .. doors.Objects,
            .. MapSigns.Of(map),
        ];
        WriteObjects(map, standing, new(tables, [], output), output);

        void WriteChart(string face, bool isWhite)
        {
            if (painter.Chart(map, legend, isWhite) is { } chart)
                output.Write($"habitat/{map.Source.Name}{face}", chart);
        }
    }

    /// <summary>All that the map is drawn with stands in its legend.</summary>
    static void CheckLooks(MapFile map, Legend legend, Output output)
    {
        // Only floors are checked; "damage", "hidden" and "encounters" are read through Digit, not
        // the legend. '_' and the blank left where an object was taken out need no entry. Distinct
        // blames a letter once for each row.
        foreach (var grid in map.Grids.Where(g => MapFile.Floors.Contains(g.Name)))
            for (int y = 0; y < grid.Height; y++)
                foreach (char letter in grid.Rows[y].Distinct())
                    if (letter is not ('_' or MapGrid.Around) && legend[letter] is null)
                        output.Blame(map.Source, grid.Lines[y], $"'{letter}' stands neither in {legend.Source} nor behind this row");
        foreach (var o in map.Objects.Where(o => o.Looks != null && legend.Find(o.Looks) is null))
            output.Blame(map.Source, o.Line, $"{legend.Source} has no '{o.Looks}'{Near.Hint(o.Looks!, legend.All.Select(e => e.Name))}");
    }

    static void Put(MapFile map, string part, JsonNode json, Output output) =>
        output.Write($"{map.Source.Place}_{part}.json", json.ToJsonString());

    /// <summary>Where it hurts, where ways are hidden, and who is met where.</summary>
    static void WriteAreas(MapFile map, Output output)
    {
        if (map.Grid("damage") is { } damage)
            Put(map, "hurt", Group([Layer(1, "GroundDamage", map, (x, y) => Digit(damage[x, y]))]), output);
        if (map.Grid("hidden") is { } hidden)
            Put(map, "hide", Group([Layer(1, "GroundHiddenPassage", map, (x, y) => Digit(hidden[x, y]))]), output);
        if (map.Grid("encounters") is not { } areas)
            return;
        // Row by row: in a grid 20 cells wide, the cell (3, 2) is number 2 * 20 + 3 = 43.
        int[] cells = [.. from y in Enumerable.Range(0, areas.Height) from x in Enumerable.Range(0, areas.Width) select Digit(areas[x, y])];
        var met = new JsonObject
        {
            ["width"] = areas.Width,
            ["height"] = areas.Height,
            ["cells"] = List(cells),
            ["unique_grid_number"] = List(cells.Distinct().Order()),
        };
        Put(map, "enc", met, output);
    }

    /// <summary>What stands there, floor by floor; a file of its own for whatever is only there in some part of the story.</summary>
    static void WriteObjects(MapFile map, MapObject[] all, Names names, Output output)
    {
        // Objects with from=dusk and until=morning go to "ent_from_dusk_until_morning", those
        // without times to "ent". Package has to list the same names, which it takes from
        // MapScripts.TimesOf. Marks and things that are only painted get no object.
        foreach (var part in all.Where(o => o.Kind is not (MapFile.Stands or MapFile.Mark)).GroupBy(o => o.Times ?? ""))
            Put(map, part.Key == "" ? "ent" : $"ent_{part.Key}", Group(Enumerable.Range(0, 3).Select(f => Floor(part, f))), output);

        JsonObject Floor(IEnumerable<MapObject> part, int floor) =>
            new()
            {
                ["id"] = floor + 1,
                ["name"] = floors[floor] + "Object",
                ["objects"] = new JsonArray([
                    .. part.Where(o => o.Floor == MapFile.Floors[floor])
                        .Select(o => ObjectKinds.Write(o, map.Source, names, output))
                        .Where(o => o != null),
                ]),
            };
    }

    /// <summary>What a map shows, and where one can go on it.</summary>
    /// <param name="face">"" or <see cref="White"/>.</param>
    static void WriteFace(MapFile map, string face, IPaintedMap painted, HouseDoors doors, Ground feet, TableSet tables, Output output)
    {
        string name = map.Source.Name + face,
            place = map.Source.Place + face;
        void Put(string part, JsonNode json) => output.Write($"{place}_{part}.json", json.ToJsonString());
        // Fills up as a side effect while the layers below are built, since Add returns the number
        // that goes into a cell. Png and Json therefore have to come after the last Add, that of
        // the view from above included, or tiles would be missing.
        var sheet = new TileSheet(painted, doors);
        var layers = new JsonArray([
            .. floors.Select((f, i) => Layer(i + 1, f + "Layer", map, (x, y) => sheet.Add(MapFile.Floors[i], x, y))),
        ]);
        // Built even for a dry map, because only its data tell whether there is water; if all are
        // 0, the group is left out.
        var water = Layer(floors.Length + 1, "GroundWater", map, (x, y) => sheet.AddWater(x, y));
        var groups = new JsonArray(new JsonObject { ["name"] = "TileGroup", ["layers"] = layers });
        if (water["data"]!.AsArray().Any(t => (int)t! != 0))
        {
            var look = painted.WaterLook.Select(v => Property(v.Key, v.Value.ToString(CultureInfo.InvariantCulture)));
            groups.Add(
                new JsonObject
                {
                    ["name"] = "WaterGroup",
                    ["layers"] = new JsonArray(water),
                    ["properties"] = new JsonArray([.. look]),
                }
            );
        }
        if (painted.Above is { } above)
        {
            // From above one sees the ground alone; it has most tiles in common with the map.
            var ground = Layer(1, "GroundLayer", map, (x, y) => sheet.Add(above.Cell("ground", x, y)));
            groups.Add(new JsonObject { ["name"] = "AboveGroup", ["layers"] = new JsonArray(ground) });
            var stands = new StandingThings(above.Stands);
            output.Write($"{place}_standing.png", stands.Png());
            Put("stands", stands.Json($"{name}_standing"));
        }
        output.Write($"{place}_tiles.png", sheet.Png());
        if (painted.Light is var (width, height, light))
            output.Write($"{place}_tiles_light.png", PngFile.Write(width, height, light, ("filter", "Smooth")));
        // The layers already hang in the groups, but they are the same objects, so the property
        // still reaches the tile file below. Each layer gets an array of its own, since a JSON
        // node can have only one parent.
        if (sheet.Has(lamplight[0]))
        {
            output.Write($"{place}_tiles_pal_anim.png", PngFile.Write(lamplight.Length, 1, Picture.Text(lamplight).Pixels()));
            foreach (var layer in layers)
                layer!["properties"] = new JsonArray(Property("pal_anim_speed", "5"));
        }
        Put(
            "tile",
            new JsonObject
            {
                ["width"] = map.Ground.Width,
                ["height"] = map.Ground.Height,
                ["tilewidth"] = 16,
                ["tileheight"] = 16,
                ["layers"] = groups,
                ["tilesets"] = new JsonArray(sheet.Json(name + "_tiles")),
            }
        );

        // Only floors that somebody can walk on have walls and ground.
        var used = floors.Index().Where(f => map.Grid(MapFile.Floors[f.Index]) != null).ToArray();
        // Ids stay those of the floors and do not count the layers: a map with only ground and
        // upper gets 2 and 3. The ceiling gets attributes below, but no walls.
        Put(
            "col",
            Group(
                used.Where(f => f.Index < 3)
                    .Select(f => Layer(f.Index + 1, f.Item + "Collision", map, (x, y) => feet.Wall(MapFile.Floors[f.Index], x, y)))
            )
        );
        // The first layer tells what one fights on, so it is the ground.
        Put(
            "attr",
            Group(
                used.OrderBy(f => f.Item != "Ground")
                    .Select(f => Layer(f.Index + 1, f.Item + "Attribute", map, (x, y) => feet.Kind(MapFile.Floors[f.Index], x, y)))
            )
        );
        // One layer for each row of the table, under the row's id. A cell of kind 3 looks up
        // "type3": "1" gives 0, and anything else, a missing value too, gives 1.
        Put(
            "move",
            Group(
                tables["transportation_group"]
                    .Select(v =>
                        Layer(v.Id, "GroundCollision", map, (x, y) =>
                            v.Values.GetValueOrDefault($"type{feet.Kind("ground", x, y)}") == "1" ? 0 : 1
                        )
                    )
            )
        );
        // Vehicles follow the ground alone; those on foot are stopped by things on it, too.
        Put("sub", Group([Layer(1, "GroundSubCollision", map, (x, y) => feet.Wall("ground", x, y))]));
    }

    static JsonObject Property(string name, string value) =>
        new()
        {
            ["name"] = name,
            ["type"] = "float",
            ["value"] = value,
        };

    /// <summary>1 to 9, then a for 10 and so on; anything else is 0.</summary>
    public static int Digit(char c) =>
        c is >= '0' and <= '9' ? c - '0'
        : c is >= 'a' and <= 'z' ? c - 'a' + 10
        : 0;

    static JsonArray List(IEnumerable<int> numbers) => new([.. numbers.Select(n => JsonValue.Create(n))]);

    static JsonObject Group(IEnumerable<JsonObject> layers) => new() { ["name"] = "group", ["layers"] = new JsonArray([.. layers]) };

    /// <summary>
    /// Calls value for each cell at once, row by row from the top, so a function that fills a tile
    /// sheet is done when this returns. The size is that of the ground grid, whichever grid is
    /// asked.
    /// </summary>
    static JsonObject Layer(int id, string name, MapFile map, Func<int, int, int> value) =>
        new()
        {
            ["id"] = id,
            ["name"] = name,
            ["width"] = map.Ground.Width,
            ["height"] = map.Ground.Height,
            ["data"] = List(
                from y in Enumerable.Range(0, map.Ground.Height)
                from x in Enumerable.Range(0, map.Ground.Width)
                select value(x, y)
            ),
        };

    /// <summary>
    /// Names files without opening them. "white" stays null for a map without times, and a flag
    /// that names does not find gives index 0.
    /// </summary>
    string Package(string group, IEnumerable<Source> maps, IEnumerable<Source> scripts, Names names) =>
        new JsonObject
        {
            ["name"] = group,
            ["asset_group_name"] = group,
            ["texture"] = new JsonArray([
                .. maps.Select(m => new JsonObject { ["name"] = m.Name + "_tiles", ["asset"] = m.Name + "_tiles" }),
            ]),
            ["map"] = new JsonArray([
                .. maps.Select(m =>
                {
                    // Parsed again with an output of its own, since the map's own work already
                    // reports its faults. A map without any grid still throws here.
                    var file = new MapFile(m, new(""));
                    // An empty name tells that there is no such file, so these tests have to agree
                    // with those for writing. "stands" goes by IsSeenFromAbove here and by Above
                    // in WriteFace: a painter has to offer both or neither.
                    string Part(string part, bool exists = true) => exists ? $"{m.Name}_{part}" : "";
                    return new JsonObject
                    {
                        ["name"] = m.Name,
                        ["tilemap"] = Part("tile"),
                        ["collision"] = Part("col"),
                        ["attribute"] = Part("attr"),
                        ["transportation"] = Part("move"),
                        ["entity_default"] = Part("ent"),
                        ["encount"] = Part("enc", file.Grid("encounters") != null),
                        ["hidden_passage"] = Part("hide", file.Grid("hidden") != null),
                        ["damage"] = Part("hurt", file.Grid("damage") != null),
                        ["sub_collision"] = Part("sub"),
                        ["stands"] = Part("stands", painters.Any(p => p.Look == file.Look && p.IsSeenFromAbove)),
                        ["entity"] = new JsonArray([
                            .. MapScripts.TimesOf(file).Select(t => new JsonObject { ["name"] = t, ["asset"] = $"{m.Name}_ent_{t}" }),
                        ]),
                        ["white"] = WhiteTimes(file, names),
                        ["encount_others"] = new JsonArray(),
                        ["route_instruction"] = new JsonArray(),
                        ["script"] = new JsonArray([
                            .. scripts
                                .Select(s => s.Name)
                                .Concat(MapScripts.Names(file).Select(s => s.Name))
                                .Select(s => new JsonObject { ["name"] = s, ["asset"] = s }),
                        ]),
                    };
                }),
            ]),
        }.ToJsonString();

    /// <summary>The flags between which the map has its other face.</summary>
    static JsonObject? WhiteTimes(MapFile map, Names names) =>
        Unwritten.TimesOf(map) is var (from, until)
            ? new()
            {
                ["face"] = White,
                ["start_flag"] = names.Variable(from)?.Index ?? 0,
                ["end_flag"] = names.Variable(until)?.Index ?? 0,
            }
            : null;
}
