/*
 * Checks that people, chests, things to look at, a vehicle and a door still respond when the
 * player comes back right beside them. PlayedStory supplies the running field, the current map's
 * name and ComeBack. FindSomebody walks the player up to something of the wanted kind and leaves
 * him facing it; after ComeBack the test presses Z and waits for an answer. Travelling and
 * settling are borrowed from TourTests.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Whoever signs the log right beside somebody finds him there, and is answered.</summary>
[Trait("Speed", "Slow")]
public sealed class KeptBesideTests() : PlayedStory(PlayedField.On("saltmouth", 1, () => { }))
{
    const int parcel = 3;

    [Theory]
    [InlineData("saltmouth", "person look")]
    [InlineData("dining_hall", "chest look")]
    [InlineData("nearly_low", "person look")]
    [InlineData("shore", "vehicle")]
    public void Everything_answers_after_loading(string map, string kinds)
    {
        SaveMapManager.Instance.SetEncountEnable(false);
        var way = new LoadData();
        way.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id, 1, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(way, true, true);
        field.Host.Until(() => Here == map && PlayedField.Now == State.Player, 10);
        // On the land the vehicle is set one cell to the right of the player; on the other maps
        // the same call switches it off.
        PlayedField.Map.TransportationEnabled(
            parcel,
            map == "shore",
            UserDataManager.Instance.CurrentMapId,
            PlayedField.Place + Vector2.UnitX,
            Layer.GroundLayer,
            MapConstants.DirectionBitRight,
            true
        );
        foreach (string kind in kinds.Split(' '))
        {
            Assert.True(FindSomebody(kind), $"No {kind} on {map} can be reached");
            var place = PlayedField.Place;
            ComeBack();
            field.Host.Tap(Key.Z);
            bool isAnswered = false;
            for (int i = 0; i < 60 && !isAnswered; i++)
            {
                field.Host.Step();
                // Talk and chests show by leaving the state Player. Mounting is recognised by the
                // current vehicle, whatever the state says.
                isAnswered =
                    PlayedField.Now != State.Player || Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id == parcel;
            }
            Assert.True(isAnswered, $"The {kind} beside {place} of {map} is deaf");
            // Ends the talk, so that the next kind can be looked for by walking.
            TourTests.Settle(field);
        }
    }

    [Fact]
    public void A_door_opens_after_loading()
    {
        int house = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "chart_house").Id;
        var door = PlayedField.CellOf(TourTests.All<GotoMapEventEntity>().First(e => ((PropertyGotoMap)e.Property!).MapId == house));
        // Rows count downwards, so + UnitY is the cell below the door, and the step up afterwards
        // goes into it.
        Assert.True(TourTests.Travel(field, door + Vector2.UnitY, PlayedField.Player.Node.Layer));
        ComeBack();
        field.Walk(0, -1);
        field.Host.Until(() => Here == "chart_house", 5);
    }

    // The first case that fits wins: whatever carries the vehicle's property is a vehicle, even if
    // it is also a person or a chest.
    static string KindOf(IInteractiveEntity e) =>
        e.IntaractiveFieldEntity switch
        {
            { Property: PropertyTransportation } => "vehicle",
            FieldTresureBox => "chest",
            FieldNonPlayer => "person",
            _ => "look",
        };

    /// <summary>Stands before him, or before it.</summary>
    bool FindSomebody(string kind)
    {
        foreach (var other in TourTests.All<IInteractiveEntity>().Where(e => e.CanAction && KindOf(e) == kind))
        foreach (var side in MapConstants.MapObjectDirection)
        {
            var thing = other.IntaractiveFieldEntity;
            // For a side of (0, 1) the way is (0, -1): he stands one row below the thing and looks
            // up. A side that cannot be reached is passed over.
            Vector2 way = new(side.X, -side.Y); // cells count downwards
            if (!TourTests.Travel(field, PlayedField.CellOf(thing) - way, thing.Node.Layer))
                continue;
            var place = PlayedField.Place;
            field.Turn((int)way.X, (int)way.Y);
            field.Host.Step(20);
            if (PlayedField.CellOf(thing) == place + way) // onto what gives way, as the bird does
                return true;
        }
        return false;
    }
}
