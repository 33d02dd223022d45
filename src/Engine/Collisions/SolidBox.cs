/*
 * Finds the boxes that a ray meets. OnShown and OnHidden keep the static list to the boxes now
 * shown, and Pierce asks Distance for each of them, drops the misses and sorts the rest. Between
 * the two methods float.MaxValue means a miss.
 */
using System.Numerics;

namespace Engine;

/// <summary>An upright box in space that rays meet.</summary>
public sealed partial class SolidBox : Component
{
    static readonly List<SolidBox> all = [];

    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>All boxes on a ray, nearest first, added to a list that the caller reuses.</summary>
    public static void Pierce(Vector3 from, Vector3 direction, LiveList<SolidBox> into)
    {
        direction = Vector3.Normalize(direction);
        foreach (
            var (box, _) in all.Select(b => (Box: b, Distance: b.Distance(from, direction)))
                .Where(h => h.Distance < float.MaxValue)
                .OrderBy(h => h.Distance)
        )
            into.Add(box);
    }

    float Distance(Vector3 from, Vector3 direction)
    {
        Vector3 a = Vector3.Transform(Center - Size / 2, Node.Matrix),
            b = Vector3.Transform(Center + Size / 2, Node.Matrix);
        // From 0 on, so a start inside the box gives 0 and a box behind is missed: low 2 and high
        // 4 with direction -1 make leave -2, below enter.
        float enter = 0,
            leave = float.MaxValue;
        for (int axis = 0; axis < 3; axis++)
        {
            var (low, high) = (Math.Min(a[axis], b[axis]) - from[axis], Math.Max(a[axis], b[axis]) - from[axis]);
            // Parallel to these two sides: a division could give NaN, so only the place of the
            // start decides.
            if (direction[axis] == 0)
            {
                if (low > 0 || high < 0)
                    return float.MaxValue;
                continue;
            }
            float p = low / direction[axis],
                q = high / direction[axis];
            (enter, leave) = (Math.Max(enter, Math.Min(p, q)), Math.Min(leave, Math.Max(p, q)));
        }
        return enter <= leave ? enter : float.MaxValue;
    }

    protected override void OnShown() => all.Add(this);

    protected override void OnHidden() => all.Remove(this);
}
