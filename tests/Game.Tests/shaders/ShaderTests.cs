/*
 * Draws a small sprite with each shader file of the assets and expects an empty log. All turns the
 * files into one case each, in order of name, and Compiles draws once plain and once more for
 * every switch the shader has.
 */
using Engine;

namespace Game.Tests;

[Trait("Speed", "Slow")]
public sealed class ShaderTests
{
    public static TheoryData<string> All =>
        [
            .. Directory
                .GetFiles(Path.Combine(Assets.Folder, "shaders"), "*.shader", SearchOption.AllDirectories)
                .Select(f => Path.GetFileNameWithoutExtension(f))
                .Order(),
        ];

    /// Every shader is good for the card with each of its switches.
    [Theory, MemberData(nameof(All))]
    public void Compiles(string name)
    {
        using var host = new Host(new() { Hidden = true, Size = (32, 32) });
        var log = new List<string>();
        // The sink is shared by all tests, so it is put back even when drawing throws.
        var before = Log.Sink;
        Log.Sink = log.Add;
        try
        {
            new Node("camera").Add<Camera>();
            var view = new Node("view").Add<SpriteView>();
            view.Sprite = new(Texture.White, new(0, 0, 32, 32), new(.5f));
            view.Material = new(Shader.Named(name));
            host.Snapshot();
            foreach (string s in view.Material.Shader.Switches)
            {
                // Switches stay on: the second is drawn together with the first, the third with
                // both.
                view.Material[s] = 1;
                host.Snapshot();
            }
        }
        finally
        {
            Log.Sink = before;
        }
        // The same message may come with every snapshot, so each is listed once.
        Assert.True(log.Count == 0, string.Join("\n", log.Distinct()));
    }
}
