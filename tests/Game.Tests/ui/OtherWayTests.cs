/*
 * Checks that the map's display tells the player when encounters or the way of walking were
 * switched, by a stick or in the menu. Both tests search the shown labels for the message, within
 * a short time limit because the notice need not be there in the same frame.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Nobody wonders for long why no monster comes, or why everybody runs.</summary>
[Trait("Speed", "Slow")]
public sealed class OtherWayTests : IDisposable
{
    readonly PlayedField field = PlayedField.On("saltmouth", 1, static () => { });

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Compares with the text from MenuText, so the test holds in any language.
    /// </summary>
    static bool IsTold(string message) =>
        MapUIManager.Instance.Hud!.Node.Gather<Label>().Living().Any(l => l.Node.IsShown && l.Text == MenuText.Of(message));

    [Theory]
    [InlineData(PadAction.StickR, "CS_MENU_CONFIG_ITEMS_00_02")]
    [InlineData(PadAction.StickL, "CS_MENU_CONFIG_ITEMS_00_04")]
    public void What_a_stick_has_switched_is_told(PadAction stick, string message)
    {
        field.Host.Tap(stick);
        field.Host.Until(() => IsTold(message), 1);
    }

    [Fact]
    public void So_is_what_was_switched_in_the_menu()
    {
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(static () => MenuManager.Instance.IsOpen, 5);
        field.Host.Step(60);
        // Switched while the menu is open; the notice is looked for only after the return to the
        // map.
        CheatSettingsClient.Instance.SetIsEnableEncount(false);
        field.Host.Tap(Key.Return);
        field.Until(State.Player);
        field.Host.Until(static () => IsTold("CS_MENU_CONFIG_ITEMS_00_02"), 3);
    }
}
