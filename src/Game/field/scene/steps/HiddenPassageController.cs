using System.Numerics;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Hidden ways open as the player walks into one, and close behind. A party in which somebody sees them has those of the first group always open.</summary>
public sealed class HiddenPassageController(FieldGround ground)
{
    const int kSeenFromAfar = 1,
        kInside = 1 | 2;

    /// <summary>A bit for each group that is open.</summary>
    int currentGroupEnable;
    bool abilityVisibleHiddenPassage;

    /// <summary>A map is entered, or the player has the control again: somebody may have learned to see them.</summary>
    public void UpdateAbilityHiddenPassage(FieldEntity player)
    {
        bool saw = abilityVisibleHiddenPassage;
        abilityVisibleHiddenPassage = Serial.ProviderManager.Instance.SpcialFlagProvider.CanVisibleHiddenPassage();
        if (saw && !abilityVisibleHiddenPassage)
            HideAll(); // also for who stands on a floor without any
        ObserveMoveStartFootPoint(player.Node.WorldPlace);
        ObserveMoveFinishedFootPoint(player.Node.WorldPlace);
    }

    void HideAll()
    {
        foreach (var group in ground.Map!.HiddenPassageGroupList.Values)
            group.Hide();
        SetOpen(0);
    }

    void SetOpen(int groups)
    {
        currentGroupEnable = groups;
        bool areAllOpen = true;
        foreach (var (id, _) in ground.Map!.HiddenPassageGroupList)
            areAllOpen &= (BitOf(id) & ~groups) == 0;
        ground.Map.LeadThroughHiddenWays(groups != 0 && areAllOpen);
    }

    /// <summary>A new map shows nothing.</summary>
    public void Clear() => currentGroupEnable = 0;

    /// <summary>A step to this place begins.</summary>
    public void ObserveMoveStartFootPoint(Vector3 place)
    {
        if (GetFilter(place) is not { } open)
            return;
        foreach (var (id, group) in ground.Map!.HiddenPassageGroupList)
            if ((open & ~currentGroupEnable & BitOf(id)) != 0)
                group.Show();
        SetOpen(currentGroupEnable | open);
    }

    /// <summary>It is over.</summary>
    public void ObserveMoveFinishedFootPoint(Vector3 place)
    {
        if (GetFilter(place) is not { } open)
            return;
        foreach (var (id, group) in ground.Map!.HiddenPassageGroupList)
            if ((currentGroupEnable & ~open & BitOf(id)) != 0)
                group.Hide();
        SetOpen(open);
    }

    static int BitOf(int group) => group is >= 1 and <= 2 ? group : 0;

    public bool IsPlaceHiddenPassage(Vector3 place) => GetGroup(place) > 0;

    /// <summary>What is open for who stands there; null on floors without hidden ways.</summary>
    int? GetFilter(Vector3 place) =>
        GetGroup(place) is not { } group ? null
        : group > 0 ? kInside
        : abilityVisibleHiddenPassage ? kSeenFromAfar
        : 0;

    /// <summary>The number that the map gives the cell.</summary>
    int? GetGroup(Vector3 place)
    {
        if (ground.Map?.AssetData is not { HiddenPassageLayerGroupData: { } hidden, MapRange: var range })
            return null;
        var cell = ground.ConvertWorldPositionToCellPosition(ground.OnMap(place));
        int x = (int)cell.X,
            y = (int)cell.Y;
        if (x < 0 || y < 0 || x >= range.width || y >= range.height)
            return null;
        var floor = MapUtility.GetLayerByZOrder((int)place.Z);
        foreach (var layer in hidden.layers)
            if (MapUtility.GetLayerByLayerName(layer.name) == floor)
                return layer.data[range.x + x + (range.y + y) * layer.width];
        return null;
    }
}
