/*
 * Checks the monster parties in the master data for places where somebody would be cut off, stand
 * too far to one side or be hidden. It works out each monster's area from its row, the grid offset
 * and the size of its picture, without staging a fight. Faults are collected, so one run tells all
 * of them.
 */
using Engine;
using Vorn.Data.Master;
using Area = Engine.Area;

namespace Game.Tests;

[Trait("Speed", "Slow")]
public sealed class StageTests
{
    /// <summary>What the game adds to the place that a row tells.</summary>
    static readonly (int X, int Y)[] grid = [(43, 35), (35, 0), (27, -35), (8, 35), (0, 0), (-8, -35), (-27, 35), (-35, 0), (-43, -35)];

    /// <summary>The view is 216 high and at least 384 wide; the party stands from 80 on.</summary>
    [Fact]
    public void All_monsters_of_a_party_are_seen_and_stand_apart_from_ours()
    {
        using var host = new Host(new() { Hidden = true });
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        var faults = new List<string>();
        // Without any party the loop would find no faults and the test would pass without having
        // looked at anything.
        Assert.NotEmpty(MasterManager.GetList<MonsterParty>());
        foreach (var p in MasterManager.GetList<MonsterParty>())
        {
            (int Id, int X, int Y)[] places =
            [
                (p.Monster1, p.Monster1XPosition, p.Monster1YPosition),
                (p.Monster2, p.Monster2XPosition, p.Monster2YPosition),
                (p.Monster3, p.Monster3XPosition, p.Monster3YPosition),
                (p.Monster4, p.Monster4XPosition, p.Monster4YPosition),
                (p.Monster5, p.Monster5XPosition, p.Monster5YPosition),
                (p.Monster6, p.Monster6XPosition, p.Monster6YPosition),
                (p.Monster7, p.Monster7XPosition, p.Monster7YPosition),
                (p.Monster8, p.Monster8XPosition, p.Monster8YPosition),
                (p.Monster9, p.Monster9XPosition, p.Monster9YPosition),
            ];
            var bodies = new List<(string Name, Area Body)>();
            // Places are paired with the grid before empty ones are dropped. The other way round,
            // a gap would shift the offsets of all monsters after it.
            foreach (var ((id, x, y), (gridX, gridY)) in places.Zip(grid).Where(m => m.First.Id != 0))
            {
                var look = MasterManager.GetData<MonsterAsset>(MasterManager.GetData<Monster>(id)!.MonsterAssetId)!;
                var size = Assets
                    .Get<Sprite>(Assets.Table.Find(look.GroupName, $"{look.GroupName}_{look.AssetName}".ToUpperInvariant())!)!
                    .Area;
                // In the first place, whose offset is 35, a picture 60 high with y 0 reaches 95,
                // below the limit of 108, which is half the view.
                int top = y + gridY + (int)size.Height,
                    foot = x + gridX;
                if (top > 108 || foot is < -170 or > 20)
                    faults.Add($"party {p.Id}: {look.GroupName} reaches {top}, stands at {foot}");
                // The foot is the middle of the lower edge, so the left edge lies half a width
                // beside it.
                bodies.Add((look.GroupName, new(foot - size.Width / 2, y + gridY, size.Width, size.Height)));
            }
            // Lower on the screen means nearer. A monster is never compared with itself or one at
            // equal height, as Y has to be smaller.
            foreach (var (name, body) in bodies)
            foreach (var (nearer, other) in bodies)
                if (other.Y < body.Y && Hidden(body, other) > .25f)
                    faults.Add($"party {p.Id}: {name} stands behind {nearer}");
        }
        Assert.Empty(faults);
    }

    /// <summary>How much of somebody's upper half lies behind whoever stands before him.</summary>
    static float Hidden(Area body, Area nearer)
    {
        // Two bodies of 40 by 60, the nearer one 10 to the right and 20 lower, overlap by 30 in
        // width and 10 in the upper half. That is 300 of 1200, or .25, which is still allowed.
        float width = Math.Min(body.Right, nearer.Right) - Math.Max(body.X, nearer.X),
            height = Math.Min(body.Top, nearer.Top) - Math.Max(body.Y + body.Height / 2, nearer.Y);
        // Each side is cut off at 0 by itself, because two negative ones would multiply to a
        // positive overlap.
        return Math.Max(0, width) * Math.Max(0, height) / (body.Width * body.Height / 2);
    }
}
