/*
 * Turns the corners of a drawn line into a route in the world, filled in between so that its
 * places lie close together. A closed shape wins over an open line if the record has both.
 */
using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>A way that somebody walks up and down, or round and round.</summary>
public class PropertyPolyline : PropertyEntity
{
    /// <summary>Its end leads to its beginning.</summary>
    public bool IsRouteLinked { get; set; }

    /// <summary>Places in the world, about a cell apart.</summary>
    public List<Vector3> Route { get; set; } = [];

    public PropertyPolyline(MapObjectProperty property)
        : base(property)
    {
        IsRouteLinked = property.polygonDatas is { Length: > 0 };
        var corners = IsRouteLinked ? property.polygonDatas! : property.polyLineDatas ?? [];
        if (corners.Length == 0)
            Log.Error("ポリゴンラインが空です。ポリゴンラインの設定を確認してください / A line of the map has no points");
        // A closed shape of one corner would only lead to itself, so Route stays empty; an open
        // line of one corner still gives one place.
        if (IsRouteLinked && corners.Length == 1)
            return;
        for (int i = 0; i < corners.Length; i++)
        {
            Route.Add(ToWorld(corners[i].x, corners[i].y));
            if (i == corners.Length - 1 && !IsRouteLinked)
                return;
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            float x = to.x - from.x,
                y = to.y - from.y;
            // The longer side decides: three cells across and one down gives 3 steps, thus two
            // places between the corners.
            int steps = (int)Math.Max(Math.Abs(x), Math.Abs(y)) / MapConstants.DotPerCell;
            for (int j = 1; j < steps; j++)
                Route.Add(ToWorld(from.x + x * j / steps, from.y + y * j / steps));
        }
        Vector3 ToWorld(float right, float down) => Pos + new Vector3(right, -down, 0);
    }
}
