using Engine;

namespace Vorn.Data.User;

/// <summary>The choices of the player that are saved with a game. Speeds are places in the lists that the screens show.</summary>
[JsonRecord]
public sealed partial class Config
{
    /// <summary>Touch screens: 1 is active battle, 2 is one that waits.</summary>
    [JsonKey("buttonType")]
    public int BattleModeButton { get; set; } = 2;

    /// <summary>Pad and keyboard: 1 is active battle.</summary>
    public int BattleModeIndex { get; set; }

    [JsonKey("battleSpeedIndex")]
    public int BattleSpeed { get; set; } = 2;

    [JsonKey("battleMessageSpeedIndex")]
    public int BattleMessageSpeed { get; set; } = 2;
    public bool IsCursorMemory { get; set; }
    public bool IsKeepAutoBattle { get; set; }
    public int MessageSpeed { get; set; } = 2;
    public bool IsLeftActionIcon { get; set; }
    public bool IsLeftVirtualPad { get; set; } = true;
    public bool IsLeftMenuCommand { get; set; }

    /// <summary>Every game so far has stored it, under a name that says the opposite.</summary>
    [JsonKey("isLeftBattleCommand")]
    public bool IsRightBattleCommand { get; set; } = true;

    /// <summary>A <see cref="Defaine.User.ReequipMode"/>.</summary>
    public int ReequipIndex { get; set; } = 1;
    public int AnalogModeIndex { get; set; }
    public int IsAutoDash { get; set; }

    public string ToJSON() => Json.Write(this);
}
