using Engine;

namespace Vorn.Battle;

/// <summary>What moves in the background of a battle.</summary>
public sealed partial class BackgroundAnimController : Component
{
    /// <summary>The whole picture wavers.</summary>
    public bool isRaster;
    public RasterStatus rasterStatus = new();

    [MayBeEmpty]
    readonly LiveList<Animator> backgroundAnimators = new();

    public LiveList<Animator> BackgroundAnimators => backgroundAnimators;

    /// <summary>Everything begins anew, as fast as before.</summary>
    public void StartBackgroundAnimation()
    {
        foreach (var animator in backgroundAnimators)
            animator.Play(animator.Now.Path);
    }

    public void StopBackgroundAnimation()
    {
        foreach (var animator in backgroundAnimators)
            animator.Speed = 0;
    }
}
