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
        using var field = PlayedField.On(place, point, static () => SaveMapManager.Instance.SetEncountEnable(false));
        var camera = CommonCamera.Instance!.CameraFieldMain.Node;
        var before = camera.WorldPlace;
        field.Walk(0, -2);
        Assert.Equal((isRoom, isRoom), (camera.Get<CameraFollowing>()!.IsAllSeen, camera.WorldPlace == before));
    }
}
