/*
 * Plays a real field to see the party change its vehicle at the coast and back. Bring adds the
 * vehicle to the master table and to the party's possessions, and PlayedField.On receives it as a
 * callback. The test then looks for a stretch of coast, puts the player on its grass and walks out
 * and back. The second walk depends on where the first one ended.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>A vehicle that waits nowhere, because the party has it with it: it takes over where feet don't lead.</summary>
[Trait("Speed", "Slow")]
public sealed class OwnFormTests
{
    const int own = 9,
        grass = 1,
        sea = 13;

    /// <summary>As the ferry goes, but of another kind.</summary>
    static void Bring()
    {
        string[] rows = File.ReadAllLines(Path.Combine(Assets.Folder, "master/transportation.csv"));
        int kind = Array.FindIndex(Transportation.Table.Columns, static c => c.Name == "type_id");
        // The comma after the id keeps a longer id with the same first digits from matching.
        string[] boat = rows.First(static r => r.StartsWith($"{Rows.Transportation.ferry},", StringComparison.Ordinal)).Split(',');
        (boat[0], boat[kind]) = ($"{own}", $"{(int)MapConstants.TransportationType.Content}");
        // The table is set anew from all its old rows plus the changed copy, so the other vehicles
        // stay known.
        MasterManager.SetMaster(
            MasterBase.Parse<Transportation>(string.Join("\r\n", [.. rows.Where(static r => r != ""), string.Join(',', boat)]))
        );
        UserDataManager.Instance.OwnedTransportationList.Add(new() { Id = own, Enable = true });
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    [Fact]
    public void The_party_takes_it_by_walking_on_and_leaves_it_ashore()
    {
        using var field = PlayedField.On("shore", 1, Bring);
        var map = PlayedField.Map;
        int[] coast = [grass, grass, sea, sea, sea];
        // Takes the first place, row by row, where two cells of grass are followed by three of sea
        // to the right, at least ten cells from the edges. First throws if the map has no such
        // coast.
        var shore = (
            from y in Enumerable.Range(10, map.GetCollisionLayerHeight() - 20)
            from x in Enumerable.Range(10, map.GetCollisionLayerWidth() - 20)
            where !coast.Where((ground, i) => map.GetCellAttribute(new(x + i, y)) != ground).Any()
            select new Vector2(x, y)
        ).First();
        PlayedField.Player.Init(map.ConvertCellPositionToWorldPosition(new(shore, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        field.Host.Step(3);
        Go(4, own);
        Go(-4, Rows.Transportation.on_foot);

        // Walks four times towards the sign of cells. Each step waits until the player has control
        // again, as a change of vehicle takes it away for a while, and the vehicle is checked
        // after the last one.
        void Go(int cells, int vehicle)
        {
            for (int i = 0; i < 4; i++) // the change takes a moment
            {
                field.Walk(Math.Sign(cells), 0);
                field.Until(Scene.SubSceneManagerMainGame.State.Player);
                field.Host.Step(30);
            }
            Assert.Equal(vehicle, Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id);
        }
    }
}
