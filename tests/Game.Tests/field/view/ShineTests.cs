using Engine;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Tests.PlayedField;

namespace Vorn.Tests;

/// <summary>Whoever is behind something shines through it, unless his head is out.</summary>
[Trait("Speed", "Slow")]
public sealed class ShineTests : IDisposable
{
    PlayedField field = null!;

    public void Dispose() => field.Dispose();

    static bool Shines => Player.Ghost!.Enabled;

    void Stand(string map, int x, int y)
    {
        field = On(map, 1, static () => SaveMapManager.Instance.SetEncountEnable(false));
        Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, y, 1)), Layer.GroundLayer, MapConstants.DirectionBitUp);
        field.Host.Step(2);
    }

    [Fact]
    public void A_post_hides_nobody()
    {
        Stand("saltmouth", 21, 9);
        Assert.False(Shines);
    }

    /// <summary>One step up, and from which of its dots to which his head is hidden.</summary>
    [Theory]
    [InlineData("saltmouth", 13, 15, 0, 15)] // out from behind a tree
    [InlineData("long_bridge", 15, 15, 9, 16)] // below the planks
    public void Whoever_walks_is_seen_all_the_way(string map, int x, int y, int first, int last)
    {
        Stand(map, x, y);
        float begin = Player.Node.WorldPlace.Y;
        Input.Put(InputEvent.Press(Key.UpArrow));
        for (float way = 0; way < MapConstants.DotPerCell; way = Player.Node.WorldPlace.Y - begin)
        {
            Assert.True(Shines || way < first || way > last, $"He is lost after {way} dots");
            field.Host.Step();
        }
        Assert.Equal(last == MapConstants.DotPerCell, Shines);
    }
}
