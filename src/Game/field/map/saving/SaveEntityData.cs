using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>Where something stands on a map, as it is saved: its cell, the depth of its floor, and the sides that it faces.</summary>
[JsonRecord]
public partial class SaveEntityData
{
    public Vector3 Position { get; set; }
    public int Direction { get; set; }

    public string ToJSON() => Json.Write(this);
}

/// <summary>The companion, and what it is doing.</summary>
[JsonRecord]
public sealed partial class SaveCompanionEntityData : SaveEntityData
{
    public int FieldCharacterAssetId { get; set; }
    public int ScriptId { get; set; }

    /// <summary>The conditions that it shows.</summary>
    public List<int> ConditionTypeList { get; set; } = [];
}
