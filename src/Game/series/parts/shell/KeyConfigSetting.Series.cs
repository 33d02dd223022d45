/*
 * Changes key assignments in the shared Keys, where a key is known by its name. The answer is
 * false while Keys is null.
 */
using static System.Input.KeyConfig;

namespace System.Input;

partial class KeyConfigSetting
{
    public static bool SetKey(InputDeviceType type, Key key, List<KeyValue> values) => Keys?.SetKey(type, key.Name, values) == true;

    public static bool SetGamePadKey(Key key, InputActionType action) => Keys?.SetGamePadKey(key.Name, action) == true;

    public static bool RemoveKey(InputDeviceType type, Key key) => Keys?.RemoveKey(type, key.Name) == true;
}
