/*
 * Collects what is logged while a fight is played and checks that no complaint is among it. The
 * constructor puts lines.Add in the place of the shared Log.Sink, and Dispose puts the earlier
 * sink back. HearEverything permits all log tags, so that no line is held back by its tag.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Tests;

/// <summary>Who looks for a fault reads the log: nothing stands there that is none.</summary>
[Trait("Speed", "Slow")]
public sealed class QuietLogTests : IDisposable
{
    /// <summary>
    /// Read before the constructor body replaces the sink, since field initializers run first.
    /// </summary>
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
        // Asked after the using block, so that lines written while the field is disposed count
        // too.
        Assert.Equal([], lines.Where(line => !line.StartsWith("State changed")));
    }

    [Fact]
    public void Nor_is_written_weather()
    {
        using var fight = new PlayedBattle(1, [1, 2]);
        HearEverything();
        // What the start of the fight wrote is not asked about here.
        lines.Clear();
        var thunder = MasterManager.GetData<Ability>(Rows.Ability.far_thunder)!;
        new BattlePlayController().ActDecisionDelegate(
            new(PlayedBattle.Players[0], [PlayedBattle.Enemies[0]], null, [thunder], BattleActData.ActType.Normal)
        );
        fight.Until(() => BattleActLog.battleActLogDataList.Exists(l => l.BattleActData.Ability == thunder), 10);
        Assert.DoesNotContain(lines, static line => line.Contains("Not Found"));
    }

    static void HearEverything()
    {
        foreach (var tag in Enum.GetValues<LogManager.Tag>())
            LogManager.Instance.SetTagPermission(tag, true);
    }
}
