namespace Vorn.Map;

/// <summary>What a saved game keeps of the map.</summary>
public sealed partial class SaveMapManager
{
    public static SaveMapManager Instance => field ??= new();

    /// <summary>Whether monsters may appear while walking.</summary>
    public bool EncountEnable { get; private set; } = true;
    public void SetEncountEnable(bool enable) => EncountEnable = enable;
}
