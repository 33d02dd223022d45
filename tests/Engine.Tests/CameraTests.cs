/*
 * Checks that a camera's way from world to pixel, its way back and its ray agree, with and without
 * perspective.
 */
using System.Numerics;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class CameraTests
{
    /// <summary>
    /// Without a field of view the half height of 25 fills 50 pixels, so a unit is 2 pixels at any
    /// depth. With 90 degrees half the picture is as high as the distance: 100 units aside at
    /// distance 100 are 50 pixels, and so are 200 at distance 200.
    /// </summary>
    [Theory] // a picture of 200 x 100 pixels; the camera stands at 10, 0, -100 and looks ahead, or up by turning about x
    [InlineData(0, 0, 10, 0, 0, 100, 50)]
    [InlineData(0, 0, 60, 25, 0, 200, 100)]
    [InlineData(0, 0, 60, 25, 300, 200, 100)]
    [InlineData(90, 0, 110, 50, 0, 150, 75)]
    [InlineData(90, 0, 210, 100, 100, 150, 75)]
    [InlineData(90, -45, 10, 100, 0, 100, 50)]
    public void Places_and_pixels_lead_to_each_other(float fieldOfView, float turn, float x, float y, float z, float pixelX, float pixelY)
    {
        using var host = new Host(new() { Hidden = true, Size = (200, 100) });
        var camera = new Node("camera") { Place = new(10, 0, -100), Turn = new(turn, 0, 0) }.Add<Camera>();
        (camera.HalfHeight, camera.FieldOfView, camera.Near) = (25, fieldOfView, 1);
        var place = new Vector3(x, y, z);
        var seen = camera.ToScreen(place);
        Assert.Equal((pixelX, pixelY), (MathF.Round(seen.X, 2), MathF.Round(seen.Y, 2)));
        // The depth in Z is needed for the way back, since a pixel alone is a whole line of
        // places.
        Assert.True(Vector3.Distance(place, camera.ToWorld(seen.Flatten(), seen.Z)) < .01f);
        var (start, direction) = camera.Ray(seen.Flatten());
        // The cross product vanishes when the place lies on the line of the ray.
        Assert.True(Vector3.Cross(place - start, direction).Length() < .01f);
    }
}
