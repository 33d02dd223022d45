/*
 * Taps on cells of two maps and waits for where the party ends up, once with touch and once with
 * the mouse. Each test calls On first, which opens the map with the chosen input, and then Tap,
 * which turns a cell into a point of the window. Size and the choice of input are static, so
 * Dispose puts them back for the tests that follow.
 */
using System.Numerics;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>Floors that lead elsewhere, under a finger and under the mouse: fresh ink carries the party off, thin paper gives.</summary>
[Trait("Speed", "Slow")]
public sealed class InkAndPitTests : IDisposable
{
    const int seesPits = 347,
        afterTheScenes = 149;

    /// <summary>
    /// Null until On has run, so field may be used only after it. Dispose allows for null in case
    /// On fails.
    /// </summary>
    PlayedField? played;
    PlayedField field => played!;

    /// <summary>
    /// Set before On opens the window, since Tap counts with its middle at 640, 360.
    /// </summary>
    public InkAndPitTests() => PlayedField.Size = (1280, 720);

    void On(string map, bool isTouch) => played = PlayedField.On(map, 1, () =>
        {
            PlayedField.Choose(isTouch);
            LowGuildTests.Begin(afterTheScenes);
            SaveMapManager.Instance.SaveData.TapMode = isTouch; // it begins with the lever
        });

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        played?.Dispose();
        PlayedField.Size = (320, 180);
    }

    /// <summary>
    /// The picture is drawn four times as large: a place 16 to the right of the camera's middle is
    /// clicked at 640 + 64 = 704.
    /// </summary>
    void Tap(int x, int y)
    {
        var middle = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, y, 0));
        field.Host.Click((int)(640 + (place.X - middle.X) * 4), (int)(360 + (place.Y - middle.Y) * 4));
        field.Host.Step(2);
    }

    static string Here => MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Ink_carries_off_whoever_taps_on_it(bool isTouch)
    {
        On("wet_page", isTouch);
        Tap(25, 29);
        field.Host.Until(() => PlayedField.Place == new Vector2(30, 25) && !PlayedField.Player.IsMoving, 10);
        field.Host.Step(30);
        Tap(29, 24); // and then taps lead on
        field.Host.Until(() => PlayedField.Place == new Vector2(29, 24), 5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_led_over_thin_paper_who_does_not_point_at_it(bool isTouch)
    {
        On("rubbed_floor", isTouch);
        UserDataManager.Instance.OwnedCharacterList.Find(c => c.IsEnableCorps)!.EquipmentAbilitys[0] = seesPits;
        ((FieldController)PlayedField.Map).InitPlayerStatePlay(); // back from a menu
        Tap(15, 34);
        field.Host.Until(() => PlayedField.Place == new Vector2(15, 34) && !PlayedField.Player.IsMoving, 10);
        // Cell 15, 32 lies between 34 and 31, yet the party arrives without falling.
        Tap(15, 31);
        field.Host.Until(() => PlayedField.Place == new Vector2(15, 31) && !PlayedField.Player.IsMoving, 20);
        UserDataManager.Instance.OwnedCharacterList.Find(c => c.IsEnableCorps)!.EquipmentAbilitys[0] = 0;
        ((FieldController)PlayedField.Map).InitPlayerStatePlay();
        field.Host.Step(10);
        Tap(15, 34);
        field.Host.Until(() => PlayedField.Place == new Vector2(15, 34) && !PlayedField.Player.IsMoving, 20);
        // Pointing at the thin cell itself, without the ability, is what leads down to the other
        // map.
        Tap(15, 32);
        field.Host.Until(() => Here == "waste_paper", 10);
    }
}
