using Engine;

namespace Vorn.UI;

/// <summary>Where the player gives somebody another name. It has no screen yet, so it is never open.</summary>
public sealed class ChangeNameUIManager
{
    static readonly Kept<ChangeNameUIManager> own = new(static () => new());
    public static ChangeNameUIManager Instance => own.Value;

    public bool IsOpen { get; private set; }

    public void Open() => Log.Info("Choosing names: not there yet");
}
