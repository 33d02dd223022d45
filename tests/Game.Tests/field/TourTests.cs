using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Tests;

/// <summary>A player who is thorough: he talks to everybody in town, opens every chest, and enters and leaves every house.</summary>
public sealed class TourTests
{
    readonly List<string> troubles = [];

    [Fact]
    public void Everything_in_town_can_be_reached()
    {
        using var field = new PlayedField();
        int[] maps = [.. MasterManager.GetList<Data.Master.Map>().Where(m => m.AssetName == "town").Select(m => m.Id)];
        foreach (int map in maps)
        {
            GoTo(field, map);
            foreach (int id in All<FieldNonPlayer>().Where(e => e.Property is PropertyEvent { ScriptId: 0 }).Select(e => e.Property!.EntityId).ToArray()) Talk(field, id);
            foreach (int id in All<FieldTresureBox>().Select(e => e.Property!.EntityId).ToArray()) Talk(field, id);
            foreach (var way in All<GotoMapEventEntity>().Select(e => (PropertyGotoMap)e.Property!).DistinctBy(p => (p.MapId, p.PointId)).ToArray()) Leave(field, map, way);
        }
        Assert.True(troubles.Count == 0, string.Join('\n', troubles));
    }

    static IEnumerable<T> All<T>() where T : FieldEntity => EntityManager.Instance.GetRegisterEntityList().Living().OfType<T>().Where(e => e.Node.Active && e.Property != null);
    static int MapId => MapLoadProcessor.GetMapManager().CurrentMapModel!.GetId();
    static Vector3 CellOf3(FieldEntity entity) => MapRouteSearcher.EntityWorldPositionToCellPosition(PlayedField.Map, entity);

    static void GoTo(PlayedField field, int map)
    {
        var request = new LoadData();
        request.NextMapData(map, 1, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, true, true);
        field.Until(State.Player, 10);
        field.Host.Step(2);
    }

    /// <summary>With keys alone, around everything that stands in the way.</summary>
    static bool Walk(PlayedField field, Vector3 cell)
    {
        int map = MapId;
        for (int tries = 0; tries < 200 && Now == State.Player && MapId == map && CellOf3(Player) != cell; tries++)
        {
            var way = MapRouteSearcher.Search(PlayedField.Map, CellOf3(Player), cell, true).ConvertAll(p => CellOf(p));
            if (way.Count < 2) return false;
            var step = way[1] - way[0];
            int steps = 1;
            while (steps + 1 < way.Count && way[steps + 1] - way[steps] == step) steps++;
            field.Walk((int)step.X * steps, (int)step.Y * steps);
        }
        return MapId != map || Now != State.Player || CellOf3(Player) == cell;
    }

    void Talk(PlayedField field, int id)
    {
        FieldEntity Somebody() => All<FieldEntity>().First(e => e.Property!.EntityId == id);
        string name = $"{Somebody().Property!.GetType().Name} {id} at {CellOf(Somebody())} on map {MapId}";
        for (int tries = 0; tries < 20; tries++)
            foreach (var side in new Vector2[] { new(0, 1), new(1, 0), new(-1, 0), new(0, -1) })
            {
                var cell = CellOf3(Somebody());
                if (!Walk(field, cell + new Vector3(side, 0))) continue;
                if (CellOf3(Somebody()) != cell) break; // he walked on
                field.Turn(-(int)side.X, -(int)side.Y);
                field.Press();
                if (Now == State.Player) continue;
                for (int i = 0; i < 1000 && Now != State.Player; i++) if (i % 10 == 0) field.Press(); else field.Host.Step();
                if (Now != State.Player) troubles.Add($"{name} never ends: {Now}");
                return;
            }
        troubles.Add($"{name} cannot be spoken to");
    }

    void Leave(PlayedField field, int map, PropertyGotoMap way)
    {
        string name = $"The way from map {map} to {way.MapId}, point {way.PointId},";
        if (!Take(field, way)) { troubles.Add($"{name} cannot be taken"); return; }
        var back = All<GotoMapEventEntity>().Select(e => (PropertyGotoMap)e.Property!).FirstOrDefault(p => p.MapId == map);
        if (back == null || !Take(field, back)) troubles.Add($"{name} does not lead back");
        if (MapId != map) GoTo(field, map);
    }
    static bool Take(PlayedField field, PropertyGotoMap way)
    {
        var exit = All<GotoMapEventEntity>().First(e => e.Property is PropertyGotoMap p && (p.MapId, p.PointId) == (way.MapId, way.PointId));
        int map = MapId;
        if (!Walk(field, CellOf3(exit))) return false;
        field.Host.Step(10);
        field.Until(State.Player, 10);
        field.Host.Step(2);
        return MapId == way.MapId;
    }
}
