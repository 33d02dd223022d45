using System.Numerics;

partial class CmpTouchManager
{
    public void RemoveCallback(ITouchCallback callback) => iCallbackList_.Remove(callback);

    public static float GetDistance(Vector2 startPos, Vector2 endPos) => Vector2.Distance(startPos, endPos);

    /// <summary>The direction from one to the other, in radians.</summary>
    public static float GetRagian(Vector2 startPos, Vector2 endPos) => MathF.Atan2(endPos.Y - startPos.Y, endPos.X - startPos.X);
}
