using System.Numerics;
using Engine;

namespace System.Touch;

partial class TouchMask
{
    /// <summary>Its box, and where that lies in the parent's.</summary>
    public void SetMaskSize(Vector2 size, Vector3 pivot)
    {
        Box.Of(Node).Size = size;
        Node.Place = pivot;
    }
}
