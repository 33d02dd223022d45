using Engine;
using Vorn.Data.Master;
using Vorn.Map;
using static Vorn.Map.MapConstants;

namespace Vorn.Tests;

/// <summary>
/// Nobody can get stuck: a search goes everywhere that a player can go, in every order of scenes and with every answer, and the end of the
/// story can be reached from each place where it comes.
/// </summary>
/// <remarks>
/// What it leaves out makes nobody stuck. Scenes ask neither for money nor for things nor for a certain party (else the search says so),
/// and who loses a fight begins again where he saved. The pelican only crosses brooks, back as well as there.
/// Only one thing is taken for granted: those who come and go with the story and do no more than talk block no passage.
/// </remarks>
public sealed class WayOnTests
{
    const int chartSigned = 182,
        queueSorted = 26,
        baskets = 8;
    const string land = "shore";

    /// <summary>Whom one asked in the queue. Once it is sorted they have gone home, and the search need not tell their order apart.</summary>
    static readonly int[] askedInQueue = [22, 23, 24, 25];

    /// <summary>Somebody at a cell of a map, or just coming there: "Arrival" then names the scene, or is empty for what the map itself begins with.</summary>
    readonly record struct State(int Map, int Cell, string Facts, string Parts, int Ferry, int Balloon, string? Arrival);

    static readonly string folder = Path.Combine(Assets.Folder, "maps");
    readonly MasterTable<Data.Master.Map> maps = Table<Data.Master.Map>();
    readonly MasterTable<Script> scriptNames = Table<Script>();
    readonly MasterTable<LandingGroup> shores = Table<LandingGroup>();
    readonly Dictionary<int, AssetMapPackageData> files = [];
    readonly Dictionary<(int Map, string Part), MapObjectProperty[]> objects = [];
    readonly Dictionary<(string, string), StoryGround> grounds = [];
    readonly Dictionary<string, TileMapLayerData[]> layers = [];
    readonly Dictionary<(int Map, int Entry), int> entries = [];
    readonly List<(string Face, int Vehicle, HashSet<int> Cells)> ways = [];
    readonly Dictionary<(StoryGround, HashSet<int> Way), (int, int)[]> rides = [];
    readonly StoryScripts scripts = new(folder, Path.Combine(Assets.Folder, "story/map_script"));

    /// <summary>Whoever comes to an area has been there from now on.</summary>
    readonly (int Area, int Flag)[] places = [.. Table<GpsPoint>().Select(static p => (p.AreaId, p.MapFlag))];

    static MasterTable<T> Table<T>()
        where T : MasterBase, IMasterRow<T> =>
        MasterBase.Parse<T>(File.ReadAllText(Path.Combine(Assets.Folder, "master", T.Table.Name + ".csv")));

    public WayOnTests()
    {
        foreach (var map in maps)
            if (Path.Combine(folder, map.AssetName, "package.json") is var package && File.Exists(package))
            {
                var file = files[map.Id] = Json.Read<AssetMapPackage>(File.ReadAllText(package))!.GetMap(map.MapName)!;
                foreach (var (part, asset) in file.entity.Select(e => (e.name, e.asset)).Append(("", file.entity_default)))
                    objects[(map.Id, part)] =
                    [
                        .. MapUtility.ParseMapObjectGroupData(Read(map.Id, asset), new(0, 0, 0, 0)).SelectMany(g => g.properties),
                    ];
            }
        scripts.LearnFacts(
            chartSigned,
            files.Values.Select(f => f.white).OfType<AssetMapFace>().SelectMany(w => new[] { w.start_flag, w.end_flag }),
            [
                .. objects.Select(o =>
                    (o.Key.Part, o.Value.Any(IsExit), o.Value.Select(thing => ScriptOf(o.Key.Map, thing)).OfType<string>().ToArray())
                ),
            ]
        );
    }

