namespace Vorn.UI.KeyInput;

/// <summary>Two ways on after a defeat, one below the other. What is behind them stays bright, and nothing leads back.</summary>
public sealed partial class GameOverSelectPopup : CommonPopup
{
    static readonly ListKeys below = new()
    {
        Lines = Ends.Around,
        Acceleration = 0,
        LeastWait = 0,
    };

    protected override ListKeys Keys => below;
    protected override bool HearsCancel => false;
    public override bool Dims => false;

    /// <param name="isPossible">Whether there is a saved game to go on with.</param>
    public static GameOverSelectPopup? Ask(bool isPossible, Action load, Action leave)
    {
        var popup = Create<GameOverSelectPopup>([]);
        popup?.SetPositiveCommand(MenuText.Of("MENU_COMMAND_LOAD"), load, isPossible: isPossible);
        popup?.SetNegativeCommand(MenuText.Of("MENU_CONFIG_ITEMS_16"), leave);
        popup?.Open();
        return popup;
    }
}
