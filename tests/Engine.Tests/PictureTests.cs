namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class PictureTests
{
    static readonly uint[] colors = [0xff2060e8, 0xff58c8f8, 0xff884830, 0xff483020];

    /// <summary>Four by four fields in four colours, so that every turn and mirroring shows.</summary>
    static Sprite Card(float pivotX = .5f, float pivotY = 0)
    {
        var pixels = new byte[32 * 32 * 4];
        for (int i = 0; i < 32 * 32; i++)
            BitConverter.TryWriteBytes(
                pixels.AsSpan(i * 4),
                colors[i / 8 % 4 & 1 | (i / 256 & 1) << 1] + (i % 32 < 8 && i < 256 ? 0x00a0a000u : 0)
            );
        return new(new Texture("card", 32, 32, pixels), new(0, 0, 32, 32), new(pivotX, pivotY), "card");
    }

    [Fact]
    public void Sprites_stand_on_their_pivot()
    {
        using var host = new Host(new() { Hidden = true, Size = (320, 180) });
        new Node("camera").Add<Camera>().HalfHeight = 90;
        SpriteView Put(float x, float turn, Action<SpriteView> change)
        {
            var view = new Node("sprite").Add<SpriteView>();
            view.Sprite = Card();
            view.Node.Place = new(x, 0, 0);
            view.Node.Turn = new(0, 0, turn);
            change(view);
            return view;
        }
        Put(-120, 0, _ => { });
        Put(-60, 30, _ => { });
        Put(0, 0, v => v.Flip = true);
        Put(60, 0, v => v.Color = new(1, .5f, .5f, .5f));
        Put(120, 0, v => v.Node.Scale = new(1.5f, -1, 1));
        host.Step();
        Reference.Check(host.Snapshot(), "sprites");
    }
}
