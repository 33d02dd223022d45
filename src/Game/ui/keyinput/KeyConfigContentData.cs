using System.Input;

namespace Vorn.UI.KeyInput;

/// <summary>A key on the screen where the player assigns them, and the messages that tell what it does.</summary>
public sealed record KeyConfigContentData(Key TargetKey, params string[] MessageIds);
