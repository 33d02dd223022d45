/*
 * Takes the camera's clamp off while a place is loaded and then walks down: where the map fits on
 * the screen the camera must stay, elsewhere it must move.
 */
using Engine;
using Vorn.Camera;
using Vorn.Map;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class RoomTests
{
    [Theory]
    [InlineData("bell_tower", 1, true)]
    [InlineData("twelve_elms", 4, false)]
    public void What_fits_on_the_screen_stands_still_while_one_walks(string place, int point, bool isRoom)
    {
        Node? camera = null;
        using var field = PlayedField.On(place, point, () =>
        {
            // A fight would break off the walk.
            SaveMapManager.Instance.SetEncountEnable(false);
            camera = CommonCamera.Instance!.CameraFieldMain.Node;
            camera.Get<CameraFollowing>()!.SetMapClamp(false); // as the guide to all monsters leaves it
        });
        var before = camera!.WorldPlace;
        field.Walk(0, -2);
        Assert.Equal((isRoom, isRoom), (camera.Get<CameraFollowing>()!.IsAllSeen, camera.WorldPlace == before));
    }
}
