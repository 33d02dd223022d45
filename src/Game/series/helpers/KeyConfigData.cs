/*
 * Pairs game actions with buttons: the pad's table belongs to each instance, the keyboard's is the
 * shared default.
 */
using System.Input;
using Key = Engine.Key;

namespace Vorn.Data;

/// <summary>The keys that a new game notes for its player.</summary>
public sealed class KeyConfigData
{
    readonly Dictionary<GameKey, Key> gamePadKeyConfigDictionary = new()
    {
        [GameKey.Action] = Key.JoystickButton1,
        [GameKey.Cancel] = Key.JoystickButton0,
        [GameKey.Menu] = Key.JoystickButton3,
        [GameKey.Shortcut] = Key.JoystickButton2,
    };

    /// <summary>
    /// Hands out the dictionary itself, so what a caller changes in it stays changed in this
    /// object.
    /// </summary>
    public Dictionary<GameKey, Key> GetGamePadKeyConfigtDictionary() => gamePadKeyConfigDictionary;

    public IReadOnlyDictionary<GameKey, Key> GetKeyboardKeyConfigDictionary() => InputDeviceUtility.keyboardDefaultKey;
}
