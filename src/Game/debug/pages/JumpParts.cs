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
    sealed class Choice
    {
        public int Party = 1,
            Map,
            Point = 1;
    }

    static readonly Kept<Choice> kept = new(static () => new());
    static Choice Now => kept.Value;

    static IEventAccessor Events => Integrator.Instance!.eventAccessor!;

    public static IEnumerable<DebugPartsBase> Fight(Func<bool> isWalking) =>
        [
            new CommonNumber("Monster party", () => Now.Party, v => Now.Party = v)
            {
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
        return string.Join(
            ", ",
            monsters.Select(MasterManager.GetData<Monster>).OfType<Monster>().Select(m => MenuText.Named(m.MesIdName))
        );
    }

    public static IEnumerable<DebugPartsBase> Map(Func<bool> isWalking)
    {
        Data.Master.Map[] maps = [.. MasterManager.GetList<Data.Master.Map>().OfType<Data.Master.Map>().Where(m => m.MapName != "")];
        return
        [
            new CommonDropdown("Map", [.. maps.Select(m => $"{m.Id}: {m.MapName}")], () => Now.Map, v => Now.Map = v),
            new CommonNumber("Entry", () => Now.Point, v => Now.Point = v) { Least = 1 },
            new CommonButton("Go there", () => Go(maps[Now.Map].Id, Now.Point)) { ClosesMenu = true, IsPossible = isWalking },
        ];
    }

    static void Go(int map, int point)
    {
        var request = new LoadData();
        request.NextMapData(map, point, ViewType.Normal);
        Events.EventGotoMap(request, false, false);
    }
}
