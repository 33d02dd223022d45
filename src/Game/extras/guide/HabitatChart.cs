using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>
/// The chart beside the bestiary's list, with rings in red ink where a monster has been seen; a veil lies over it before one was. The pen can go over to it: then
/// it leads to the monster's other charts, and into the land itself.
/// </summary>
public sealed partial class HabitatChart : Component, IChoice
{
    static readonly Color veil = new(1, 1, 1, .31f);

    const float largest = 2, // units for a pixel
        step = .25f,
        seaBeside = .18f; // of the picture; the land lies between

    readonly LiveList<Node> lairs = new();
    float shownWidth;
    IReadOnlyList<LandChart> charts = [];
    Sighting? shown;

    partial Box view { get; set; }
    partial Picture land { get; set; }
    partial GUIClickController clickController { get; set; }

    /// <summary>What tells that the pen is here.</summary>
    partial Node frame { get; set; }
    partial Node left { get; set; }
    partial Node right { get; set; }

    public Action? Chosen { get; set; }

    /// <summary>Before the first chart lies the list.</summary>
    public Action? Before { get; set; }

    public LandChart? Current => Index < charts.Count ? charts[Index] : null;

    /// <summary>The player has come there, and may know that this one lives there.</summary>
    public bool IsOpen => Current is { IsOpen: true } && shown is { HasOpenCharts: true };
    public int Index { get; private set; }
    public int Count => charts.Count;
    public bool HasPages => false;
    public bool IsOneTap => true;

    public ListTurn Turn
    {
        get;
        set
        {
            field = value;
            ShowFrame();
        }
    }

    protected override void OnWake() => clickController.OnActionClick = Choose;

    /// <summary>Nobody's secret is told: whoever was not met lives behind a veil.</summary>
    public void Show(Sighting sighting, IReadOnlyList<LandChart> all)
    {
        shown = sighting;
        charts = sighting.IsKnown ? [.. all.Where(c => sighting.Lairs.Exists(l => l.Chart == c)).DefaultIfEmpty(all[0])] : [all[0]];
        Select(0);
    }

    public void Select(int index)
    {
        Index = Math.Clamp(index, 0, Math.Max(0, charts.Count - 1));
        if (Current is not { } chart || shown is not { } sighting)
            return;
        land.Node.Active = IsOpen;
        land.Sprite = AssetSet.Get<Sprite>(chart.PictureGroup, chart.Picture);
        land.Color = sighting.IsKnown ? Color.White : veil;
        Fit();
        var size = land.Box.Size;
        var seen = sighting.IsKnown && IsOpen ? sighting.Lairs.FindAll(l => l.Chart == chart) : [];
        for (int i = 0; i < lairs.Count; i++)
        {
            lairs[i]?.Active = i < seen.Count;
            if (i < seen.Count)
                lairs[i]?.Box!.Offset = new(
                    (seen[i].Place.X / chart.Size.X - .5f) * size.X,
                    (.5f - seen[i].Place.Y / chart.Size.Y) * size.Y
                );
        }
        ShowFrame();
    }

    /// <summary>In a narrow window the land is smaller, so that all of it can be seen.</summary>
    void Fit()
    {
        shownWidth = view.Measured.X;
        if (shownWidth <= 0 || land.Sprite is not { } picture)
            return;
        float fits = shownWidth / (picture.Area.Width * (1 - seaBeside));
        land.PixelSize = Math.Min(largest, MathF.Floor(fits / step) * step);
        land.TakeNativeSize();
    }

    protected override void OnUpdate()
    {
        if (view.Measured.X != shownWidth)
            Select(Index);
    }

    void ShowFrame()
    {
        frame.Active = Turn == ListTurn.Keys;
        left.Active = Turn is ListTurn.Keys or ListTurn.Fingers && Index > 0;
        right.Active = Turn is ListTurn.Keys or ListTurn.Fingers && Index < Count - 1;
    }

    public void Begin() { }

    public int? TakeClick() => null;

    public void Update()
    {
        if (Turn != ListTurn.Keys)
            return;
        if (MenuKeys.Take(Key.Right))
            Go(1);
        else if (MenuKeys.Take(Key.Left))
            Go(-1);
        else if (MenuKeys.Take(Key.Action))
            Choose();
    }

    // The arrows can be tapped

    public void Former() => Go(-1);

    public void Later() => Go(1);

    void Go(int by)
    {
        if (Index + by >= Count)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        if (Index + by < 0)
            Before?.Invoke();
        else
            Select(Index + by);
    }

    public void Choose() => Chosen?.Invoke();

    public int Find(Func<object?, bool> isWanted) => charts.ToList().FindIndex(c => isWanted(c));

    public Key KeyTo(int index) => index < Index ? Key.Left : Key.Right;
}
