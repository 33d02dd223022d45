using Engine;

namespace Serial.Brul.MiniGame;

/// <summary>The pieces of a puzzle, which the title that has one moves.</summary>
public abstract partial class BaseMiniGamePuzzleController : Component;
