/*
 * Runs the game in a hidden host and lets tests play it by keys, frame by frame. The constructor
 * for text maps waits for the title, puts JSON made from the text in place of one map's assets,
 * and calls Begin, which creates a new game and waits until the player has control. The static
 * readers go through the program's own singletons and so speak of whichever game is running. Size,
 * Folder, Plan, Later and Play are static too: they are read during construction, must be set
 * before it and keep their values afterwards. While Journey is set, AtTitle and On hand out that
 * game, and Dispose leaves it running.
 */
using System.Fade;
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.Json.Nodes;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Message;
using Vorn.Scene;
using Vorn.Systems;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>
/// The real program, in a new game on a small map of the test's own. Its walls are rows of cells: "#" is a wall, "@" where the player
/// begins. A thing on it is a text:
/// its cell, what it is, and what the map says about it ("3,2 NPC action_id=2").
/// </summary>
sealed class PlayedField : IDisposable
{
    /// <summary>
    /// Both must be known to the program: the group is used to look up asset addresses, the map to
    /// find its row in the master data.
    /// </summary>
    const string group = "town",
        map = "quay";
    /// <summary>
    /// Rows are counted downwards, so up is -1. Only these four steps have a key; a slanting or
    /// empty direction throws.
    /// </summary>
    static readonly Dictionary<Vector2, Key> keys = new()
    {
        [new(0, -1)] = Key.UpArrow,
        [new(0, 1)] = Key.DownArrow,
        [new(-1, 0)] = Key.LeftArrow,
        [new(1, 0)] = Key.RightArrow,
    };

    /// <summary>Large where pictures are kept.</summary>
    public static (int, int) Size { get; set; } = Environment.GetEnvironmentVariable("PICTURES") is null ? (320, 180) : (1280, 720);

    /// <summary>Where the program keeps what the next one shall find; otherwise nothing stays.</summary>
    public static string? Folder { private get; set; }
    /// <summary>
    /// Made before any constructor body runs, so a Size or Folder set later has no effect on this
    /// game. The fixed seed is the same for every field.
    /// </summary>
    public readonly Host Host = new(UnwrittenShore.Options with { Hidden = true, Size = Size, Seed = 1, SaveFolder = Folder });

    public PlayedField(string walls, params string[] things)
        : this(walls, things, null) { }

    public PlayedField(string walls, string[] things, System.Action? prepare)
    {
        // Begin starts the change of scene from the title, so the title has to be there first.
        ToTitle();
        string[] rows = walls.Split('/');
        // Without the slashes the index counts cells: in "###/@../###" it is 3, and with a width
        // of 3 that is cell 0,1. This needs an "@" and rows that are all as long as the first.
        int begin = walls.Replace("/", "").IndexOf('@'),
            width = rows[0].Length;
        Put("package", Package(Objects(rows, Later)));
        Put("quay_tile", Tiles(rows));
        Put("quay_col", Group("GroundCollision", rows, c => c == '#' ? 1 : 0));
        // The entry point has object_id 1, the one set as PointIn below. It stands first and takes
        // entity_id 1, so things without an id of their own are numbered from 2.
        Put("quay_ent", Objects(rows, [$"{begin % width},{begin / width} PointIn object_id=1 direction=4", .. things]));
        // The map's files are in place by now but no game has been created, so tables changed here
        // are seen by the new game from its beginning.
        prepare?.Invoke();
        Begin(() =>
        {
            SaveMapManager.Instance.SaveData.MapId = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id;
            SaveMapManager.Instance.SaveData.PointIn = 1;
        });
    }

    PlayedField(bool isTouch)
    {
        if (isTouch)
            Choose(isTouch);
        ToTitle();
    }

