using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>For fingers: the thumb that the player has chosen gets the commands, and whatever else lies there follows to the other side.</summary>
public sealed partial class BattleSides : Component
{
    /// <summary>As the template has them.</summary>
    bool isRight = true;

    partial Node panels { get; set; }
    partial Node wayBack { get; set; }

    protected override void OnUpdate()
    {
        if (isRight == UserDataManager.Instance.Config.IsRightBattleCommand)
            return;
        isRight = !isRight;
        Handed.Mirror(wayBack);
        MirrorPanels(panels);
    }

    /// <summary>What fills the whole screen is no panel, but holds some. Those at its upper edge stay.</summary>
    public static void MirrorPanels(Node screen)
    {
        foreach (var part in screen.Children)
            if (Box.Of(part) is { AnchorMin: { X: 0, Y: 0 }, AnchorMax: { X: 1, Y: 1 } })
                MirrorPanels(part);
            else if (Box.Of(part).AnchorMax.Y == 0)
                Handed.Mirror(part);
    }
}