    TileMapLayerGroupData Read(int map, string asset) =>
        Json.Read<TileMapLayerGroupData>(File.ReadAllText(Path.Combine(folder, maps[map]!.AssetName, asset + ".json")))!;

    static bool IsExit(MapObjectProperty thing) => thing.object_type == (int)ObjectType.GotoMap;

    string? ScriptOf(int map, MapObjectProperty thing) => scripts.Find(maps[map]!.AssetName, scriptNames[thing.script_id]?.ScriptName);

    /// <summary>Things that are there until something has happened stay until the map is left.</summary>
    [Fact]
    public void Nobody_is_fought_or_given_something_twice()
    {
        var ends = scripts.EndsOfParts();
        Assert.Empty(
            from part in objects
            where ends.ContainsKey(part.Key.Part)
            from thing in part.Value
            let script = ScriptOf(part.Key.Map, thing)
            where script != null && scripts.ActsTwice(script, ends[part.Key.Part])
            select script
        );
    }

    /// <summary>Whoever misses a scene that a strip of ground begins waits for what never comes.</summary>
    [Fact]
    public void Nobody_walks_round_a_scene()
    {
        string[] mayBeMissed =
        [
            "drawing/dot",
            "drawing/sentence",
            "drawing/aside",
            "drawing/stub",
            "nearly/fare",
            "nearly/rope",
            "nearly/fog",
            "bellhithe/paw",
            "bellhithe/hats",
            "bellhithe/doorbell",
            "shore/bow",
        ];
        var roundabout =
            from part in objects
            let ground = Ground(part.Key.Map, scripts.Nothing, part.Key.Part)
            let strips = part
                .Value.Where(thing => thing is { object_type: (int)ObjectType.Event, link_object_id: 0 }) // others are pits
                .ToLookup(ground.CellOf, thing => ScriptOf(part.Key.Map, thing))
            from cell in ground.WaysRound([.. strips.Select(s => s.Key)])
            where !strips[cell].Any(mayBeMissed.Contains)
            select $"{strips[cell].First()} on {maps[part.Key.Map]!.MapName} at {ground.Tell(cell)}";
        Assert.True(!roundabout.Any(), string.Join('\n', roundabout));
    }

