using Engine;

namespace Vorn.Scene;

/// <summary>How the attract demo takes over the screen while nobody plays with the title.</summary>
public interface ITitleWindowForAdvertisement
{
    Node GetRootTransform();

    /// <summary>The menu is not open.</summary>
    bool IsIdleState();
    bool ReturnedFromOutGame();

    /// <summary>Stops the window where it is, or lets it go on.</summary>
    void FreezeStateMachine(bool flag);
    bool NeedPause();
    void SetTitleFadeCallback();
    void OnAdvertisement(bool enter);
}
