using System.Numerics;

namespace Vorn.UI.Gps;

/// <summary>The pictures of marks on maps, in the order in which "map_sign" has them. The kinds of stores follow, from 1 on.</summary>
public enum IconType
{
    Player,
    Point,
    PointOff,
    Plane,
    Ship,
    GotoArea,
    GotoWorld,
    Gate,
    Lamp = Gate + 6, // that of berths, the last of six kinds of shops
    Bird,

    /// <summary>Where the story goes on.</summary>
    Next,
}

/// <summary>A mark on the map of the world: a place, a vehicle, or the party itself.</summary>
/// <param name="Pos">On a map of 800 by 800, from its upper left corner.</param>
public sealed record GpsPoint(IconType IconType, string Name, Vector2 Pos)
{
    /// <summary>What stands over the list when it is chosen, if that is more than the name.</summary>
    public string? Tale { get; init; }

    /// <summary>0 for what is no place.</summary>
    public int AreaId { get; init; }

    /// <summary>The place to which it belongs; 0 for none.</summary>
    public int ParentAreaId { get; init; }

    /// <summary>In degrees, 0 for a picture that points upwards.</summary>
    public float Turn { get; init; }

    /// <summary>The party has been there.</summary>
    public bool IsTraverse { get; init; } = true;

    /// <summary>The party travels by it: its own mark is enough.</summary>
    public bool IsIconOff { get; init; }

    public (int All, int Found) TreasureBox { get; init; }
    public (int All, int Found) HiddenItem { get; init; }

    /// <summary>What kinds of stores are open there now.</summary>
    public IReadOnlyList<int> ShopSigns { get; init; } = [];
}
