using System.Numerics;
namespace Engine;

/// <summary>Keeps its node at the place of another one, after layout and scrolling.</summary>
public sealed partial class Follow : Component
{
    /// <summary>Without one the node stays where it is.</summary>
    public partial Node? Source { get; set; }
    /// <summary>From the source to this node, in the world.</summary>
    public Vector3 Offset { get; set; }
}
