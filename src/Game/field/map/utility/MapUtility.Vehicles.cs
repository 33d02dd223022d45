/*
 * Picks the up and down actions of a vehicle from its type, its script numbers and whether it is
 * diving. They are handed back as delegates and not run here; null means there is nothing to do
 * that way.
 */
using Vorn.Data.Master;
using static Vorn.Map.MapConstants.TransportationType;

namespace Vorn.Map;

partial class MapUtility
{
    /// <summary>What a vehicle does upwards and downwards: most land, some have scripts.</summary>
    public static void BranchTransportationAction(
        Transportation row,
        Action landingAction,
        Action<int> eventAction,
        bool isDiving,
        Func<bool> canLand,
        out Action? upAction,
        out Action? downAction
    )
    {
        (upAction, downAction) = (null, null);
        var type = (MapConstants.TransportationType)row.TypeId;
        int up = row.UpScript,
            down = row.DownScript;
        if (type == Submarine && isDiving)
        {
            upAction =
                up <= 0
                    ? landingAction
                    : () =>
                    {
                        // Asked when the action runs, not when it is chosen, so the answer fits
                        // the place reached by then.
                        if (canLand())
                            eventAction(up);
                    };
            if (down >= 1)
                downAction = () => eventAction(down);
            return;
        }
        // A submarine gets this far just when it is not diving.
        if (type is not (Ship or Plane or Symbol or Submarine or LowFlying or SpecialPlane or YellowKelpar or BlackKelpar))
            return;
        if (up > 0)
            upAction = () => eventAction(up);
        downAction =
            down >= 1 ? () => eventAction(down)
            : type == Ship ? null
            : landingAction;
    }
}
