/*
 * Checks the line drawn along a way chosen by touch. Way turns a string of digits into points one
 * cell apart; TouchRoute lays blocks along them, whose number and spacing are tested without a
 * running scene. The last test copies the line's prefab and steps it frame by frame until its
 * light reports the tip.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;

namespace Vorn.Tests;

/// <summary>The line that shows a way which was chosen with a touch.</summary>
[Trait("Speed", "Slow")]
public sealed class TouchLineTests
{
    /// A way in letters: keys of the number pad.
    static List<Vector3> Way(string keys)
    {
        List<Vector3> way = [Ground.At(0, 0)];
        // The digit gives the step by its column and row: '6' is 5 from '1', so 5 % 3 - 1 = 1 and
        // 5 / 3 - 1 = 0, one cell to the right.
        foreach (char key in keys)
            way.Add(way[^1] + new Vector3((key - '1') % 3 - 1, (key - '1') / 3 - 1, 0) * Ground.Cell);
        return way;
    }

    /// <summary>
    /// The blocks cover less than the way: three straight steps are 48 pixels but give 33 blocks,
    /// and a single step gives none.
    /// </summary>
    [Theory]
    [InlineData("666", 33)]
    [InlineData("68", 16)]
    [InlineData("6", 0)]
    [InlineData("69", 17)]
    public void Blocks(string keys, int count) => Assert.Equal(count, new TouchRoute(Way(keys)).Blocks.Count);

    [Fact]
    public void No_way_has_gaps()
    {
        const string keys = "12346789";
        foreach (char a in keys)
        foreach (char b in keys)
        {
            var way = Way($"{a}{a}{b}{b}");
            // Leaves out turns of more than 90 degrees; a right angle has a product of 0 and is
            // tested.
            if (Vector3.Dot(way[1] - way[0], way[3] - way[2]) < 0)
                continue; // nobody walks back
            var route = new TouchRoute(way);
            for (int i = 1; i < route.Blocks.Count; i++)
            {
                var on = Vector3.Abs(route.Blocks[i].Center - route.Blocks[i - 1].Center);
                // Neighbouring blocks may be 2 apart on each axis but must not lie on the same
                // spot.
                Assert.True(on.X <= 2 && on.Y <= 2 && on.X + on.Y > 0, $"{a}{b}: block {i} is {on} away");
            }
        }
    }

    [Fact]
    public void A_light_runs_along_and_tells_its_end()
    {
        using var ground = new Ground();
        var node = Assets.Get<Template>(Assets.Table.Find("map_common", "TapEnterableAtlas/TouchMovementLine")!)!.Copy();
        var line = node.Get<TouchMovementLineEntity>()!;
        line.Init();
        line.ShowLine(Way("666"));
        int reached = 0,
            frames = 0;
        // The limit of 100 frames ends the loop if the tip is never told. At 80 a second a length
        // of 32 takes 0.4 seconds, or 24 frames.
        for (line.ReachTheTipCallback = () => reached++; reached == 0 && frames < 100; frames++)
            Step();
        Assert.InRange(frames, 24, 26); // 32 of 80 in a second
        // Two more seconds show that the callback is not repeated while the line stays visible.
        for (int i = 0; i < 120; i++)
            Step();
        Assert.Equal(1, reached);
        line.HideLine();
        Assert.False(line.IsShowing);

        void Step()
        {
            ground.Step();
            // Stepping the ground does not move this line, so it is updated by hand after each
            // frame.
            line.UpdateEntity();
        }
    }
}
