using Engine;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>The field as it is saved. The texts hold records of their own.</summary>
[JsonRecord]
public sealed partial class SaveMapData
{
    public int MapId { get; set; }

    /// <summary>The point to arrive at; -1 goes back to where everybody stood.</summary>
    public int PointIn { get; set; } = -1;
    public int TransportationId { get; set; }
    public bool CarryingHoverShip { get; set; }
    public string PlayerEntity { get; set; } = "";
    public string CompanionEntity { get; set; } = "";
    public string GpsData { get; set; } = "";
    public int MoveCount { get; set; }
    public int SubtractSteps { get; set; }
    public string TelepoCacheData { get; set; } = "";
    public int PlayableCharacterCorpsId { get; set; } = -1;
    public string TimerData { get; set; } = "";
    public int ViewType { get; set; }
    public bool EncountEnable { get; set; } = true;

    /// <summary>On touch screens: one walks to where one taps.</summary>
    public bool TapMode { get; set; }

    /// <summary>The script that begins on arrival, and the groups of the map that are there for it; <see cref="SavedGame"/> has them.</summary>
    [JsonSkip]
    public string Scene { get; set; } = "";

    [JsonSkip]
    public string[] SceneGroups { get; set; } = [];

    /// <summary>The script that begins a new game; not saved.</summary>
    [JsonSkip]
    public int ScriptId { get; set; }
}

/// <summary>What the small map shows, as it is saved.</summary>
[JsonRecord]
public sealed partial class SaveGpsData
{
    public int MapId { get; set; }
    public int AreaId { get; set; }
    public int GpsId { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }
}
