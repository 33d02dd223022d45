namespace Vorn.Map;

/// <summary>What a saved game keeps of the map.</summary>
public sealed partial class SaveMapManager
{
    public static SaveMapManager Instance => field ??= new();

    public SaveMapData SaveData { get; private set; } = new();
    public SaveEntityData PlayerEntity { get; private set; } = new();
    public SaveGpsData GpsData { get; set; } = new();

    /// <summary>Nothing of the last game is left.</summary>
    public void InitializeSaveData() => (SaveData, PlayerEntity, GpsData) = (new(), new(), new());

    /// <summary>Whether monsters may appear while walking.</summary>
    public bool EncountEnable => SaveData.EncountEnable;
    public void SetEncountEnable(bool enable) => SaveData.EncountEnable = enable;
}
