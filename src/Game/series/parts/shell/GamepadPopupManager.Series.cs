namespace System.Input;

partial class GamepadPopupManager
{
    /// <summary>For the screens on which the player chooses how he plays.</summary>
    public void ShowGamepadPopup(GamepadPopupType type, bool shouldPlaySE = true)
    {
        (mNextPopupType, mShouldPlaySE) = (type, shouldPlaySE);
    }
}
