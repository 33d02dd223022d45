using System.Input;

namespace Vorn.UI;

/// <summary>What lies over the field while one walks or drives.</summary>
public sealed partial class MapUIManager
{
    static readonly Kept<MapUIManager> own = new(static () => new());
    public static MapUIManager Instance => own.Value;

    /// <summary>The button was pressed in this frame; a press while the field is busy is forgotten.</summary>
    public bool IsClickOpenMenuButton { get; set; }

    /// <summary>The keys are shown to somebody who does not go on.</summary>
    public bool IsHelpShown { get; private set; }

    public void ShowHelp(bool isShown) => IsHelpShown = isShown;

    public void ResetInput() => IsClickOpenMenuButton = false;

    /// <summary>Shows the help of a vehicle.</summary>
    public Action<int>? TransportationKeyHelpDelegate { get; set; }

    /// <summary>Shows one message for one key.</summary>
    public Action<string, Key>? KeyHelpDelegate { get; set; }

    public void SetTransportationKeyHelp(int id) => TransportationKeyHelpDelegate?.Invoke(id);

    public void SetTransportationKeyHelp(string messageId, Key key) => KeyHelpDelegate?.Invoke(messageId, key);
}
