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

    int runs = 1000;

    public override string GetViewName() => "フィールド";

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
            new CommonDropdown(
                "Walls are seen",
                ["no", "on the lowest floor", "on the ground", "above"],
                static () => FieldFlag.VisibleCollisionMode,
                static v => FieldFlag.VisibleCollisionMode = v
            ),
            new CommonToggle("The view ends with the map", static () => FieldFlag.MapClamp, static on => FieldFlag.MapClamp = on),
            new CommonNumber("Fights to draw where the player stands", () => runs, v => runs = v) { Least = 1, Most = 1_000_000 },
            new CommonButton("Who would come?", EncountCheckerRunning),
            .. Lever(),
            .. MasterManager.GetList<Transportation>().Where(static t => t.ReleaseFlag > 0).Select(Vehicle),
            new CommonText("Small games on maps", static () => "this title has none"),
        ];

    /// <summary>What fingers pull to walk.</summary>
    static IEnumerable<DebugPartsBase> Lever() =>
        Scenes.Any<VornVirtualPadDir8>() is { } lever
            ? [new CommonToggle("The lever knows eight ways only", () => lever.IsCenterLeverDir8, on => lever.IsCenterLeverDir8 = on)]
            : [];

    static CommonToggle Vehicle(Transportation vehicle) =>
        new(
            $"Has {vehicle.Id}: {MessageManager.Instance!.GetMessage(vehicle.MessageId)}",
            () => EventProcedure.GetFlag(EventProcedure.DataStorageType.Treasure, vehicle.ReleaseFlag),
            on => EventProcedure.SetFlag(EventProcedure.DataStorageType.Treasure, vehicle.ReleaseFlag, on ? 1 : 0)
        );

    /// <summary>Draws so many fights and tells how often each party would have come.</summary>
    void EncountCheckerRunning()
    {
        if (
            Field?.Party.Player is not { } player
            || Field.Encounters.GetEncountInfo(player, true) is not { Table: { IsEncountData: true } table }
        )
        {
            Say("No monsters live here.");
            return;
        }
        var met = Enumerable
            .Range(0, runs)
            .Select(_ => table.GetEncountData(table.GetFractionNumber(Chance.Play.Int(1, 1001)), true))
            .CountBy(p => p?.Id ?? 0);
        DebugUIManager.Instance!.DebugLog.IsActive = true;
        foreach (var (party, count) in met.OrderByDescending(m => m.Value))
            Say($"{100f * count / runs:0.0}%  {party}: {JumpParts.Who(party)}");
    }
}
