using System.Text.Json;

namespace Vorn.Tests;

/// <summary>Scripts as short as a test wants them.</summary>
static class ScriptText
{
    /// <summary>
    /// One instruction a line: its name, then whole numbers, real numbers with a point, and texts. It brings along a gesture "Wave" of half
    /// a second.
    /// </summary>
    internal static string Script(string lines, int locals = 8) =>
        JsonSerializer.Serialize(
            new
            {
                Animations = new[]
                {
                    new
                    {
                        name = "Wave",
                        play_speed = .5,
                        frames = new[] { new { sprite_name = "Default_00" }, new { sprite_name = "WalkB_00" } },
                    },
                },
                ScriptLocal = Enumerable.Range(0, locals).Select(n => $"v{n}"),
                Mnemonics = lines
                    .Split(';', StringSplitOptions.TrimEntries)
                    .Select(l => l.Split(' '))
                    .Select(w => new
                    {
                        mnemonic = w[0],
                        operands = new
                        {
                            iValues = w[1..].Where(x => int.TryParse(x, out _)).Select(int.Parse),
                            rValues = w[1..].Where(x => x.Contains('.')).Select(double.Parse),
                            sValues = w[1..].Where(x => !double.TryParse(x, out _)),
                        },
                    }),
            }
        );
}
