/*
 * Moves field characters about a small map and checks where they end up, how many frames that
 * takes and which callbacks are told. A test lays out walls or people through the shared ground,
 * gives a walker a target with MoveTo, lets frames pass with Step or Rest, and then compares cells
 * through CellOf. Positions carry over from one move to the next within a test, so the order of
 * the moves matters. xUnit builds a new object for every case, so each starts on its own ground,
 * which Dispose takes down again.
 */
using System.Numerics;
using Engine;
using Engine.Tests;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;
using static Vorn.Entity.Field.FieldPlayerConstants;

namespace Vorn.Tests;

/// <summary>How far steps get, and how long they take.</summary>
[Trait("Speed", "Slow")]
public sealed class StepTests : IDisposable
{
    readonly Ground ground = new();

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// Divides without rounding, so a walker who came to rest between two cells fails the exact
    /// comparison in Check.
    /// </summary>
    static Vector2 CellOf(FieldEntity e) => new(e.Node.Place.X / Ground.Cell, e.Node.Place.Y / Ground.Cell);

    /// <summary>
    /// The numbers x and y name the target cell itself, not a distance from the walker. A second
    /// Check therefore goes on from where the first one ended.
    /// </summary>
    void Check(FieldEntity walker, float x, float y, float endX, float endY)
    {
        walker.MoveTo(Ground.At(x, y));
        ground.Rest();
        Assert.Equal(new Vector2(endX, endY), CellOf(walker));
    }

    /// <summary>
    /// Maps are rows from the top, with the player on the middle character, cell (0, 0), and y
    /// growing upward. In ".1./.../..." the wall is at (0, 1), so a step to (1, 1) is cut down to
    /// (1, 0).
    /// </summary>
    [Theory]
    [InlineData(".../..1/...", 1, 0, 0, 0)] // into a wall
    [InlineData(".../1.1/...", 0, 1, 0, 1)] // between two
    [InlineData(".1./.../...", 1, 1, 1, 0)] // the straight part that is free
    [InlineData(".../..1/...", 1, 1, 0, 1)]
    [InlineData("..1/.../...", 1, 1, 1, 0)] // past a corner, looking down
    [InlineData("..1/.../...", 1, 1, 0, 1, true)] // looking to the side
    [InlineData(".1./..1/...", 1, 1, 0, 0)]
    [InlineData(".../..8/...", 1, 0, 1, 1)] // along a slope
    [InlineData("..1/..8/...", 1, 0, 0, 1)] // whose upper end is closed
    [InlineData(".1./..8/...", 1, 0, 0, 0)]
    [InlineData(".../..8/...", 1, 1, 1, 1)] // the way that the slope goes anyway
    [InlineData(".../..8/...", 1, -1, 0, -1)]
    [InlineData(".../..6/...", 1, 0, 1, 0)] // passages
    [InlineData(".6./.../...", 0, 1, 0, 0)]
    [InlineData(".7./.../...", 0, 1, 0, 1)]
    [InlineData(".../..7/...", 1, 0, 0, 0)]
    public void Walls(string map, int x, int y, int endX, int endY, bool looksAside = false)
    {
        ground.Walls(map.Split('/'));
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        // With just the corner (1, 1) closed, both straight parts are free and the way he looks
        // decides. He takes the part across his view: looking down he goes to (1, 0), looking
        // aside to (0, 1).
        if (looksAside)
            player.LookAt(new(1, 0), true);
        Check(player, x, y, endX, endY);
    }

    /// Right, left, up, down: 0 stops, else the side that the slope leads to.
    [Theory]
    [InlineData(8, 1, 0, 0, -1)]
    [InlineData(9, 0, 1, 0, 1)]
    [InlineData(10, 0, -1, 1, 0)]
    [InlineData(11, -1, 0, -1, 0)]
    [InlineData(12, 1, -1, 1, -1)]
    [InlineData(13, -1, 1, -1, 1)]
    [InlineData(1, 0, 0, 0, 0)]
    public void Slopes(int kind, int right, int left, int up, int down)
    {
        var tile = ground.Make<FieldColliderEntity>("FieldMapCollisionEntity");
        tile.Init(kind);
        // The argument has the opposite sign of the move, so -1 stands for going right or up. Kind
        // 8 answers 1 to a move to the right, which is why the step to (1, 0) in Walls ends at (1,
        // 1).
        Assert.Equal(
            (right, left, up, down),
            (tile.GetDirectVertical(-1), tile.GetDirectVertical(1), tile.GetDirectHorizontal(-1), tile.GetDirectHorizontal(1))
        );
        Assert.Equal(0, tile.GetDirectVertical(0));
    }

    [Fact]
    public void Nobody_walks_into_people()
    {
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        var somebody = ground.Make<FieldNonPlayer>("FieldNpc", 1, 1);
        Check(player, 1, 1, 0, 0); // nor around them
        somebody.MoveTo(Ground.At(1, 0));
        ground.Step(2);
        Check(player, 1, 0, 0, 0); // the place is taken from the first moment
        // She closes (-1, 1) just as the person closed (1, 1), but here the diagonal is cut to its
        // free part instead of being refused.
        ground.Make<FieldCompanionEntity>("FieldCompanionNpc", -1, 1);
        Check(player, -1, 1, 0, 1); // companions are walked around
    }

    [Fact]
    public void A_companion_passes_walls_but_takes_no_half_steps()
    {
        ground.Walls("...", "..1", "...");
        var companion = ground.Make<FieldCompanionEntity>("FieldCompanionNpc");
        Check(companion, 1, 0, 1, 0);
        // From (1, 0) the way to (2, 1) has one closed side, (2, 0), and a free one, (1, 1). The
        // companion gives up the whole diagonal and does not settle for the free part.
        ground.Make<FieldNonPlayer>("FieldNpc", 2, 0);
        Check(companion, 2, 1, 1, 0);
    }

