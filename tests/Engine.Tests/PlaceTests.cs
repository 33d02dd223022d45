/*
 * Checks the geometry of nodes: the order of turns, the range of angles, changing parents and the
 * moved flag. Nodes are made without a host or a loop step, so places and directions must be right
 * as soon as they are read. Directions and places are mostly compared through Near, which allows a
 * small distance for rounding.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PlaceTests
{
    static void Near(Vector3 expected, Vector3 actual, float by = 1e-3f) =>
        Assert.True(Vector3.Distance(expected, actual) < by, $"expected {expected}, got {actual}");

    /// x right, y up, z away from the viewer: a turn about y takes "away" to the right, one about x takes it down.
    [Theory]
    [InlineData(
        0,
        0,
        90, /**/
        0,
        1,
        0, /**/
        0,
        0,
        1
    )]
    [InlineData(
        0,
        90,
        0, /**/
        0,
        0,
        -1, /**/
        1,
        0,
        0
    )]
    [InlineData(
        90,
        0,
        0, /**/
        1,
        0,
        0, /**/
        0,
        -1,
        0
    )]
    [InlineData(
        90,
        0,
        30, /**/
        .8660f,
        0,
        .5f, /**/
        0,
        -1,
        0
    )]
    [InlineData(
        350,
        20,
        45, /**/
        .6225f,
        .6964f,
        -.3572f, /**/
        .3368f,
        .1736f,
        .9254f
    )]
    public void Turns_go_about_z_then_x_then_y(float x, float y, float z, float rx, float ry, float rz, float fx, float fy, float fz)
    {
        // With (90, 0, 30) the turn about z first takes right to (.866, .5, 0); the one about x
        // then takes up to away, which gives (.866, 0, .5).
        var n = new Node("n") { Turn = new(x, y, z) };
        Assert.Equal(new Vector3(x, y, z), n.Turn); // kept as given
        Near(new(rx, ry, rz), n.Right);
        Near(new(fx, fy, fz), n.Forward);
        Near(n.ToWorld(Vector3.UnitX), n.Right);
        // The angles may come back as other numbers for the same rotation, so just the directions
        // are compared.
        n.Rotation = n.Rotation; // through the quaternion and back it points the same way
        Near(new(rx, ry, rz), n.Right);
        Near(new(fx, fy, fz), n.Forward);
    }

    [Fact]
    public void Values_are_read_back_from_0_to_360()
    {
        // 725 is two full turns and 5, 360 becomes 0 and -90 becomes 270.
        var n = new Node("n") { Turn = new(-90, 360, 725) };
        Assert.Equal(new Vector3(270, 0, 5), n.Turn);
        n.LookAt(n.WorldPlace + Vector3.UnitX, Vector3.UnitY);
        Near(new(0, 90, 0), n.Turn);
        // The axis is the node's own: forward, now along x, stays where it is while up tilts by 30
        // degrees.
        n.TurnAbout(Vector3.UnitZ, 30);
        Near(Vector3.UnitX, n.Forward);
        Assert.Equal(30, Angles.Between(Vector3.UnitY, n.Up, n.Forward), 3);
    }

    /// <summary>
    /// The parent mirrors x and stands at 100, so a local -10 lands at 100 + 10 = 110. World keeps
    /// (1, 2), and Nothing resets the node onto its parent.
    /// </summary>
    [Theory]
    [InlineData(Keep.Local, 110, 20)]
    [InlineData(Keep.World, 1, 2)]
    [InlineData(Keep.Nothing, 100, 0)]
    public void A_new_parent_keeps_what_it_is_told(Keep keep, float x, float y)
    {
        var parent = new Node("mirrored") { Place = new(100, 0, 0), Scale = new(-1, 1, 1) };
        var n = new Node("n")
        {
            Place = keep == Keep.World ? new(1, 2, 0) : new(-10, 20, 0),
            Turn = new(0, 0, 30),
            Scale = new(2, 3, 1),
        };
        // Taken as the difference of two points, so that it holds scale and mirroring as well as
        // direction.
        var right = n.ToWorld(Vector3.UnitX) - n.WorldPlace;
        n.MoveTo(parent, keep);
        Near(new(x, y, 0), n.WorldPlace);
        if (keep == Keep.World)
            Near(right, n.ToWorld(Vector3.UnitX) - n.WorldPlace);
        if (keep == Keep.Nothing)
            Assert.Equal((Vector3.Zero, Vector3.One), (n.Turn, n.Scale));
        n.WorldPlace = new(7, 8, 9);
        Near(new(7, 8, 9), n.WorldPlace);
        // Back through the mirror: (7 - 100) / -1 = 93.
        Near(new(93, 8, 9), n.Place);
    }

    [Fact]
    public void A_node_knows_whether_it_moved_since_it_was_last_asked()
    {
        var parent = new Node("parent");
        var n = new Node("n", parent);
        Assert.True(n.HasMoved);
        n.HasMoved = false;
        // Moving the parent counts as moving the child; a new node counts as moved, and switching
        // it off does not.
        parent.Place = new(1, 0, 0);
        Assert.True(n.HasMoved);
        n.HasMoved = false;
        n.Active = false;
        Assert.False(n.HasMoved);
    }
}
