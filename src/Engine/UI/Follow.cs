using System.Numerics;

namespace Engine;

/// <summary>Keeps its node at the place of another one, after layout and scrolling.</summary>
public sealed partial class Follow : Component
{
    static readonly List<Follow> all = [];

    /// <summary>Without one the node stays where it is.</summary>
    public partial Node? Source { get; set; }

    /// <summary>From the source to this node, in the world.</summary>
    public Vector3 Offset { get; set; }

    protected override void OnShown() => all.Add(this);

    protected override void OnHidden() => all.Remove(this);

    internal static void StepAll()
    {
        foreach (var f in all)
        {
            if (f.Source is not { } source)
                continue;
            var place = source.WorldPlace + f.Offset;
            if (place != f.Node.WorldPlace)
                f.Node.WorldPlace = place;
        }
    }
}
