using System.Globalization;
using System.Numerics;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>A picture or a monster: nothing is told of it before the player has come to it in any of his games.</summary>
public interface IExhibit
{
    int Number { get; }
    string Name { get; }
    bool IsKnown { get; }
}

/// <summary>All exhibits in a list. A known one has a page of its own, from which the cursor comes back to whatever was looked at last.</summary>
public abstract partial class ExhibitionScreen<T, TRow, TPage> : ExtraScreen
    where T : class, IExhibit
    where TRow : ChoiceRow<T>
    where TPage : ExhibitPage<T>
{
    static readonly KeyHelpIconData look = CreateIconData("MONSTER_BOOK_CONFIRMATION", false, Key.Action);

    bool hasLooked;

    partial CustomScrollView exhibitList { get; set; }

    /// <summary>For fingers; it is there only for what can be looked at.</summary>
    partial Node? lookButton { get; set; }

    /// <summary>Screens that are opened from each other have one page together.</summary>
    public partial TPage? single { get; set; }

    protected Choice<T, TRow> List { get; private set; } = null!;
    protected abstract IReadOnlyList<T> Exhibits { get; }
    protected override KeyHelpIconData? ChooseHelp => List.Current is { IsKnown: true } ? look : null;

    protected Choice<T, TRow> MakeList(ListKeys keys, Action<T>? focused = null) =>
        List = new(exhibitList, keys)
        {
            Remembers = false,
            IsPossible = static e => e.IsKnown,
            Focused = e =>
            {
                focused?.Invoke(e);
                lookButton?.Active = e.IsKnown;
                ShowHelp();
            },
            Chosen = Look,
        };

    protected override void OnOpen() => List.Select(0);

    protected override void Refresh()
    {
        int seen = hasLooked ? Exhibits.ToList().IndexOf(single!.Shown) : -1;
        hasLooked = false;
        List.Show(Exhibits, seen < 0 ? null : seen);
    }

    protected void Look(T exhibit)
    {
        if (single is not { } page)
            return;
        page.For([.. Exhibits.Where(static e => e.IsKnown)], exhibit);
        Enter(page);
        hasLooked = true;
    }

    /// <summary>The button that fingers have.</summary>
    public void Look() => List.Choose();
}

/// <summary>An exhibit by itself, and the way to its neighbours.</summary>
public abstract partial class ExhibitPage<T> : MenuScreen, IDragListener
    where T : class, IExhibit
{
    static readonly KeyHelpIconData turn = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.Left, Key.Right),
        turnOn = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.Right),
        turnBack = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.Left);

    const float swipe = .05f; // of the window's width

    float dragged;
    Vector2 laidFor;

    partial Label number { get; set; }
    partial Label title { get; set; }
    partial Node? before { get; set; }
    partial Node? after { get; set; }

    protected IReadOnlyList<T> Exhibits { get; private set; } = [];
    protected int Index { get; private set; }
    public T Shown => Exhibits[Index];

    /// <summary>What is told: the exhibit, or another side of it.</summary>
    protected virtual T Told => Shown;

    /// <summary>Behind the last one comes the first.</summary>
    protected virtual bool GoesRound => false;

    /// <summary>To be said before it is opened.</summary>
    public void For(IReadOnlyList<T> exhibits, T first) => (Exhibits, Index) = (exhibits, Math.Max(0, exhibits.ToList().IndexOf(first)));

    protected override IChoice?[] Lists() => [];

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        if (Exhibits.Count > 1)
            help.Add(
                GoesRound ? turn
                : Index == 0 ? turnOn
                : Index == Exhibits.Count - 1 ? turnBack
                : turn
            );
    }

    protected override void Refresh()
    {
        number.Text = ExhibitText.Number(Told);
        title.Text = Told.Name;
        before?.Active = GoesRound ? Exhibits.Count > 1 : Index > 0;
        after?.Active = GoesRound ? Exhibits.Count > 1 : Index < Exhibits.Count - 1;
        laidFor = Room;
        Lay();
    }

    /// <summary>For the pictures, which are laid anew when the window changes it.</summary>
    protected abstract Vector2 Room { get; }
    protected abstract void Lay();

    protected override void UpdateKeys()
    {
        if (Room != laidFor)
        {
            laidFor = Room;
            Lay();
        }
        if (MenuKeys.Take(Key.Left) || MenuKeys.Take(Key.PageUp))
            Before();
        else if (MenuKeys.Take(Key.Right) || MenuKeys.Take(Key.PageDown))
            After();
    }

    // The buttons that fingers have

    public void Before() => Turn(-1);

    public void After() => Turn(1);

    public void OnDragBegin(Pointer pointer) => dragged = pointer.Place.X;

    public void OnDrag(Pointer pointer) { }

    /// <summary>A swipe turns the page.</summary>
    public void OnDragEnd(Pointer pointer)
    {
        float way = pointer.Place.X - dragged;
        if (IsOnTop && Math.Abs(way) > swipe * Window.Size.Width)
            (way < 0 ? (Action)After : Before)();
    }

    protected virtual void OnTurn() { }

    void Turn(int by)
    {
        int next = GoesRound ? (Index + by + Exhibits.Count) % Exhibits.Count : Index + by;
        if (next < 0 || next >= Exhibits.Count || next == Index)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Index = next;
        OnTurn();
        Refresh();
        ShowHelp();
    }
}

static class ExhibitText
{
    /// <summary>What is told of something that the player has not come to: for a few things where to look, else nothing.</summary>
    public static string Riddle(string name)
    {
        string key = "RIDDLE_" + name;
        return MessageManager.Instance!.GetMessageIdList(key).Any() ? MenuText.Named(key) : MenuText.Of("MENU_WORD_UNKNOWN");
    }

    public static string Number(IExhibit exhibit) => exhibit.Number.ToString("000", CultureInfo.InvariantCulture);
}
