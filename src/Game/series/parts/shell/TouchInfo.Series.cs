/*
 * Averages the stored movements of a finger by summing deltaPositionArray and dividing by the
 * fixed AverageCount.
 */
using System.Numerics;

namespace System.Touch;

partial class TouchInfo
{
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
