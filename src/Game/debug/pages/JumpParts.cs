/*
 * Makes the controls that begin a fight with a chosen monster party or move the player to a chosen
 * entry of a map. Party, map and entry lie in one static choice, so a value set on one page also
 * holds on the others. The buttons turn that choice into calls on the event accessor, and the
 * caller passes in the condition for pressing them. A page with its own way onto a map can take
 * Map without the button and read Place.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>Ways into any fight and onto any map. Pages that need them have the same lines.</summary>
static class JumpParts
{
    const string usual = "saltmouth";

    sealed class Choice
    {
        public int Party = 1,
            Point = 1;
        /// <summary>
        /// A position in maps, not a map id. While it is null, MapIndex looks for a map itself on
        /// each call.
        /// </summary>
        public int? Map;
    }

    static readonly Kept<Choice> kept = new(static () => new());
    static Choice Now => kept.Value;

    /// <summary>
    /// Fetched anew on each use. Without an Integrator and its accessor the calls throw, so they
    /// belong behind a condition such as isWalking.
    /// </summary>
    static IEventAccessor Events => Integrator.Instance!.eventAccessor!;

    /// <summary>
    /// The dropdown for the beginning goes through the enum's values, which may have gaps; names
    /// and values come in the same order. The one for time casts its position straight to
    /// ATBBattleType, so "waits" has to be 0 and "goes on" 1.
    /// </summary>
    public static IEnumerable<DebugPartsBase> Fight(Func<bool> isWalking) =>
        [
            new CommonNumber("Monster party", () => Now.Party, v => Now.Party = v)
            {
                // The highest id, not the number of rows, as ids may have gaps. A number in a gap
                // shows "nobody" and leaves the fight button shut.
                Least = 1,
                Most = MasterManager.GetList<MonsterParty>().Max(p => p.Id),
            },
            new CommonText("", () => Who(Now.Party)),
            new CommonDropdown(
                "How it begins",
                Enum.GetNames<BattlePopPlug.PreeMptiveState>(),
                () => Array.IndexOf(Enum.GetValues<BattlePopPlug.PreeMptiveState>(), (BattlePopPlug.PreeMptiveState)FightFlag.Formation),
                v => FightFlag.Formation = (int)Enum.GetValues<BattlePopPlug.PreeMptiveState>()[v]
            ),
            new CommonDropdown(
                "While the player chooses, time",
                ["waits", "goes on"],
                static () => (int)SystemConfig.Instance.ATBBattleType,
                static v => SystemConfig.Instance.ATBBattleType = (ATBBattleType)v
            ),
            new CommonButton("Begin the fight", () => Events.EventEncount(MasterManager.GetData<MonsterParty>(Now.Party)!, true, 0, 0, 0))
            {
                // The second half makes sure of the row that the action takes as not null.
                ClosesMenu = true,
                IsPossible = () => isWalking() && MasterManager.GetData<MonsterParty>(Now.Party) is not null,
            },
        ];

    /// <summary>The monsters of a party by their names.</summary>
    public static string Who(int party)
    {
        if (MasterManager.GetData<MonsterParty>(party) is not { } row)
            return "nobody";
        int[] monsters =
        [
            row.Monster1,
            row.Monster2,
            row.Monster3,
            row.Monster4,
            row.Monster5,
            row.Monster6,
            row.Monster7,
            row.Monster8,
            row.Monster9,
        ];
        // Numbers without a Monster row give null, which OfType drops. A monster in three slots is
        // named three times.
        return string.Join(
            ", ",
            monsters.Select(MasterManager.GetData<Monster>).OfType<Monster>().Select(m => MenuText.Named(m.MesIdName))
        );
    }

    /// <summary>
    /// The dropdown, MapIndex and Place all count in this array, so they depend on the same filter
    /// and order. If the map that MapIndex looks for is not in it, -1 is raised to 0 and the first
    /// map is taken.
    /// </summary>
    static readonly MasterCache<Data.Master.Map[]> maps = new(static () =>
        [.. MasterManager.GetList<Data.Master.Map>().OfType<Data.Master.Map>().Where(static m => m.MapName != "").OrderBy(static m => m.Id)]
    );

    /// <summary>Until one is chosen, that on which the player stands, or where most tests begin.</summary>
    static int MapIndex =>
        Now.Map
        ?? Math.Max(
            0,
            Integrator.Instance?.mapAccessor is FieldController { Ground.MapId: > 0 and var here }
                ? Array.FindIndex(maps.Value, m => m.Id == here)
                : Array.FindIndex(maps.Value, static m => m.MapName == usual)
        );

    /// <summary>The chosen map, and where one comes to it.</summary>
    public static (Data.Master.Map Map, int Point) Place => (maps.Value[MapIndex], Now.Point);

    public static IEnumerable<DebugPartsBase> Map() =>
        [
            new CommonDropdown(
                "Map",
                [.. maps.Value.Select(static m => $"{m.Id}: {m.MapName}")],
                static () => MapIndex,
                static v => Now.Map = v
            ),
            new CommonNumber("Entry", static () => Now.Point, static v => Now.Point = v) { Least = 1 },
        ];

    public static IEnumerable<DebugPartsBase> Map(Func<bool> isWalking) =>
        [.. Map(), new CommonButton("Go there", Go) { ClosesMenu = true, IsPossible = isWalking }];

    public static void Go()
    {
        var request = new LoadData();
        request.NextMapData(Place.Map.Id, Place.Point, ViewType.Normal);
        Events.EventGotoMap(request, false, false);
    }
}
