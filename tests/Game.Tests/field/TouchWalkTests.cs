using System.Numerics;
using Engine;
using Engine.Tests;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The field with one finger and nothing else.</summary>
[Trait("Speed", "Slow")]
public sealed class TouchWalkTests : IDisposable
{
    PlayedField? played;
    PlayedField field => played!;

    public TouchWalkTests() => PlayedField.Size = (1280, 720);

    void InARoom() =>
        played = new(
            "#######/#@....#/#.###.#/#.....#/#######",
            ["5,3 NPC object_id=7 action_id=2 asset_id=1 message_key=CHEST_EMPTY direction=4"],
            static () => Choose(isTouch: true)
        );

    public void Dispose()
    {
        Choose(isTouch: false);
        played?.Dispose();
        PlayedField.Size = (320, 180);
    }

    static void Choose(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    /// <summary>In pixels of the window; the field shows 320 by 180 pixels of the map around the middle of what is seen.</summary>
    Vector2 PixelOf(int x, int y)
    {
        var middle = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, y, 0));
        return new Vector2(640, 360) + new Vector2(place.X - middle.X, place.Y - middle.Y) * 4;
    }

    void Tap(Vector2 pixel)
    {
        field.Host.Click((int)pixel.X, (int)pixel.Y);
        field.Host.Step(2);
    }

    [Fact]
    public void A_tap_leads_there_and_a_tap_on_somebody_speaks_to_him()
    {
        InARoom();
        Tap(PixelOf(5, 1));
        field.Host.Until(() => PlayedField.Place == new Vector2(5, 1) && !PlayedField.Player.IsMoving, 5);
        field.Host.Step(10);
        Tap(PixelOf(5, 3));
        field.Until(State.Message, 5);
        Assert.Equal(new(5, 2), PlayedField.Place);
    }

    [Fact]
    public void The_lever_leads_from_cell_to_cell_and_buttons_open_what_they_show()
    {
        InARoom();
        var hud = Scenes.Any<FieldHud>()!;
        var pad = hud.virtualPad!.Node.Box!.ToWindow(default);
        field.Host.Point((int)pad.X + 120, (int)pad.Y);
        Input.Put(InputEvent.Press(Key.Mouse0));
        field.Host.Step(40);
        Input.Put(InputEvent.Release(Key.Mouse0));
        field.Host.Step(30);
        Assert.True(PlayedField.Place.X > 2 && PlayedField.Place.Y == 1, $"{PlayedField.Place}");
        Tap(hud.Node.Find("menuButton")!.Box!.ToWindow(new(20, -20)));
        field.Until(State.Menu);
    }

    static int Vehicle => Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id;

    [Fact]
    public void Taps_lead_aboard_over_the_sea_and_ashore()
    {
        const int grass = 1,
            sea = 13,
            onFoot = 1,
            ferry = 2;
        played = PlayedField.On("shore", 1, static () =>
        {
            SaveMapManager.Instance.SetEncountEnable(false);
            Choose(isTouch: true);
        });
        var map = PlayedField.Map;
        int[] coast = [grass, grass, sea, sea, sea];
        var shore = (
            from y in Enumerable.Range(10, map.GetCollisionLayerHeight() - 20)
            from x in Enumerable.Range(10, map.GetCollisionLayerWidth() - 20)
            where !coast.Where((g, i) => map.GetCellAttribute(new(x + i, y)) != g).Any()
            select new Vector2(x, y)
        ).First();
        PlayedField.Player.Init(map.ConvertCellPositionToWorldPosition(new(shore, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        map.TransportationEnabled(
            ferry,
            true,
            UserDataManager.Instance.CurrentMapId,
            shore + new Vector2(2, 0),
            Layer.GroundLayer,
            MapConstants.DirectionBitRight,
            true
        );
        field.Host.Step(10);
        Tap(2);
        field.Host.Until(() => Vehicle == ferry, 5);
        Settle();
        Tap(4);
        field.Host.Until(() => PlayedField.Place == shore + new Vector2(4, 0), 5);
        Settle();
        Tap(1);
        field.Host.Until(() => Vehicle == onFoot, 5);
        Settle();
        Assert.Equal(shore + new Vector2(1, 0), PlayedField.Place);

        void Tap(int x) => this.Tap(PixelOf((int)shore.X + x, (int)shore.Y));
        void Settle()
        {
            field.Host.Until(() => PlayedField.Now == State.Player && !PlayedField.Player.IsMoving, 4);
            field.Host.Step(20);
        }
    }
}
