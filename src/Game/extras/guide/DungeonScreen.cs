using Engine;

namespace Vorn.UI;

/// <summary>Who lives within a place: names, and the same as stamps in an album, where those are missing who were not met.</summary>
public sealed partial class DungeonScreen : ExhibitionScreen<Sighting, SightingRow, SightingScreen>
{
    Choice<Sighting, StampRow> stamps = null!;
    Lair lair = null!;

    partial Label title { get; set; }
    partial CustomScrollView album { get; set; }
    partial SightingCount count { get; set; }

    protected override IReadOnlyList<Sighting> Exhibits => lair.Dwellers;

    /// <summary>To be said before it is opened.</summary>
    public void For(Lair lair) => this.lair = lair;

    protected override IChoice?[] Lists()
    {
        stamps = new(album, new() { Columns = 4, LeastWidth = 250 })
        {
            Remembers = false,
            IsPossible = static s => s.IsKnown,
            Focused = s => Follow(List, s),
            Chosen = Look,
        };
        return [MakeList(new() { PageLines = 13 }, s => Follow(stamps, s))];
    }

    /// <summary>Both show the same one.</summary>
    void Follow<TRow>(Choice<Sighting, TRow> other, Sighting sighting)
        where TRow : ChoiceRow<Sighting>
    {
        int index = lair.Dwellers.IndexOf(sighting);
        if (other.Count == lair.Dwellers.Count && other.Index != index)
            other.Select(index);
    }

    protected override void Refresh()
    {
        title.Text = lair.Name;
        count.Show(lair.Dwellers);
        stamps.Show(lair.Dwellers, 0);
        stamps.Turn = ListTurn.Fingers;
        base.Refresh();
    }

    protected override void UpdateKeys() => stamps.Update();
}

/// <summary>The stamp of a monster; an empty place waits for that of one who was not met.</summary>
public sealed partial class StampRow : ChoiceRow<Sighting>
{
    static readonly Color waiting = new(1, 1, 1, .38f);

    partial Picture paper { get; set; }
    partial Picture stamp { get; set; }
    partial Node nobody { get; set; }

    protected override void Show(Sighting entry) => Stick(entry);

    public void Stick(Sighting entry)
    {
        stamp.Sprite = entry.IsKnown ? entry.Stamp : null;
        paper.Color = entry.IsKnown ? Color.White : waiting;
        (stamp.Node.Active, nobody.Active) = (stamp.Sprite != null, !entry.IsKnown);
    }

    protected override void SetTextColor(Color color) { }
}
