using System.Input;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Systems.Save;

namespace Vorn.Management;

/// <summary>Keeps the settings of this device from one start to the next.</summary>
public sealed class SystemConfigManager
{
    const string FileName = "System";

    SystemSaveData? saveData;
    (Language Shown, Language Own)? tried;
    (AudioManager.BgmType Heard, AudioManager.BgmType Own)? triedMusic;

    static readonly Kept<SystemConfigManager> own = new(static () => new());
    public static SystemConfigManager Instance => own.Value;
    static SystemConfig Live => SystemConfig.Instance;

    /// <summary>What was read or written last; nothing before the first time.</summary>
    public SystemSaveData? GetLatestSystemSaveData() => saveData;

    /// <summary>Reads what was stored and puts it in force. The window is only put in order when the program starts.</summary>
    public void Initialize()
    {
        bool isStart = saveData is null;
        FromJson(Preferences.Get(FileName, ""));
        if (isStart && saveData is not null)
            ScreenSettings.Read(saveData);
    }

    public void FromJson(string json)
    {
        saveData = Parse(() => Json.Read<SystemSaveData>(json));
        ResetSettingsData();
    }

    public void Save()
    {
        Preferences.Set(FileName, ToJSON());
        Preferences.Save();
    }

    /// <summary>Shows the game in a language without making it the player's own: what is stored stays as it is until he chooses one himself.</summary>
    public void TryLanguage(Language language)
    {
        tried = (language, OwnLanguage);
        Live.Language = language;
    }

    Language OwnLanguage => tried is { } t && t.Shown == Live.Language ? t.Own : Live.Language;

    /// <summary>The same for a version of the music.</summary>
    public void TryMusic(AudioManager.BgmType version)
    {
        triedMusic = (version, OwnMusic);
        Live.BgmType = version;
    }

    AudioManager.BgmType OwnMusic => triedMusic is { } t && t.Heard == Live.BgmType ? t.Own : Live.BgmType;

    public string ToJSON()
    {
        saveData = new()
        {
            Language = (int)OwnLanguage,
            FontType = (int)Live.FontType,
            GamePadKeySettings = ConvertToGamepadSetting(Live.GamePadKeySettings),
            KeyboardKeySettings = KeyConfigToString(Live.KeyboardKeySettings),
            MouseKeySettings = KeyConfigToString(Live.MouseKeySettings),
            MasterVolume = Live.MasterVolume,
            BgmVolume = Live.BgmVolume,
            SeVolume = Live.SeVolume,
            BgmType = (int)OwnMusic,
            Brightness = Live.Brightness,
        };
        ScreenSettings.Write(saveData);
        return Json.Write(saveData);
    }

    /// <summary>Takes back whatever was changed and not saved. Keys that were never stored are those that every player begins with.</summary>
    public void ResetSettingsData()
    {
        if (saveData is { } stored)
        {
            if (Enum.IsDefined((Language)stored.Language))
                Live.Language = (Language)stored.Language;
            if (Enum.IsDefined((FontManager.FontType)stored.FontType))
                Live.FontType = (FontManager.FontType)stored.FontType;
            Live.MasterVolume = Math.Clamp(stored.MasterVolume, 0, 100);
            Live.BgmVolume = Math.Clamp(stored.BgmVolume, 0, 10);
            Live.SeVolume = Math.Clamp(stored.SeVolume, 0, 10);
            Live.Brightness = Math.Clamp(stored.Brightness, 0, 100);
            if (Enum.IsDefined((AudioManager.BgmType)stored.BgmType))
                Live.BgmType = (AudioManager.BgmType)stored.BgmType;
        }
        Live.KeyboardKeySettings = JsonToKeyConfig(saveData?.KeyboardKeySettings) is { Count: > 0 } keyboard
            ? keyboard
            : KeyConfigSetting.GetKeyboardDefaultKeyConfig();
        Live.MouseKeySettings = JsonToKeyConfig(saveData?.MouseKeySettings) is { Count: > 0 } mouse
            ? mouse
            : KeyConfigSetting.GetMouseDefaultKeyConfig();
        var pads = ConvertJsonToGamePadSetting(saveData?.GamePadKeySettings);
        foreach (var type in Enum.GetValues<GamePadType>())
            Live.GamePadKeySettings[type] = pads.GetValueOrDefault(type) ?? KeyConfigSetting.GetGamePadDefaultKeyConfig(type);
    }

    /// <summary>The same table always gives the same text.</summary>
    public static string KeyConfigToString(IReadOnlyDictionary<GameKey, List<KeyValue>> bindings) =>
        Json.WriteMap(bindings.Select(b => KeyValuePair.Create(b.Key, JsonText.Texts(b.Value))));

    public static string ConvertToGamepadSetting(IReadOnlyDictionary<GamePadType, Dictionary<GameKey, InputActionType>> bindings) =>
        Json.WriteMap(bindings.Select(b => KeyValuePair.Create(b.Key, JsonText.Map(b.Value))));

    /// <summary>Empty for a text that holds none.</summary>
    public static Dictionary<GameKey, List<KeyValue>> JsonToKeyConfig(string? text)
    {
        var table = new Dictionary<GameKey, List<KeyValue>>();
        foreach (var (key, values) in Parse(() => Json.ReadMap<GameKey, string>(text)) ?? [])
            if (Enum.IsDefined(key) && Parse(() => Json.ReadList<string>(values)?.ConvertAll(Json.Read<KeyValue>)) is { } list)
                table[key] =
                [
                    .. list.OfType<KeyValue>()
                        .Where(v => v.Type != KeyValue.InputType.None)
                        .Select(v =>
                            v.Type == KeyValue.InputType.Axis
                                ? new KeyValue(v.AxesName, v.Direction, v.DeviceType)
                                : new(v.KeyCode, v.DeviceType)
                        ),
                ];
        return table;
    }

    public static Dictionary<GamePadType, Dictionary<GameKey, InputActionType>> ConvertJsonToGamePadSetting(string? text)
    {
        var table = new Dictionary<GamePadType, Dictionary<GameKey, InputActionType>>();
        foreach (var (type, values) in Parse(() => Json.ReadMap<GamePadType, string>(text)) ?? [])
            if (Parse(() => Json.ReadMap<GameKey, InputActionType>(values)) is { } keys)
                table[type] = keys.Where(k => Enum.IsDefined(k.Key) && Enum.IsDefined(k.Value)).ToDictionary(k => k.Key, k => k.Value);
        return table;
    }

    /// <summary>What cannot be read counts as not there; the player gets what everybody begins with.</summary>
    static T? Parse<T>(Func<T?> read)
        where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            Log.Error($"Stored settings cannot be read: {e.Message}");
            return null;
        }
    }
}
