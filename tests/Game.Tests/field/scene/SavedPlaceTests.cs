/*
 * Saves a running game to JSON, changes what is on show, and loads the JSON back through
 * PlayedField to see that the old state returns. One test follows the player's map, place, layer
 * and direction, the other the limits of the camera.
 */
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Tests.PlayedField;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class SavedPlaceTests
{
    [Fact]
    public void A_saved_game_goes_on_where_it_was_left()
    {
        using var field = new PlayedField();
        field.Walk(3, 0);
        field.Turn(0, -1);
        field.Host.Step(20); // the step that it may have become
        var (place, floor, map) = (Player.Node.WorldPlace, Player.Node.Layer, UserDataManager.Instance.CurrentMapId);
        string saved = SaveMapManager.Instance.ToJson(false);
        // He walks back, so that the load has to move him rather than find him in place.
        field.Walk(-3, 0);

        field.Load(saved);
        Assert.Equal((map, place, floor), (UserDataManager.Instance.CurrentMapId, Player.Node.WorldPlace, Player.Node.Layer));
        Assert.Equal(MapConstants.DirectionBitUp, MapUtility.TransformDirectionToInt(Player.GetNormalizedDirectionVector()));
        Assert.Equal(saved, SaveMapManager.Instance.ToJson(false));
    }

    /// <summary>The guide lets the same camera go over all the land.</summary>
    [Fact]
    public void The_view_ends_with_the_map_whatever_the_camera_showed_before()
    {
        using var field = On("lamp_ness", 1, static () => { });
        var camera = CommonCamera.Instance!.CameraFieldMain.Node;
        var middle = camera.WorldPlace;
        // A player in the middle would prove nothing, since a camera without its clamp would stand
        // there too.
        Assert.NotEqual(middle.X, Player.Node.WorldPlace.X);
        camera.Get<CameraFollowing>()!.SetMapClamp(false);
        field.Load(SaveMapManager.Instance.ToJson(false));
        Assert.Equal(middle, camera.WorldPlace);
    }
}
