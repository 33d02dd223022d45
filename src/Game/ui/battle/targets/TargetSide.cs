using System.Numerics;
using Engine;
using Vorn.Battle;

namespace Vorn.UI.KeyInput;

/// <summary>The party or the monsters, as far as a command can be meant for them, with a cursor and a place to click for each.</summary>
sealed class TargetSide<T>(Predicate<BattleUnitData> isSelectable, Action<Cursor?, T?> point, float clickWidth)
    where T : BattleUnitData
{
    readonly LiveList<Cursor> cursors = new();
    readonly LiveList<GUIClickController> areas = new();

    /// <summary>On the ground round whoever can be tapped, where fingers play.</summary>
    [MayBeEmpty]
    readonly LiveList<Picture> rings = new();
    const float paleness = .44f;
    int begun;

    /// <summary>Everybody, also who can't be chosen.</summary>
    public List<T> All { get; } = [];
    public List<T> Selectable { get; } = [];

    /// <summary>Whom the choice means now.</summary>
    public List<T> Pointed { get; } = [];

    /// <summary>Where a choice of one begins, or stands: a number that stays with the unit while others come and go.</summary>
    public int Id { get; set; }

    public static int IdOf(BattleUnitData? unit) => unit is BattleEnemyData enemy ? enemy.UniqueId : unit?.GetOwnedCharacterData()?.Id ?? 0;

    public int Index
    {
        get
        {
            for (int i = 0; i < Selectable.Count; i++)
                if (IdOf(Selectable[i]) == Id)
                    return i;
            return -1;
        }
    }

    public void Create(int count, Node cursorParent, Node areaParent, Action<T> click)
    {
        for (int i = 0; i < count; i++)
        {
            int index = i;
            var cursor = Cursor.Genelate(cursorParent);
            cursor?.Node.Active = false;
            cursors.Add(cursor);
            var area = UIResourceLoader.Create<GUIClickController>(UIResourceLoader.GroupName.TypeCommon, "click_filter", areaParent);
            area?.Node.Active = false;
            area?.OnActionClick = () =>
            {
                if (index < Selectable.Count)
                    click(Selectable[index]);
            };
            areas.Add(area);
            rings.Add(area?.Node.Below<Picture>(asleep: true));
        }
    }

    /// <summary>Of the pointers at those who are meant.</summary>
    public Color Color
    {
        get;
        set
        {
            field = value;
            foreach (var cursor in cursors)
                cursor.SetColor(value);
        }
    } = Color.White;

    public void Set(IReadOnlyList<T> units)
    {
        if (ReferenceEquals(units, All))
            return;
        All.Clear();
        All.AddRange(units);
        Refresh();
    }

    public void Refresh()
    {
        Selectable.Clear();
        foreach (var unit in All)
            if (isSelectable(unit))
                Selectable.Add(unit);
    }

    /// <summary>One, all or nobody. The cursors of a whole side begin to move one after the other.</summary>
    public void Point(bool isOne, bool isAll, Cursor? single)
    {
        Pointed.Clear();
        if (isAll)
            Pointed.AddRange(Selectable);
        else if (isOne && Index is >= 0 and var at)
        {
            Pointed.Add(Selectable[at]);
            single?.Index = at;
            point(single, Selectable[at]);
        }
        for (int i = 0; i < cursors.Count; i++)
        {
            if (cursors[i] is not { } cursor)
                continue;
            cursor.Node.Active = isAll && i < Selectable.Count;
            if (cursor.Node.Active)
                point(cursor, Selectable[i]);
        }
        if (!isAll)
            begun = 0;
        else if (begun < Selectable.Count)
            cursors[begun++]?.SetTriggerActive();
    }

    /// <summary>Whom the mouse points at.</summary>
    public T? UnderPointer
    {
        get
        {
            for (int i = 0; i < Math.Min(areas.Count, Selectable.Count); i++)
                if (areas[i] is { IsUnderPointer: true, Node.IsShown: true })
                    return Selectable[i];
            return null;
        }
    }

    /// <param name="isMarked">The rings are seen.</param>
    public void PlaceAreas(bool isOpen, bool isMarked = true)
    {
        for (int i = 0; i < areas.Count; i++)
        {
            if (areas[i] is not { } area)
                continue;
            area.Node.Active = isOpen && i < Selectable.Count;
            if (!area.Node.Active)
                continue;
            rings[i]?.Node.Active = isMarked;
            rings[i]?.Color = Pointed.Contains(Selectable[i]) ? Color : Color.White.WithAlpha(paleness);
            var lying = BattleCursorUtility.LyingOf(Selectable[i]);
            var bounds = lying ?? BattleCursorUtility.BoundsOf(Selectable[i]);
            Vector2 low = BattleCursorUtility.ToCanvas(new(bounds.X, bounds.Y)),
                high = BattleCursorUtility.ToCanvas(new(bounds.Right, bounds.Top));
            area.Node.WorldPlace = new((low + high) / 2, 0);
            Box.Of(area.Node).Size = (high - low) * new Vector2(lying is null ? clickWidth : 1, 1) / area.Node.WorldScale.X;
        }
    }
}
