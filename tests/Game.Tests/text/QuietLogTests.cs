using Engine;
using Vorn.Management;

namespace Vorn.Tests;

/// <summary>Who looks for a fault reads the log: nothing stands there that is none.</summary>
[Trait("Speed", "Slow")]
public sealed class QuietLogTests : IDisposable
{
    readonly Action<string> before = Log.Sink;
    readonly List<string> lines = [];

    public QuietLogTests() => Log.Sink = lines.Add;

    public void Dispose() => Log.Sink = before;

    [Fact]
    public void The_first_fights_are_no_trouble_nor_is_an_end_by_the_system()
    {
        using (var field = PlayedField.On("saltmouth", 1, HearEverything))
        {
            field.Fight();
            field.MeetSomebody();
            field.Host.Step(300);
            Window.Stop();
        }
        Assert.Equal([], lines.Where(line => !line.StartsWith("State changed")));
    }

    static void HearEverything()
    {
        foreach (var tag in Enum.GetValues<LogManager.Tag>())
            LogManager.Instance.SetTagPermission(tag, true);
    }
}
