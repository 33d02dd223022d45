/*
 * Plays a real fight and steers it from the battle page of the tools. The constructor adds a copy
 * of the overlay to the running fight; Choose then goes through Page, which opens the tools and
 * finds the battle page, and works the line with the given text. The outcome is read from the
 * units and the state of the fight itself.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Debugs;
using VornDebug;

namespace Game.Tests.Debug;

/// <summary>The page of the makers' tools for the fight that is going on.</summary>
[Trait("Speed", "Slow")]
public sealed partial class BattlePageTests : IDisposable
{
    readonly PlayedBattle fight = new(2);
    partial DebugUIManager tools { get; set; }

    public BattlePageTests()
    {
        var overlay = Assets.Get<Template>(DebugUIManager.Template)!.Copy();
        overlay.Active = true;
        tools = overlay.Get<DebugUIManager>()!;
        fight.Host.Step(2);
    }

    public void Dispose() => fight.Dispose();

    /// <summary>
    /// F1 opens and closes alike, so it is tapped only while the tools are hidden. Pages are then
    /// turned from 0 up until the battle page shows.
    /// </summary>
    DebugMenuController Page()
    {
        if (!tools.IsShow)
            fight.Host.Tap(Key.F1);
        fight.Host.Step();
        Assert.True(tools.IsShow);
        for (int i = 0; tools.Menu.Page is not BattleDebugController; i++)
            tools.Menu.ChangeView(i);
        return tools.Menu;
    }

    /// <summary>
    /// With steps, the value of the line is raised one at a time; with 0, the line itself is
    /// chosen. The frames afterwards let the fight take up the order.
    /// </summary>
    void Choose(string line, int steps = 0)
    {
        var menu = Page();
        var part = menu.Lines.First(p => p.Text == line);
        if (steps != 0)
            for (int i = 0; i < steps; i++)
                menu.Step(part, 1);
        else
            menu.Choose(part);
        fight.Host.Step(3);
    }

    static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    [Fact]
    public void Somebody_does_just_what_he_is_told_and_the_fight_ends_as_one_likes()
    {
        var monster = PlayedBattle.Enemies[0];
        int hp = Of(monster).CurrentHP;
        // Six steps up make a harm of 7, and the blow must take exactly that.
        Choose("Harm", 6);
        Choose("Strike for just that");
        fight.Until(() => Of(monster).CurrentHP < hp, 20);
        Assert.Equal(hp - 7, Of(monster).CurrentHP);

        Choose("Win");
        // This relies on the order of BattleState: whatever comes after Play counts as the end.
        fight.Until(() => PlayedBattle.Controller.State > BattleController.BattleState.Play, 10);
    }

    /// <summary>Everybody who watches reads which line of its script a monster follows.</summary>
    [Fact]
    public void The_log_tells_what_monsters_think()
    {
        tools.DebugLog.IsActive = true;
        fight.Until(() => tools.DebugLog.Text.Contains(": Act "), 60);
    }
}