    /// <summary>Screens for fingers, or for keys.</summary>
    public static void Choose(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    /// <summary>At the title: whoever begins a new game there begins with the story.</summary>
    public static PlayedField AtTitle(bool isTouch = false) => Journey ?? new(isTouch);

    /// <summary>A game that several tests play one after the other: each finds it as the one before has left it.</summary>
    public static PlayedField? Journey { get; set; }

    /// <summary>The story's flags, with all ways open.</summary>
    const int kFirstFlag = 20,
        kLastFlag = 165;

    /// <summary>On the quay of Saltmouth, with four in the party, when the scenes of the first chapter are over; for a player of this language.</summary>
    public PlayedField(Data.Parameters.Language language = Data.Parameters.Language.En, bool isTouch = false)
    {
        // Language and kind of input are stored before the title is awaited and the game is
        // created.
        SystemConfig.Instance.Language = language;
        Choose(isTouch);
        SystemConfigManager.Instance.Save();
        ToTitle();
        Begin(() =>
        {
            (SaveMapManager.Instance.SaveData.MapId, SaveMapManager.Instance.SaveData.PointIn) = (
                MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "saltmouth").Id,
                1
            );
            // The new game already has its first member; these three make it four.
            for (int member = 2; member <= 4; member++)
                Interpreter.Instructions.Membership.JoinCharacter(member);
        });
    }

