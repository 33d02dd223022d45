using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>A thorough player: speaks to everybody, opens everything, goes through every door and back again, by keys alone.</summary>
[Trait("Speed", "Slow")]
public sealed class TourTests
{
    readonly List<string> complaints = [];
    readonly HashSet<int> visited = [];

    static int MapId => UserDataManager.Instance.CurrentMapId;
    static string MapName => MasterManager.GetData<Data.Master.Map>(MapId)!.MapName;

    internal static T[] All<T>()
        where T : class => [.. EntityManager.Instance.GetRegisterEntityList().Living().OfType<T>()];

    [Fact]
    public void Everybody_answers_and_every_way_leads_back()
    {
        using var field = new PlayedField();
        Map.SaveMapManager.Instance.SetEncountEnable(false);
        Visit(field);
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
        Assert.True(visited.Count > 1);
    }

    void Visit(PlayedField field)
    {
        int here = MapId;
        visited.Add(here);
        foreach (
            int id in All<IInteractiveEntity>()
                .Where(e => e.CanAction)
                .Select(e => e.IntaractiveFieldEntity.Property!.EntityId)
                .Distinct()
                .ToArray()
        )
            Meet(field, id);
        visited.Add(here = MapId); // a rope may have let the water out, or in
        foreach (int next in All<GotoMapEventEntity>().Select(e => ((PropertyGotoMap)e.Property!).MapId).Distinct().ToArray())
        {
            if (visited.Contains(next) || !Leave(field, next))
                continue;
            Visit(field);
            if (!Leave(field, here))
                return;
        }
    }

    /// <summary>Goes to somebody, on whichever side there is room, or to the other side of a counter, and presses the key. Some walk on meanwhile.</summary>
    void Meet(PlayedField field, int id)
    {
        for (int tries = 0; tries < 48; tries++)
        {
            if (
                All<IInteractiveEntity>().FirstOrDefault(e => e.IntaractiveFieldEntity.Property?.EntityId == id)?.IntaractiveFieldEntity
                is not { } target
            )
                return;
            var (cell, side) = (WhereTo(target), MapConstants.MapObjectDirection[tries % 4]);
            Vector2 way = new(side.X, -side.Y); // cells count downwards
            bool isThere = Travel(field, cell - way * (1 + tries / 4 % 2), target.Node.Layer);
            Settle(field); // somebody may have spoken up on the way
            if (!isThere || WhereTo(target) != cell)
                continue;
            field.Turn((int)way.X, (int)way.Y);
            field.Host.Until(() => !Player.IsMoving, 2); // what does not stand in the way is stepped onto
            field.Host.Tap(Key.Z);
            for (int i = 0; i < 20; i++)
            {
                if (Now != State.Player)
                {
                    Settle(field);
                    return;
                }
                field.Host.Step();
            }
        }
        var place = CellOf(Find<FieldEntity>(id));
        if (MapConstants.MapObjectDirection.All(side => Stages(place + new Vector2(side.X, side.Y)) is null))
            return; // behind a hidden passage, which no search for a way knows
        complaints.Add($"{MapName}: nothing comes of {id} \"{Find<FieldEntity>(id).Property!.Name}\" at {CellOf(Find<FieldEntity>(id))}");
    }

    static Vector2 WhereTo(FieldEntity entity) => CellOf(entity.IsMovingDestPosition ? entity.DestPosition : entity.Node.WorldPlace);

    bool Leave(PlayedField field, int next)
    {
        foreach (var way in All<GotoMapEventEntity>().Where(e => ((PropertyGotoMap)e.Property!).MapId == next))
        {
            if (Stages(CellOf(way)) is null)
                return false; // the story will open it
            for (int tries = 0; tries < 2; tries++) // the door opens first
            {
                Travel(field, CellOf(way), way.Node.Layer);
                Settle(field);
                if (MapId == next)
                    return true;
            }
        }
        complaints.Add($"{MapName}: no way leads to {MasterManager.GetData<Data.Master.Map>(next)?.MapName} from {Place}");
        return false;
    }

