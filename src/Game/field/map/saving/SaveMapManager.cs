using Engine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Map;

/// <summary>What a saved game keeps of the field: where everybody stands, and what goes on there. It is written to while the game is played.</summary>
public sealed partial class SaveMapManager
{
    static readonly Kept<SaveMapManager> own = new(static () => new());
    public static SaveMapManager Instance => own.Value;

    public SaveMapData SaveData { get; private set; } = new();
    public SaveEntityData PlayerEntity { get; private set; } = new();

    /// <summary>Null without a companion.</summary>
    public SaveCompanionEntityData? CompanionEntity { get; private set; }
    public SaveGpsData GpsData { get; set; } = new();
    public SaveTimerData? TimerData { get; private set; }

    /// <summary>The field writes here what it knows, before a game is saved; told whether that is the game after the ending.</summary>
    public Action<bool>? DelegateSetupParameters { get; set; }

    /// <summary>Nothing of the last game is left.</summary>
    public void InitializeSaveData() => (SaveData, PlayerEntity, CompanionEntity, GpsData, TimerData) = (new(), new(), null, new(), null);

    /// <summary>The text for a saved game. After the ending the game goes on at a place of its own.</summary>
    /// <param name="scene">Begins on arrival.</param>
    public string ToJson(bool isClear, string scene = "")
    {
        SaveData.Scene = scene;
        DelegateSetupParameters?.Invoke(isClear);
        if (TimerInstanceManager.Instance.GrobalTimer is { } timer)
            (TimerData ??= new()).SaveTimer(timer);
        else
            TimerData = null;
        (SaveData.PlayerEntity, SaveData.CompanionEntity) = (Json.Write(PlayerEntity), CompanionEntity?.ToJSON() ?? "");
        (SaveData.GpsData, SaveData.TimerData) = (Json.Write(GpsData), TimerData is null ? "" : Json.Write(TimerData));
        if (isClear)
        {
            SaveData.MapId = GameConstantIntUtility.GetValue1ByKey("AFTER_ENDING_START_MAP_ID");
            SaveData.PointIn = GameConstantIntUtility.GetValue1ByKey("AFTER_ENDING_MAP_POINTIN");
        }
        return Json.Write(SaveData);
    }

    /// <summary>Takes over a saved game, all or nothing: a text that cannot be read is a <see cref="FormatException"/>.</summary>
    public void FromJson(string json)
    {
        var data = Json.Read<SaveMapData>(json) ?? throw new FormatException("The saved game has no map");
        (PlayerEntity, CompanionEntity, GpsData, TimerData, SaveData) = (
            Json.Read<SaveEntityData>(data.PlayerEntity) ?? new(),
            Json.Read<SaveCompanionEntityData>(data.CompanionEntity),
            Json.Read<SaveGpsData>(data.GpsData) ?? new(),
            Json.Read<SaveTimerData>(data.TimerData),
            data
        );
    }

    /// <summary>Whether monsters may appear while walking.</summary>
    public bool EncountEnable => SaveData.EncountEnable;

    public void SetEncountEnable(bool enable) => SaveData.EncountEnable = enable;

    /// <summary>The next or previous member of the party walks in front.</summary>
    public void ShiftUpCharacterCorpId() => SaveData.PlayableCharacterCorpsId = UserDataManager.Instance.GetCorpsNextIndex(Leader);

    public void ShiftDownCharacterCorpId() => SaveData.PlayableCharacterCorpsId = UserDataManager.Instance.GetCorpsPrevIndex(Leader);

    int Leader => Math.Max(0, SaveData.PlayableCharacterCorpsId);
}