    /// <summary>
    /// The pace is measured along the way and not for each axis: a diagonal is 1.414 times as long
    /// as a straight step, and 12 * 1.414 gives the 17 frames.
    /// </summary>
    [Theory]
    [InlineData(MoveState.Walk, 1, 0, 12)]
    [InlineData(MoveState.Walk, 1, 1, 17)]
    [InlineData(MoveState.Dush, 1, 0, 4)]
    [InlineData(MoveState.Ship, 1, 0, 6)]
    [InlineData(MoveState.Kelpar, 1, 0, 8)]
    public void Speeds(MoveState state, int x, int y, int frames)
    {
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        player.ChangeMoveState(state, true);
        player.MoveTo(Ground.At(x, y));
        // Rest returns the frames it waited; one frame more is allowed, since the end may be
        // noticed a frame late.
        Assert.InRange(ground.Rest(), frames, frames + 1);
        Assert.Equal(new Vector2(x, y), CellOf(player));
    }

    [Fact]
    public void A_step_stays_on_whole_pixels_and_tells_its_end()
    {
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        var told = new List<string>();
        player.ImmediatelyBeforeMoveingCallback = _ => told.Add("begins");
        player.OnHitColliderCallback = _ => told.Add("is stopped");
        player.AddDelegateMoveFinished(_ => told.Add("is over"));
        player.MoveTo(Ground.At(1, 0));
        player.MoveTo(Ground.At(0, 1)); // one at a time
        while (player.IsMoving)
        {
            ground.Step();
            Assert.Equal(MathF.Round(player.Node.Place.X), player.Node.Place.X);
        }
        // This wall is at (0, -1), off the ways below, so what stops the last move is the callback
        // that returns false.
        ground.Walls("...", "...", ".1.");
        // He already stands on this cell. Such a move tells its beginning but no end, and does not
        // keep the next one from starting, hence two "begins" in a row in the list below.
        player.MoveTo(Ground.At(1, 0));
        // While collision is off, the false from the callback has no effect; once it is on again,
        // the same callback stops him.
        player.IsOnCollision = false;
        player.MoveToCallback = (_, _) => false; // only walls can be forbidden
        player.MoveTo(Ground.At(0, 0));
        ground.Rest();
        player.IsOnCollision = true;
        player.MoveTo(Ground.At(0, 1));
        Assert.Equal(["begins", "is over", "begins", "begins", "is over", "is stopped"], told);
        // The refused move has still turned him: his last real step led to the left, yet he faces
        // up.
        Assert.Equal(new Vector2(0, 1), player.GetNormalizedDirectionVector());
    }

    /// The map is 32 cells wide and goes on at its other side.
    [Fact]
    public void Around_the_edge_of_a_map()
    {
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        // The area reaches from -256 to 256, which is 32 cells of 16 pixels.
        player.SetMovementArea(new(-256, 0, 512, 0));
        player.Node.Place = new(248, 8, 249);
        player.MoveTo([new(264, 8, 249), new(280, 8, 249)], FieldSpriteSpeedID.FieldPlayer);
        // The target 264 lies beyond 256, so start and target are both moved by the width of 512
        // as soon as the step begins: 248 becomes -264 and 264 becomes -248. The second step ends
        // at 280 - 512 = -232.
        Assert.Equal((-264f, -248f), (player.StartPosition.X, player.DestPosition.X));
        ground.Rest();
        Assert.Equal(-232, player.Node.Place.X);

        // A wall on the other side keeps him here.
        player.Node.Place = new(248, 8, 249);
        // -15.5 cells are -248 pixels, the place that 264 turns into. A refused step must leave
        // him at 248 and not move him across to -264.
        ground.Make<FieldColliderEntity>("FieldMapCollisionEntity", -15.5f, .5f).Init(1);
        player.MoveTo(new Vector3(264, 8, 249));
        ground.Step();
        Assert.Equal(248, player.Node.Place.X);
    }

    [Fact]
    public void A_way_is_walked_to_its_end()
    {
        ground.Walls("....1");
        var somebody = ground.Make<FieldNonPlayer>("FieldNpc", -2);
        // The way begins with the cell he stands on. MoveTo keeps this very list and empties it,
        // so a caller cannot use it again afterwards.
        List<Vector3> way = [Ground.At(-2, 0), Ground.At(-1, 0), Ground.At(0, 0), Ground.At(1, 0), Ground.At(2, 0), Ground.At(2, 1)];
        somebody.MoveTo(way, FieldSpriteSpeedID.Double);
        ground.Rest();
        Assert.Equal(new Vector2(1, 0), CellOf(somebody)); // the wall; he forgets the rest
        Assert.Empty(way);
    }

    [Fact]
    public void A_steady_walk_leaves_nothing_behind()
    {
        ground.Walls("1.....1", "1.....1", "1.....1");
        var walkers = new LiveList<FieldEntity>();
        // Each walker has a row of his own, so they do not get in each other's way.
        for (int i = -1; i <= 1; i++)
            walkers.Add(ground.Make<FieldNonPlayer>("FieldNpc", i, i));
        // The first round lets caches and lists grow to their size; the second, with the same
        // moves, must not allocate a single byte.
        Walk(600);
        Assert.Equal(0, Allocation.Of(() => Walk(600)));

        void Walk(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                foreach (var walker in walkers)
                    if (!walker.IsMoving)
                        walker.MoveTo(walker.Node.Place + new Vector3(i / 60 % 2 == 0 ? Ground.Cell : -Ground.Cell, 0, 0));
                ground.Step();
            }
        }
    }
}