    /// <summary>On a map of the game, with three in the party, after something was prepared.</summary>
    public static PlayedField On(string place, int point, System.Action prepare, bool isTouch = false)
    {
        // A shared game is handed out as it stands: place, point and prepare are all ignored then.
        if (Journey is { } journey)
            return journey;
        var field = AtTitle(isTouch);
        field.Begin(() =>
        {
            (SaveMapManager.Instance.SaveData.MapId, SaveMapManager.Instance.SaveData.PointIn) = (
                MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == place).Id,
                point
            );
            for (int member = 2; member <= 3; member++)
                Interpreter.Instructions.Membership.JoinCharacter(member);
            // Comes last, so it finds the map, the entry point and the party already set and can
            // change them.
            prepare();
        });
        return field;
    }

    /// <summary>
    /// The scene alone is not enough: it is active while the picture still fades.
    /// </summary>
    void ToTitle() => Host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);

    /// <summary>
    /// The one way into the game for constructors, On and Load. What the caller wants different is
    /// done in change, between the making of the new data and the start of the main scene.
    /// </summary>
    void Begin(System.Action change)
    {
        // Both come before change, which writes into the data they set up.
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Instance.Create();
        // Both ends are included, here and in the next loop; that one also relies on the met flags
        // having consecutive numbers in Rows.Flags.
        for (int flag = kFirstFlag; flag <= kLastFlag; flag++)
            Interpreter.DataStorage.Instance.Set("ScenarioFlag1", flag, 1); // no scene begins
        for (int flag = Rows.Flags.ferrybill_met; flag <= Rows.Flags.doorbells_met; flag++)
            Interpreter.DataStorage.Instance.Set("ScenarioFlag1", flag, 1); // and nobody stands in the way
        // After the flags, so a caller can take one of them back to let its scene begin.
        change();
        // Dark at once, so that the fade-in awaited below belongs to the new scene and not to the
        // title.
        FadeManager.Instance!.FadeOut(0);
        Scenes.Any<SceneTitle>()!.Run(SceneManager.Instance.Goto<SubSceneManagerMainGame>());
        // The scene exists before its sub-scenes are ready, and control may come before the
        // picture does, so all three are awaited.
        Host.Until(
            () =>
                Scenes.Any<MainGame>() is { SubScenesReady: true } game
                && game.CurrentState() == State.Player
                && FadeManager.Instance.IsStateFadeIn(),
            20
        );
        Host.Step();
    }

    public void ToTitleAgain()
    {
        Scenes.Any<MainGame>()!.ChangeState(State.GotoTitle);
        // The old game has to be gone before the title is awaited, since a new main scene is
        // looked up by type afterwards.
        Host.Until(() => Scenes.Any<MainGame>() is null, 5);
        ToTitle();
    }

    /// <summary>Back to the title, and on with the game as it was saved.</summary>
    public void Load(string savedMap, System.Action? prepare = null)
    {
        ToTitleAgain();
        // The save is read after the new game's data is created, in place of choosing a map and
        // entry point; prepare can then change what was loaded.
        Begin(() =>
        {
            SaveMapManager.Instance.FromJson(savedMap);
            prepare?.Invoke();
        });
    }

    public void Dispose()
    {
        // Tests dispose of what they were given, but a shared game must outlive them. It ends only
        // when Journey is cleared or replaced before this call.
        if (Journey == this)
            return;
        MapLoadProcessor.DestroyMapManager();
        Host.Dispose();
    }

    /// <summary>
    /// Throws at the title, where there is no MainGame; the readers below likewise need a map that
    /// is loaded.
    /// </summary>
    public static State Now => Scenes.Any<MainGame>()!.CurrentState();
    public static FieldPlayer Player => (FieldPlayer)Interpreter.Integrator.Instance!.entityAccessor!.GetPlayerEntity()!;

    /// <summary>What is read in the window; empty while there is none.</summary>
    public static string Words =>
        MessageWindowManager.Instance is { } window && window.IsOpen()
            ? window.Node.Gather<Label>().Find(l => l.Node.Name == "messageText")!.Text
            : "";

    public static Vector2 CellOf(Vector3 place) =>
        Map.ConvertWorldPositionToCellPosition(place) is var cell ? new(cell.X, cell.Y) : default;

    /// <summary>
    /// Where the node is at this moment. During a step that may still be the cell he is leaving;
    /// DestPosition tells where he is going.
    /// </summary>
    public static Vector2 CellOf(FieldEntity entity) => CellOf(entity.Node.WorldPlace);

    public static Vector2 Place => CellOf(Player);
    public static IMapAccessor Map => Interpreter.Integrator.Instance!.mapAccessor!;

    /// <summary>
    /// Type and id must both fit, and entities without a Property are passed over.
    /// </summary>
    public static T Find<T>(int id)
        where T : FieldEntity =>
        (T)EntityManager.Instance.GetRegisterEntityList().Find(e => e is T { Property: { } p } && p.EntityId == id)!;

    /// <summary>So many cells into a direction; less when something is in the way.</summary>
    public void Walk(int x, int y)
    {
        // Only straight ways have a key. Walk(-3, 0) gives -1,0, holds the left arrow and has 3
        // times 15, that is 45 frames.
        var way = new Vector2(Math.Sign(x), Math.Sign(y));
        var target = Place + new Vector2(x, y);
        Input.Put(InputEvent.Press(keys[way]));
        // Running out of frames is no failure: the walk just ends short. It also ends when a scene
        // or a fight takes the control away.
        for (int i = 0; i < 15 * (Math.Abs(x) + Math.Abs(y)) && Now == State.Player; i++)
        {
            Host.Step();
            // During a step its destination counts, so the key is let go as the last step begins.
            // Waiting for the arrival could start one step too many.
            if (CellOf(Player.IsMovingDestPosition ? Player.DestPosition : Player.Node.WorldPlace) == target)
                break;
        }
        // Released however the loop ended; a key still down would go on moving the player. Then
        // the step under way is finished, so callers read a settled place.
        Input.Put(InputEvent.Release(keys[way]));
        Host.Step();
        Host.Until(() => !Player.IsMoving, 2);
        Host.Step(2);
    }

    /// <summary>
    /// Held for two frames only, far less than the 15 that Walk allows for a cell.
    /// </summary>
    public void Turn(int x, int y) => Host.Hold(keys[new(x, y)], 2);

    /// <summary>A key, and the moment until the next one counts.</summary>
    public void Press(Key key = Key.Z)
    {
        Host.Tap(key);
        Host.Step(4);
        var talk = MessageWindowClient.Instance;
        // Met at once when nobody speaks; otherwise it waits until the text has come to its end or
        // to a page break.
        Host.Until(() => !talk.IsPlaying() || talk.IsEndWaiting() || talk.IsNewPageInputWaiting(), 3);
        if (talk.IsNewPageInputWaiting())
            Host.Step(20);
    }

    /// <summary>On the way into a fight: the map is still there.</summary>
    public static void RunIntoSomebody()
    {
        // Only asks for the fight and returns without stepping a frame, so a caller can look at
        // the moment before the battle state.
        var events = Scenes.Any<MainGame>()!.GetEventProcedureHandle()!;
        events.EventEncount(MasterManager.GetList<MonsterParty>().First(), false, 0, 0, 0);
    }

    /// <summary>Into a fight, until it can be played.</summary>
    public void MeetSomebody()
    {
        RunIntoSomebody();
        // The battle state comes before the fight can be played, so its controller is awaited
        // separately.
        Until(State.Battle, 15);
        Host.Until(() => PlayedBattle.Controller is { State: BattleController.BattleState.Play }, 10);
    }

    /// <summary>A fight as scripts begin it, which the party wins.</summary>
    public void Fight()
    {
        MeetSomebody();
        Win();
    }

    public void Win()
    {
        // What follows a victory takes further key presses, so the loop goes on with Z after the
        // enemies are down. The number of rounds keeps a stuck fight from running forever.
        for (int i = 0; i < 300 && Now == State.Battle; i++)
        {
            // Only in the Play state; before and after it there may be no controller or nobody to
            // fell.
            if (PlayedBattle.Controller is { State: BattleController.BattleState.Play })
                PlayedBattle.Fell(PlayedBattle.Enemies);
            Host.Step(15);
            Host.Tap(Key.Z);
        }
        Until(State.Player, 10);
    }

    public void Until(State state, float seconds = 3) => Host.Until(() => Now == state, seconds);

    static void Put(string file, string text)
    {
        // The text takes the address that the table gives for this file, so the program loads it
        // as if it were its own. A new file name therefore has to be one the table knows.
        string address = Assets.Table.Find(group, file)!;
        Assets.Put(address, new TextAsset(address, text));
    }

    /// <summary>Scripts that end at once.</summary>
    static string Package(string later) =>
        $$"""
            {"name":"{{group}}","asset_group_name":"{{group}}","texture":[{"name":"quay_tiles","asset":"quay_tiles"}],"map":[{"name":"{{map}}","tilemap":"quay_tile","collision":"quay_col","entity_default":"quay_ent",
            "entity":[{"name":"later","asset":"later","inline":"{{Convert.ToBase64String(Encoding.UTF8.GetBytes(later))}}"}],
            "script":[{"name":"nothing","asset":"nothing","inline":"{{Convert.ToBase64String(
                Encoding.UTF8.GetBytes("""{"Mnemonics":[{"label":"","mnemonic":"Exit","operands":{},"type":1}]}""")
            )}}"},
            {"name":"scene","asset":"scene","inline":"{{Convert.ToBase64String(Encoding.UTF8.GetBytes(Play))}}"}],
            "route_instruction":[{"name":"plan_7","asset":"plan_7","inline":"{{Convert.ToBase64String(Encoding.UTF8.GetBytes(Plan))}}"}]}]}
            """;

    /// <summary>What somebody can be told to do, as list 7.</summary>
    public static string Plan { private get; set; } = "{}";

    /// <summary>Things of the group "later", which a scene brings onto the map.</summary>
    public static string[] Later { private get; set; } = [];

    /// <summary>The script "scene".</summary>
    public static string Play { private get; set; } = "{}";

    /// <summary>
    /// One flat list, row after row from the left, as width and height in Layer expect it.
    /// </summary>
    static JsonArray Cells(string[] rows, Func<char, int> read) => new([.. rows.SelectMany(r => r).Select(c => (JsonNode)read(c))]);

    static JsonObject Layer(string name, string[] rows, Func<char, int> read) =>
        new()
        {
            ["id"] = 1,
            ["name"] = name,
            ["width"] = rows[0].Length,
            ["height"] = rows.Length,
            ["data"] = Cells(rows, read),
        };

    static string Group(string name, string[] rows, Func<char, int> read) =>
        new JsonObject { ["name"] = "group", ["layers"] = new JsonArray(Layer(name, rows, read)) }.ToJsonString();

    /// <summary>
    /// Tile numbers begin at firstgid 1, so free cells show the first picture of the set and walls
    /// the second. With 16 pixels a cell, a row of the 256 wide image holds 16 of them.
    /// </summary>
    static string Tiles(string[] rows) =>
        new JsonObject
        {
            ["width"] = rows[0].Length,
            ["height"] = rows.Length,
            ["tilewidth"] = 16,
            ["tileheight"] = 16,
            ["layers"] = new JsonArray(
                new JsonObject { ["name"] = "TileGroup", ["layers"] = new JsonArray(Layer("GroundLayer", rows, c => c == '#' ? 2 : 1)) }
            ),
            ["tilesets"] = new JsonArray(
                new JsonObject
                {
                    ["firstgid"] = 1,
                    ["image"] = "quay_tiles.png",
                    ["imagewidth"] = 256,
                    ["imageheight"] = 256,
                    ["tilewidth"] = 16,
                    ["tileheight"] = 16,
                }
            ),
        }.ToJsonString();

    /// <summary>
    /// Turns each text into a map object. In "2,1 MoveArea object_id=5 cells=4 rows=2" the cell
    /// gives x 32 and y 16, the size becomes 64 by 32, and object_id stays as a property.
    /// </summary>
    static string Objects(string[] rows, string[] things)
    {
        var objects = new JsonArray();
        foreach (string thing in things)
        {
            // Cut at single spaces, so neither a value nor a list of corners may contain one.
            string[] words = thing.Split(' '),
                at = words[0].Split(',');
            var type = Enum.Parse<MapConstants.ObjectType>(words[1]);
            // Only the first "=" divides, so a value may contain more. A word without one, or a
            // name given twice, throws.
            var values = words[2..].Select(w => w.Split('=', 2)).ToDictionary(w => w[0], w => w[1]);
            values["object_type"] = $"{(int)type}";
            // Only a default: the thing's place in the list, counted from 1. An id given in the
            // text stays and does not move the others on.
            values.TryAdd("entity_id", $"{objects.Count + 1}");
            // Taken out of the values as it is read, so the size does not show up among the
            // properties too; one cell if it is not given.
            int Size(string name) => values.Remove(name, out string? size) ? int.Parse(size, CultureInfo.InvariantCulture) : 1;
            int width = Size("cells"),
                height = Size("rows"),
                row = int.Parse(at[1], CultureInfo.InvariantCulture);
            // Corners are cells counted from the object's own place and become pixels: "0,0;2,0"
            // gives 0,0 and 32,0. Like the size they leave the values, so this must run before the
            // properties are written.
            JsonArray? Line(string name) =>
                values.Remove(name, out string? corners)
                    ? new([
                        .. corners
                            .Split(';')
                            .Select(c => c.Split(','))
                            .Select(c => new JsonObject
                            {
                                ["x"] = 16 * int.Parse(c[0], CultureInfo.InvariantCulture),
                                ["y"] = 16 * int.Parse(c[1], CultureInfo.InvariantCulture),
                            }),
                    ])
                    : null;
            JsonArray? line = Line("line"),
                ring = Line("ring");
            // Areas are placed by their upper edge, everything else by its lower one: in row 1 an
            // area gets y 16, a person 32.
            bool isArea =
                type is MapConstants.ObjectType.MoveArea or MapConstants.ObjectType.TileAnimation or MapConstants.ObjectType.NonEncountArea;
            var o = new JsonObject
            {
                ["id"] = objects.Count + 1,
                ["name"] = "",
                ["x"] = 16 * int.Parse(at[0], CultureInfo.InvariantCulture),
                ["y"] = 16 * (isArea ? row : row + 1),
                ["width"] = 16 * width,
                ["height"] = 16 * height,
                ["properties"] = new JsonArray([
                    .. values.Select(v => new JsonObject
                    {
                        ["name"] = v.Key,
                        ["type"] =
                            bool.TryParse(v.Value, out _) ? "bool"
                            : int.TryParse(v.Value, out _) ? "int"
                            : "string",
                        ["value"] = v.Value,
                    }),
                ]),
            };
            if (line != null)
                o["polyline"] = line;
            if (ring != null)
                o["polygon"] = ring;
            objects.Add(o);
        }
        return new JsonObject
        {
            ["name"] = "group",
            ["layers"] = new JsonArray(
                new JsonObject
                {
                    ["id"] = 1,
                    ["name"] = "GroundObject",
                    ["objects"] = objects,
                }
            ),
        }.ToJsonString();
    }
}
