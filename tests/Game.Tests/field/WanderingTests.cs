/*
 * Sends a player at random over the maps that are not seabed, pressing Z now and then, and checks
 * that he is never left in a wall, stuck, or in a state other than walking. One PlayedField serves
 * the whole run; each map is entered by an event request and gets an equal share of kSteps,
 * measured by the game's own step counter. After each press Settle plays through whatever was set
 * off, and the checks follow once it returns. Logged exceptions gather in errors through the
 * borrowed Log.Sink.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Map;
using Vorn.Scene;
using Vorn.UI;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>A player who goes anywhere and tries everything.</summary>
[Trait("Speed", "Slow")]
public sealed class WanderingTests : IDisposable
{
    const int kSteps = 10_000,
        unsteeredOver = 179,
        chartSigned = 182;
    static readonly Key[] ways = [Key.UpArrow, Key.RightArrow, Key.DownArrow, Key.LeftArrow];

    static int Taken => Vorn.Management.UserDataManager.Instance.Steps;

    readonly List<string> errors = [];
    readonly Action<string> log = Log.Sink;

    public WanderingTests() =>
        Log.Sink = line =>
        {
            if (line.Contains("Exception"))
                errors.Add(line);
        };

    public void Dispose() => Log.Sink = log;

    [Fact, Trait("Speed", "Slow")]
    public void Ten_thousand_steps_lead_nowhere_wrong()
    {
        using var field = new PlayedField();
        var chance = new Chance(7);
        // Nobody walks below the sea.
        var maps = MasterManager
            .GetList<Data.Master.Map>()
            .Where(m => !Serial.ProviderManager.Instance.TransportationEvent.IsSeabed(m.Id))
            .ToArray();
        SaveMapManager.Instance.SetEncountEnable(false);
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", unsteeredOver, 1); // whoever sits down to tea comes to a fight
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", chartSigned, 1); // who signs it comes to the credits
        foreach (var map in maps)
        {
            var request = new LoadData();
            request.NextMapData(map.Id, 1, ViewType.Normal);
            Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, true, true);
            // Settle returns at once while the state is still Player, so the change of map gets 60
            // frames to begin.
            field.Host.Step(60);
            Settle(field); // some places begin with a scene
            Assert.True(Now == State.Player, $"In {Now} on {map.MapName}");
            int since = 0; // tries without a step
            // Tries are counted apart from steps. With first at 500 and the counter at 512, steps
            // is 12; if the counter still says 512 after the press, since grows by one, and at 513
            // it falls back to 0.
            for (int first = Taken, steps = 0; steps < kSteps / maps.Length; since = Taken == first + steps ? since + 1 : 0)
            {
                steps = Taken - first;
                field.Host.Hold(ways[chance.Int(0, 4)], chance.Int(1, 60));
                if (chance.Int(0, 4) == 0)
                    field.Host.Tap(Key.Z);
                Settle(field);
                string where = $"on {map.MapName} at {Place} after {steps} steps";
                Assert.True(Now == State.Player, $"In {Now} {where}");
                Assert.True(errors.Count == 0, $"{errors.FirstOrDefault()} {where}");
                // The floor is taken from the map the player is on now, which after a door need
                // not be the one named in the message.
                var floor = PlayedField.Map.GetCurrentMappingData()[Player.Node.Layer - Layer.BottomLayer];
                Assert.True(
                    Place is { X: >= 0, Y: >= 0 }
                        && Place.X < floor.GetLength(0)
                        && Place.Y < floor.GetLength(1)
                        && (floor[(int)Place.X, (int)Place.Y] != 0 || PlayedField.Map.IsPlaceHiddenPassage(Player.Node.WorldPlace)),
                    $"In a wall {where}"
                );
                Assert.True(since < 100, $"Stuck {where}");
            }
        }
    }

    /// <summary>Until one may walk again.</summary>
    static void Settle(PlayedField field)
    {
        // Gives up after 2000 rounds without a word; the caller finds out by asserting the state.
        // Keys are tapped in every tenth round, and only the first case that fits gets its key: a
        // focused text field goes before a menu, and a menu before talk.
        for (int i = 0; i < 2000 && (Now != State.Player || Player.IsMoving); i++)
        {
            if (Now == State.Battle && PlayedBattle.Controller is { State: BattleController.BattleState.Play })
                PlayedBattle.Fell(PlayedBattle.Enemies); // somebody wanted a duel
            if (i % 10 == 0 && TextField.Focused is not null)
                field.Host.Tap(Key.Escape); // a name may be written there
            else if (i % 10 == 0 && Scenes.Any<MenuScreen>() != null)
                field.Host.Tap(Key.X); // out of stores, and from desks and shelves
            else if (i % 10 == 0 && Now is State.Message or State.Event or State.Battle)
                field.Host.Tap(Key.Z);
            field.Host.Step();
        }
    }
}