    /// <summary>A scene may wait for what has happened by then, and one that was passed may be told when the story is far away.</summary>
    [Fact]
    public void Every_scene_comes_in_its_chapter()
    {
        Search();
        int[] chapters = // what their first scenes set
        [
            Rows.Flags.morning,
            Rows.Flags.parcel_came,
            Rows.Flags.bell_seen,
            Rows.Flags.guild_entered,
            Rows.Flags.turned_left,
            Rows.Flags.morning_broken,
            Rows.Flags.drafts_seen,
            Rows.Flags.mouth_seen,
        ];
        string[] besideTheStory = ["written_land/green", "drawing/landed"];
        var met = scripts.Met.ToLookup(m => m.Name, m => Array.FindLastIndex(chapters, c => scripts.Has(m.Facts, c)));
        var parts =
            from part in objects
            where part.Key.Part != "" && part.Value.Any(thing => ScriptOf(part.Key.Map, thing) != null)
            select $"{maps[part.Key.Map]!.AssetName}/{part.Key.Part}";
        string[] wrong =
        [
            .. scripts.Openings.Concat(parts).Distinct().Where(name => !met.Contains(name)).Select(name => $"{name} never comes"),
            .. from scene in scripts.Openings.Except(besideTheStory)
            let told = met[scene].Distinct().Order().ToArray()
            where told.Length > 1
            select $"{scene} comes in the chapters {string.Join(" and ", told.Select(c => c + 1))}",
        ];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void The_end_can_be_reached_from_everywhere()
    {
        var cameFrom = Search();
        var leadsOn = cameFrom.Keys.Where(s => scripts.Has(s.Facts, chartSigned)).ToHashSet();
        Assert.NotEmpty(leadsOn);
        for (var back = new Stack<State>(leadsOn); back.TryPop(out var state); )
            foreach (var before in cameFrom[state])
                if (leadsOn.Add(before))
                    back.Push(before);
        var stuck = cameFrom.Keys.Where(s => !leadsOn.Contains(s)).ToArray();
        Assert.True(stuck.Length == 0, "No way on from\n" + string.Join('\n', stuck.Take(20).Select(Tell)));
    }

    /// <summary>Everything that can come, and what it came from.</summary>
    Dictionary<State, List<State>> Search()
    {
        int first = maps.First(m => m.MapName == "lamp_ness_dusk").Id;
        var start = Coming(first, 1, scripts.Nothing, -1, -1, "");
        var cameFrom = new Dictionary<State, List<State>> { [start] = [] };
        var open = new Queue<State>([start]);
        while (open.TryDequeue(out var state))
            foreach (var next in After(state).Distinct())
            {
                if (cameFrom.TryAdd(next, []))
                    open.Enqueue(next);
                cameFrom[next].Add(state);
            }
        return cameFrom;
    }

    /// <summary>The flags as "./play --begin" takes them.</summary>
    string Tell(State s) =>
        $"{maps[s.Map]!.MapName} at {GroundOf(s).Tell(s.Cell)} with {string.Join(',', scripts.FlagsOf(s.Facts))}"
        + $", ferry at {s.Ferry}, balloon at {s.Balloon}";

    State Coming(int map, int entry, string facts, int ferry, int balloon, string arrival)
    {
        if (scripts.Has(facts, queueSorted))
        {
            facts = scripts.Forget(facts, baskets, isCounter: true);
            foreach (int flag in askedInQueue)
                facts = scripts.Forget(facts, flag);
        }
        foreach (var (area, flag) in places)
            if (area == maps[map]!.AreaId)
                facts = scripts.Remember(facts, flag);
        if (!entries.TryGetValue((map, entry), out int cell))
            entries[(map, entry)] = cell = Ground(map, facts, "")
                .Entry(objects.Where(o => o.Key.Map == map).SelectMany(o => o.Value), entry);
        return new(map, cell, facts, "", ferry, balloon, arrival);
    }

    StoryGround GroundOf(State s) => Ground(s.Map, s.Facts, s.Parts);

    /// <summary>The map with these parts, white or not.</summary>
    StoryGround Ground(int map, string facts, string parts)
    {
        string face = FaceOf(map, facts);
        if (!grounds.TryGetValue((face, parts), out var ground))
            grounds[(face, parts)] = ground = new(
                Layers(map, face + "_col")[0],
                files[map].hidden_passage is { Length: > 0 } hidden ? Layers(map, hidden)[0] : null,
                parts.Split(' ').Distinct().SelectMany(p => objects.GetValueOrDefault((map, p), []))
            );
        return ground;
    }

    string FaceOf(int map, string facts) =>
        files[map].white is { } white && scripts.Has(facts, white.start_flag) && !scripts.Has(facts, white.end_flag)
            ? files[map].name + white.face
            : files[map].name;

    TileMapLayerData[] Layers(int map, string asset) =>
        layers.TryGetValue(asset, out var known) ? known : layers[asset] = Read(map, asset).layers;

    /// <summary>Everything that the player can do next.</summary>
    IEnumerable<State> After(State s)
    {
        if (s.Arrival != null)
            return scripts.Find(maps[s.Map]!.AssetName, s.Arrival == "" ? "sc_map_" + maps[s.Map]!.MapName : s.Arrival) is { } scene
                ? Scene(s with { Arrival = null }, scene)
                : [Standing(s with { Arrival = null })];
        var ground = GroundOf(s);
        if (ground.Steps.ContainsKey(s.Cell))
            return ground.StepsFrom(s.Cell).SelectMany(next => Step(s, next));
        var place = ground.PlaceOf(s.Cell);
        return
        [
            .. place.Steps.SelectMany(c => Step(s, c)),
            .. place.Things.SelectMany(what => Meet(s, what)),
            .. maps[s.Map]!.MapName == land ? Rides(s, place.Cells) : [],
        ];
    }

    State Standing(State s) => s with { Cell = GroundOf(s).NameOf(s.Cell) };

    IEnumerable<State> Step(State s, int cell) =>
        GroundOf(s).Steps.TryGetValue(cell, out var what) && ScriptOf(s.Map, what) is { } scene
            ? Scene(s with { Cell = cell }, scene, s.Cell)
            : [Standing(s with { Cell = cell })];

    IEnumerable<State> Meet(State s, MapObjectProperty what) =>
        IsExit(what) ? [Coming(what.map_id, what.point_id, s.Facts, s.Ferry, s.Balloon, "")]
        : ScriptOf(s.Map, what) is { } scene ? Scene(s, scene)
        : [];

    /// <param name="back">Where he stood before: many a scene that stops somebody sends him back there.</param>
    IEnumerable<State> Scene(State s, string scene, int back = -1)
    {
        foreach (var (end, map, entry, next, comesAgain) in scripts.Play(scene, s.Facts, s.Parts))
        {
            int ferry = end.Ferry < 0 ? s.Ferry : end.Ferry,
                balloon = end.Balloon < 0 ? s.Balloon : end.Balloon;
            if (map != 0)
                yield return Coming(map, entry, end.Facts, ferry, balloon, next);
            else
                yield return Standing(
                    s with
                    {
                        Facts = end.Facts,
                        Parts = end.Parts,
                        Ferry = ferry,
                        Balloon = balloon,
                        Arrival = comesAgain ? "" : null,
                        Cell =
                            end.IsAloft ? balloon
                            : end.MovesPlayer && back >= 0 ? back
                            : s.Cell,
                    }
                );
        }
    }

    /// <summary>Over the water and through the air, with what waits at this shore.</summary>
    IEnumerable<State> Rides(State s, HashSet<int> place)
    {
        var ground = GroundOf(s);
        bool IsHere(int vehicle) => vehicle >= 0 && (place.Contains(vehicle) || ground.Around(vehicle).Any(place.Contains));
        if (IsHere(s.Ferry))
            foreach (var (shore, berth) in Landings(s, StoryScripts.Ferry, s.Ferry))
                yield return s with
                {
                    Cell = shore,
                    Ferry = berth,
                };
        if (IsHere(s.Balloon))
            foreach (var (shore, berth) in Landings(s, StoryScripts.Balloon, s.Balloon))
                yield return s with
                {
                    Cell = shore,
                    Balloon = berth,
                };
    }

    /// <summary>One for each place that can be reached from here.</summary>
    (int Shore, int Berth)[] Landings(State s, int vehicle, int from)
    {
        var ground = GroundOf(s);
        string face = FaceOf(s.Map, s.Facts);
        var way = ways.Find(w => (w.Face, w.Vehicle) == (face, vehicle) && w.Cells.Contains(from)).Cells;
        if (way is null)
        {
            int[] walls = Array.Find(Layers(s.Map, face + "_move"), l => l.id == vehicle)!.data;
            ways.Add((face, vehicle, way = StoryGround.Flood(from, ground.Around, c => walls[c] == 0)));
        }
        if (rides.TryGetValue((ground, way), out var known))
            return known;
        int[] kinds = Layers(s.Map, face + "_attr")[0].data;
        return rides[(ground, way)] = [
            .. way.SelectMany(berth => (vehicle == StoryScripts.Balloon ? [berth] : ground.Around(berth)).Select(shore => (shore, berth)))
                .Where(l => ground.IsFree(l.shore) && !ground.Steps.ContainsKey(l.shore) && shores[vehicle]!.TypeAt(kinds[l.shore]) == 1)
                .Select(l => (ground.NameOf(l.shore), l.berth))
                .DistinctBy(l => l.Item1),
        ];
    }
}
