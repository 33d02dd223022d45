using Engine;

namespace Vorn.UI;

/// <summary>The chart beside the bestiary's list: rings in red ink where a monster has been seen.</summary>
public sealed partial class HabitatChart : Component
{
    const float tableSize = 800; // of the chart on which the places are noted

    readonly LiveList<Node> lairs = new();

    partial Picture land { get; set; }

    public void Show(Sighting sighting)
    {
        var size = land.Box.Measured;
        for (int i = 0; i < lairs.Count; i++)
        {
            bool isThere = sighting.IsKnown && i < sighting.Places.Count;
            lairs[i]?.Active = isThere;
            if (isThere)
                lairs[i]?.Box!.Offset = new(
                    (sighting.Places[i].PosX / tableSize - .5f) * size.X,
                    (.5f - sighting.Places[i].PosY / tableSize) * size.Y
                );
        }
    }
}
