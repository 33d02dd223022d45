using System.Numerics;

namespace System.Touch;

partial class TouchInfo
{
    public int Index => index;

    public Vector2 DeltaPositionAverage
    {
        get
        {
            Vector2 sum = default;
            foreach (var delta in deltaPositionArray)
                sum += delta;
            return sum / AverageCount;
        }
    }
}
