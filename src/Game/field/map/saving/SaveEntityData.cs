using System.Numerics;
using Engine;
namespace Vorn.Map;

/// <summary>Where something stands on a map, as it is saved.</summary>
[JsonRecord]
public partial class SaveEntityData
{
    public Vector3 Position { get; set; }
    public int Direction { get; set; }

    public string ToJSON() => Json.Write(this);
}
