using System.Numerics;
using Vorn.Entity;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Something on the battle's canvas that belongs to a place of the battle.</summary>
public abstract partial class ViewEntity : Entities
{
    /// <summary>Where a place of the battle lies on all canvases. Tables may keep it away from the edges.</summary>
    public Vector2 GetUIPos(float x, float y) =>
        BattleCursorUtility.ToCanvas(new(Limit("LIMIT_VIEW_VALUE_X", x), Limit("LIMIT_VIEW_VALUE_Y", y)));

    static float Limit(string key, float value)
    {
        if (!GameConstantIntUtility.IsConstains(key))
            return value;
        int high = GameConstantIntUtility.GetValue1ByKey(key),
            low = GameConstantIntUtility.GetValue2ByKey(key);
        return value > high ? high
            : value < low ? low
            : value;
    }
}
