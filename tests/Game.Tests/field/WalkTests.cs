/*
 * Drives the real program in a hidden window with random arrow keys and checks after each press
 * that the player can still walk and stands on the map. The test waits for the title, then Enter
 * begins a fresh save on one named map after another, and the walk there spends that map's share
 * of the steps. The static properties read player, map and state anew at each use, because a door
 * may change them. Log.Sink is static, so the constructor borrows it and Dispose gives it back.
 */
using System.Fade;
using System.Numerics;
using Engine;
using Vorn;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Game.Tests.Field;

/// <summary>Somebody who walks about without a plan, in the real program.</summary>
[Trait("Speed", "Slow")]
public sealed class WalkTests : IDisposable
{
    const int Steps = 10_000;
    static readonly Key[] ways = [Key.UpArrow, Key.DownArrow, Key.LeftArrow, Key.RightArrow];

    readonly Host host = new(UnwrittenShore.Options with { Hidden = true, Size = (320, 180), Seed = 1 });
    /// <summary>
    /// Initialisers run from top to bottom, so this keeps the sink found after the host was made
    /// and before the constructor puts in its own.
    /// </summary>
    readonly Action<string> sink = Log.Sink;
    readonly List<string> faults = [];

    public WalkTests() => Log.Sink = line => { if (line.Contains("Exception")) faults.Add(line); };
    public void Dispose()
    {
        Log.Sink = sink;
        host.Dispose();
    }

    static FieldEntity Player => Integrator.Instance!.entityAccessor!.GetPlayerEntity()!;
    static MapModel Map => MapLoadProcessor.GetMapManager().CurrentMapModel!;
    static bool IsPlaying => Scenes.Any<MainGame>() is { } game && game.CurrentState() == State.Player && FadeManager.Instance!.IsFadeFinish();
    static (int X, int Y) Cell => Map.AssetData.MapRange.ToCell(new(Player.Node.WorldPlace.X, Player.Node.WorldPlace.Y)) is var c ? ((int)c.X, (int)c.Y) : default;

    [Fact]
    public void Nobody_gets_stuck_or_leaves_the_map()
    {
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        var chance = new Chance(1);
        var maps = MasterManager.GetList<Vorn.Data.Master.Map>().Where(m => m.MapName != "").ToList();
        foreach (var map in maps)
        {
            Enter(map);
            int steps = Steps / maps.Count;
            var seen = new HashSet<(string, int, int)>();
            while (steps > 0)
            {
                var (before, cell) = (Map, Cell);
                host.Hold(ways[chance.Int(0, ways.Length)], chance.Int(5, 60));
                if (chance.Int(0, 10) == 0) host.Tap(Key.Z);
                for (int i = 0; !IsPlaying && i < 3000; i++) { host.Step(); if (i % 30 == 29) host.Tap(Key.Z); } // talk, doors, another map
                Assert.True(IsPlaying, $"stuck on {before.GetMapName()} at {cell}, in state {Scenes.Any<MainGame>()?.CurrentState()}");
                while (Player.IsMoving) host.Step();
                // A press costs the cells walked, but at least 1: from (4, 7) to (6, 6) it is 2 +
                // 1 = 3. Thus running against a wall also uses up the walk. After a change of map
                // the two cells cannot be compared, and the cost is 1.
                steps -= Map == before ? Math.Max(1, Math.Abs(Cell.X - cell.X) + Math.Abs(Cell.Y - cell.Y)) : 1;
                seen.Add((Map.GetMapName(), Cell.X, Cell.Y));
                Assert.True(Map.AssetData.MapRange.Contains(Cell.X, Cell.Y), $"beside {Map.GetMapName()}: {Cell}");
                var middle = Map.AssetData.MapRange.ToWorld(new(Cell.X, Cell.Y));
                Assert.Equal(middle, new Vector2(Player.Node.WorldPlace.X, Player.Node.WorldPlace.Y));
                Assert.Empty(faults);
            }
            // The map's name is part of what is kept, so cells behind a door count as well; 21
            // different ones are enough.
            Assert.True(seen.Count > 20, $"{map.MapName}: only {seen.Count} cells were reached");
        }
    }

    void Enter(Vorn.Data.Master.Map map)
    {
        SaveMapManager.Instance.InitializeSaveData();
        (SaveMapManager.Instance.SaveData.MapId, SaveMapManager.Instance.SaveData.PointIn) = (map.Id, 1);
        FadeManager.Instance!.FadeOut(.1f);
        host.Until(() => FadeManager.Instance!.IsStateFadeOut());
        Scenes.Any<MainSceneBase>()!.Run(SceneManager.Instance.Goto<SubSceneManagerMainGame>());
        host.Step(2);
        host.Until(() => IsPlaying && Window.Failure is null, 20);
    }
}