    /// <summary>Any way, however long.</summary>
    internal static bool Travel(PlayedField field, Vector2 cell, Layer floor)
    {
        int map = MapId;
        if (Stages(cell) is not { } stages)
            return false;
        foreach (var stage in stages)
            if (MapId == map)
                Go(field, stage, floor);
        return MapId == map && Place == cell;
    }

    /// <summary>Nobody looks for a way further than a screen or two: long ones are cut into pieces. Null when there are walls all around.</summary>
    static List<Vector2>? Stages(Vector2 target)
    {
        const int most = 24;
        var floors = PlayedField.Map.GetCurrentMappingData();
        int Ways(Vector2 cell) => floors.Aggregate(0, (ways, floor) => ways | floor[(int)cell.X, (int)cell.Y]);
        var from = new Dictionary<Vector2, Vector2> { [Place] = Place };
        var next = new Queue<Vector2>([Place]);
        while (next.TryDequeue(out var cell) && !from.ContainsKey(target))
            for (int i = 0; i < 4; i++)
                if (
                    cell + new Vector2(MapConstants.MoveCellDirection[i].X, MapConstants.MoveCellDirection[i].Y) is var beside
                    && (Ways(cell) >> i & 1) != 0
                    && (
                        beside == target
                        || beside is { X: >= 0, Y: >= 0 }
                            && beside.X < floors[0].GetLength(0)
                            && beside.Y < floors[0].GetLength(1)
                            && Ways(beside) != 0
                    )
                    && from.TryAdd(beside, cell)
                )
                    next.Enqueue(beside);
        if (!from.ContainsKey(target))
            return null;
        var stages = new List<Vector2> { target };
        int length = 0;
        for (var cell = target; from.TryGetValue(cell, out var before) && before != cell; cell = before)
            if (++length % most == 0)
                stages.Insert(0, before);
        return stages;
    }

    /// <summary>Walks around whoever is in the way. False when there is no way, or it leads elsewhere.</summary>
    static bool Go(PlayedField field, Vector2 cell, Layer floor)
    {
        int map = MapId;
        for (int i = 0; i < 60 && Place != cell; i++)
        {
            var way = MapRouteSearcher.Search(
                PlayedField.Map,
                MapRouteSearcher.EntityWorldPositionToCellPosition(PlayedField.Map, Player),
                new(cell, floor - Layer.BottomLayer),
                true
            );
            if (way.Count < 2)
                return false;
            var step = CellOf(way[1]) - Place;
            int straight = 1;
            while (straight + 1 < way.Count && CellOf(way[straight + 1]) - CellOf(way[straight]) == step)
                straight++;
            if (step.X != 0 && step.Y != 0)
            {
                field.Walk((int)step.X, 0);
                if (Now == State.Player)
                    field.Walk(0, (int)step.Y);
            }
            else
                field.Walk((int)step.X * straight, (int)step.Y * straight);
            if (Now != State.Player || MapId != map)
                return false;
        }
        return Place == cell;
    }

    /// <summary>Until everything has been said, and the player has the control.</summary>
    internal static void Settle(PlayedField field)
    {
        for (int i = 0; i < 1200 && Now != State.Player; i++)
        {
            if ((MessageWindowClient.Instance.IsPlaying() || MessageSelectClient.Instance.IsSelecting()) && i % 8 == 0)
                field.Host.Tap(Key.Z);
            else if (i % 8 == 0 && Scenes.Any<MenuScreen>() != null)
                field.Host.Tap(Key.X); // out of stores, and from desks and shelves
            else if (i % 200 == 199)
                field.Host.Tap(Key.Z); // whoever has sat down gets up
            field.Host.Step();
        }
        field.Host.Step(3);
    }
}
