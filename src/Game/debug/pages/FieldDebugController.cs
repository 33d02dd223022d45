/*
 * Builds the page for walking, encounters, vehicles and the touch lever. Its controls read and
 * write FieldFlag, the treasure flags, the player's node or the lever directly through their
 * closures, so there is no step that saves. The page itself keeps the number of fights to draw and
 * the text of the last result. EncountCheckerRunning draws from the encounter table where the
 * player stands and leaves its tally in met, which its button shows through About.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI.Pad;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>How one walks, what one meets, and what one travels by.</summary>
public sealed class FieldDebugController : BaseDebugController
{
    const int fastest = 8;

    /// <summary>
    /// Vehicle uses ReleaseFlag as a flag number, so rows without one above 0 are left out. The
    /// order here also gives the positions in the dropdown for vehicle ground.
    /// </summary>
    static readonly MasterCache<Transportation[]> all = new(static () =>
        [.. MasterManager.GetList<Transportation>().Where(static t => t.ReleaseFlag > 0)]
    );
    int runs = 1000;
    string met = "";

    public override string GetViewName() => "フィールド";

    /// <summary>
    /// The vehicle dropdown has "no" in front, so its positions are one ahead of the array. An id
    /// that is not found gives -1, and -1 + 1 shows "no"; choosing 3 stores the id of all.Value[2],
    /// choosing 0 stores 0. The lever is looked up while the list is built, so one that appears
    /// later needs a new list.
    /// </summary>
    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            .. JumpParts.Map(IsWalking),
            new CommonNumber("Times as fast as usual", static () => FieldFlag.MovementSpeed, static v => FieldFlag.MovementSpeed = v)
            {
                Least = 1,
                Most = fastest,
            },
            new CommonToggle("Monsters come", static () => FieldFlag.EncountEnable, static on => FieldFlag.EncountEnable = on),
            new CommonToggle(
                "Walls and people stop the player",
                static () => FieldFlag.PlayerCollisionEnable,
                static on => FieldFlag.PlayerCollisionEnable = on
            ),
            new CommonDropdown("The player's floor", ["the lowest", "the ground", "above"], Floor, ChangeFloor),
            new CommonDropdown(
                "Walls are seen",
                ["no", "on the lowest floor", "on the ground", "above"],
                static () => FieldFlag.VisibleCollisionMode,
                static v => FieldFlag.VisibleCollisionMode = v
            ),
            new CommonDropdown(
                "Ground of a vehicle is seen",
                ["no", .. all.Value.Select(Name)],
                () => Array.FindIndex(all.Value, static v => v.Id == FieldFlag.VisibleTransportationLanding) + 1,
                v => FieldFlag.VisibleTransportationLanding = v == 0 ? 0 : all.Value[v - 1].Id
            ),
            new CommonToggle("The view ends with the map", static () => FieldFlag.MapClamp, static on => FieldFlag.MapClamp = on),
            new CommonNumber("Fights to draw where the player stands", () => runs, v => runs = v) { Least = 1, Most = 1_000_000 },
            new CommonButton("Who would come?", EncountCheckerRunning) { About = () => met },
            .. Lever(),
            .. all.Value.Select(Vehicle),
            new CommonText("Small games on maps", static () => "this title has none"),
        ];

    /// <summary>
    /// The distance from BottomLayer: 0 is the lowest floor, 1 the ground, 2 above. Without a field
    /// or a player the fallback is BottomLayer itself, which gives 0.
    /// </summary>
    static int Floor() => (Field?.Party.Player?.Node.Layer ?? Layer.BottomLayer) - Layer.BottomLayer;

    /// <summary>As stairs would.</summary>
    static void ChangeFloor(int floor)
    {
        if (Field?.Party.Player is not { } player)
            return;
        // The layer is set first because the height is worked out from it. Only Z is replaced, so
        // the player stays where he is on the plane, and OnLayerChanged is called when both values
        // are in place. The floor number serves as an offset from BottomLayer and as a ChangeLayer
        // value, so the dropdown and both enums have to keep the same order.
        player.Node.Layer = (Layer)((int)Layer.BottomLayer + floor);
        player.Node.Place = player.Node.Place with { Z = MapUtility.GetOnLayerZOrderByLayer(player.Node.Layer) };
        Field.OnLayerChanged((MapConstants.ChangeLayer)floor, player);
    }

    /// <summary>What fingers pull to walk.</summary>
    static IEnumerable<DebugPartsBase> Lever() =>
        Scenes.Any<VornVirtualPadDir8>() is { } lever
            ?
            [
                new CommonToggle("The lever is seen", () => lever.HasCenterLever, on => lever.HasCenterLever = on),
                new CommonToggle("The lever knows eight ways only", () => lever.IsCenterLeverDir8, on => lever.IsCenterLeverDir8 = on),
                new CommonNumber(
                    "Who stands on it, in per cent",
                    () => (int)MathF.Round(lever.LeverCharaScale * 100),
                    v => lever.LeverCharaScale = v / 100f
                )
                {
                    Least = 100,
                    Most = 200,
                },
                new CommonNumber("A finger has to pull it so far", () => (int)lever.DeadZone, v => lever.DeadZone = v) { Most = 100 },
            ]
            : [];

    static string Name(Transportation vehicle) => $"{vehicle.Id}: {MessageManager.Instance!.GetMessage(vehicle.MessageId)}";

    /// <summary>
    /// On this page, having a vehicle is one treasure flag, written at once as 1 or 0.
    /// </summary>
    static CommonToggle Vehicle(Transportation vehicle) =>
        new(
            $"Has {Name(vehicle)}",
            () => EventProcedure.GetFlag(EventProcedure.DataStorageType.Treasure, vehicle.ReleaseFlag),
            on => EventProcedure.SetFlag(EventProcedure.DataStorageType.Treasure, vehicle.ReleaseFlag, on ? 1 : 0)
        );

    /// <summary>Draws so many fights and tells how often each party would have come.</summary>
    void EncountCheckerRunning()
    {
        // Needs a player, encounter info for him and a table with IsEncountData. If one of them is
        // missing, the old result gives way to a message and nothing is drawn.
        if (
            Field?.Party.Player is not { } player
            || Field.Encounters.GetEncountInfo(player, true) is not { Table: { IsEncountData: true } table }
        )
        {
            met = "No monsters live here.";
            return;
        }
        // Each round rolls a new number, from which the table finds a party. A draw without a
        // party is counted under 0, so the counts add up to runs.
        var parties = Enumerable
            .Range(0, runs)
            .Select(_ => table.GetEncountData(table.GetFractionNumber(Chance.Play.Int(1, 1001)), true))
            .CountBy(p => p?.Id ?? 0);
        // 250 of 1000 draws give 25.0 %. 100f makes this a division of floats; with whole numbers
        // the decimals would be lost. Least = 1 on the control for runs keeps the divisor from
        // being 0.
        met = string.Join(
            '\n',
            parties.OrderByDescending(p => p.Value).Select(p => $"{100f * p.Value / runs, 5:0.0} %   {p.Key}: {JumpParts.Who(p.Key)}")
        );
    }
}
