using Vorn.Management;
using static System.Input.KeyConfig;

namespace System.Input;

/// <summary>Brings the player's own keys into play, and changes them.</summary>
public static partial class KeyConfigSetting
{
    static KeyConfig? Keys => InputListener.IsAvailable ? InputListener.Instance!.KeyConfig : null;

    /// <summary>At the start: first what holds for everybody, then what this player has chosen.</summary>
    public static void Begin()
    {
        SetDefaultKeyConfig();
        Apply();
        InputObserver.Bind(o => o.IsUpdate = true);
    }

    /// <summary>What this player has chosen.</summary>
    public static void Apply()
    {
        var settings = SystemConfig.Instance;
        Complete(settings.KeyboardKeySettings, GetKeyboardDefaultKeyConfig());
        SetSystemConfigData(InputDeviceType.KeyBoard, settings.KeyboardKeySettings);
        Complete(settings.MouseKeySettings, GetMouseDefaultKeyConfig());
        Engine.Input.IsLeftHanded = CodeOf(settings.MouseKeySettings, GameKey.Action) == Engine.Key.Mouse1;
        InstallGamePad(InputUtil.GetCurrentGamePadType());
    }

    /// <summary>The keys for this kind of pad.</summary>
    internal static void InstallGamePad(GamePadType type)
    {
        if (type == GamePadType.Non)
            return;
        var all = SystemConfig.Instance.GamePadKeySettings;
        if (!all.TryGetValue(type, out var stored))
            all[type] = stored = [];
        Complete(stored, GetGamePadDefaultKeyConfig(type));
        SetGamePadSystemConfigData(stored);
    }

    /// <summary>Settings of an older game lack the keys that came later.</summary>
    static void Complete<T>(IDictionary<GameKey, T> stored, Dictionary<GameKey, T> defaults)
    {
        foreach (var (key, value) in defaults)
            stored.TryAdd(key, value);
    }

    public static void SetDefaultKeyConfig()
    {
        SetSystemConfigData(InputDeviceType.KeyBoard, GetKeyboardDefaultKeyConfig());
        SetSystemConfigData(InputDeviceType.Mouse, GetMouseDefaultKeyConfig());
        SetGamePadSystemConfigData(GetGamePadDefaultKeyConfig(InputUtil.GetCurrentGamePadType()));
    }

    /// <summary>A key without an entry stands for nothing.</summary>
    public static void SetSystemConfigData(InputDeviceType type, IReadOnlyDictionary<GameKey, List<KeyValue>> settings)
    {
        Keys?.Clear(type);
        foreach (var (key, values) in settings)
            Keys?.SetKey(type, $"{key}", values);
    }

    public static void SetGamePadSystemConfigData(IReadOnlyDictionary<GameKey, InputActionType> settings)
    {
        foreach (var (key, action) in settings)
            Keys?.SetGamePadKey($"{key}", action);
    }

    public static Dictionary<GameKey, List<KeyValue>> GetKeyboardDefaultKeyConfig() =>
        Enum.GetValues<GameKey>()
            .ToDictionary(k => k, k => (List<KeyValue>)[new(InputDeviceUtility.GetDefaultKeyCode(k), InputDeviceType.KeyBoard)]);

    public static Dictionary<GameKey, List<KeyValue>> GetMouseDefaultKeyConfig() =>
        InputDeviceUtility.mouseDefaultKey.ToDictionary(k => k.Key, k => (List<KeyValue>)[new(k.Value, InputDeviceType.Mouse)]);

    public static Dictionary<GameKey, InputActionType> GetGamePadDefaultKeyConfig(GamePadType type) =>
        Enum.GetValues<GameKey>()
            .Select(k => (Key: k, Action: InputDeviceUtility.GetDefaultKeyCode(type, k)))
            .Where(k => k.Action != InputActionType.None)
            .ToDictionary(k => k.Key, k => k.Action);

    /// <summary>Gives a key another button. The key that had it takes the old one in return.</summary>
    public static Dictionary<GameKey, InputActionType> SwitchGamePadKeyAssign(
        Key key,
        InputActionType action,
        Dictionary<GameKey, InputActionType> source
    )
    {
        var target = Enum.Parse<GameKey>(key.Name);
        InputActionType old = source.GetValueOrDefault(target, InputActionType.None);
        var other = source.Where(k => k.Value == action).Select(k => (GameKey?)k.Key).LastOrDefault();
        source[target] = action;
        if (other is { } taken && old != InputActionType.None)
            source[taken] = old;
        return source;
    }

    /// <summary>The same for a key of the keyboard. False when another one has it and there is nothing to give for it in return.</summary>
    public static bool SwitchKeyAssign(Key key, Engine.Key code, Dictionary<GameKey, List<KeyValue>> source)
    {
        var target = Enum.Parse<GameKey>(key.Name);
        var old = CodeOf(source, target);
        var other = source
            .Where(k => k.Key != target && k.Value.Exists(v => v.KeyCode == code))
            .Select(k => (GameKey?)k.Key)
            .LastOrDefault();
        if (other is { } taken)
        {
            if (old is Engine.Key.None || old == Arrow(target))
                return false;
            Put(taken, old);
        }
        Put(target, code);
        return true;

        void Put(GameKey of, Engine.Key its) =>
            source[of] = [
                .. new[] { its, Arrow(of) }
                    .Distinct()
                    .Where(c => c != Engine.Key.None)
                    .Select(c => new KeyValue(c, InputDeviceType.KeyBoard)),
            ];
    }

    static Engine.Key CodeOf(Dictionary<GameKey, List<KeyValue>> source, GameKey key) =>
        source.GetValueOrDefault(key)?.FirstOrDefault()?.KeyCode ?? Engine.Key.None;

    /// <summary>The mouse has a button that chooses and one that leads back; they can change places.</summary>
    public static void SwitchMouse()
    {
        var mouse = SystemConfig.Instance.MouseKeySettings;
        (mouse[GameKey.Action], mouse[GameKey.Cancel]) = (mouse[GameKey.Cancel], mouse[GameKey.Action]);
    }

    /// <summary>An arrow always leads its way, whatever else does.</summary>
    static Engine.Key Arrow(GameKey key) =>
        key is GameKey.Up or GameKey.Down or GameKey.Left or GameKey.Right ? InputDeviceUtility.GetDefaultKeyCode(key) : Engine.Key.None;
}
