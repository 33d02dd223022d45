namespace Vorn.UI;

/// What the field tells about the vehicle that the party travels by.
partial class MapUIManager
{
    /// <summary>Whether one can get off here; null while nothing tells of it.</summary>
    public bool? IsLandable { get; private set; }

    /// <summary>The land is seen from above.</summary>
    public bool IsBirdView { get; private set; }

    public void ShowLandingGuide(bool landable) => IsLandable = landable;

    public void HideLandingGuide() => IsLandable = null;

    public void SwitchLandable(bool landable)
    {
        if (IsLandable != null)
            IsLandable = landable;
    }

    public void SetBirdViewMode(bool isBird) => IsBirdView = isBird;
}
