using System.Input;
using Engine;
using Vorn.Management;
using VornDebug;
using GameKey = System.Input.Key;

namespace Vorn.Interpreter;

/// <summary>While nobody speaks, whoever holds the key that chooses lets a scene pass faster.</summary>
sealed class SceneHurry
{
    const float patience = .4f,
        hurry = 3;

    float held;
    bool isOn;

    /// <summary>Once a frame, also after the scene.</summary>
    public void Update(bool isScene)
    {
        if (Clock.Scale == 0)
            return; // something is asked
        held = isScene && (IsHeld || FieldFlag.EventFastForward) ? held + Clock.RealDelta : 0;
        bool isWanted = held > patience && !MessageWindowClient.Instance.IsPlaying() && !MessageSelectClient.Instance.IsSelecting();
        if (isWanted == isOn)
            return;
        isOn = isWanted;
        if (Clock.Scale is 1 or hurry)
            Clock.Scale = isOn ? hurry : 1;
    }

    /// <summary>Lessons of the menu hurry, too, though they press its keys themselves.</summary>
    static bool IsHeld => InputListener.Instance?.GetKey(GameKey.Action, ignoreBlocking: true) == true || Input.Held(Engine.Key.Mouse0);
}
