using Engine;

namespace Vorn.UI.Pad;

/// <summary>What the pad on a touch screen knows of the player: it shows the figure and walks as fast.</summary>
public interface IPadAccessor
{
    /// <summary>Seconds for a step.</summary>
    float GetMoveSpeed();
    SpriteView? SpriteRenderer { get; }
    Action<SpriteView>? UpdateSpriteAnimCallback { get; set; }

    /// <summary>With the body of the mount, the rider's and that of what hangs over them, the height of the seat, and how much of the feet is hidden.</summary>
    Action<SpriteView, SpriteView?, SpriteView?, float, int>? RideOnCalback { get; set; }
    Action<SpriteView>? RideOutCallback { get; set; }

    /// <summary>With 0 for the rider and 1 for what hangs over him, the body, and how much of the feet is hidden.</summary>
    Action<int, SpriteView, int>? UpdateSpriteRideCharaAnimCallback { get; set; }
}
