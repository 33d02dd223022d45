using System.Common;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What ails a unit: pictures as long as it does, and beside them, page after page, the names of what has none, of what helps, and of what harms.</summary>
public sealed partial class BattleConditionController : Component
{
    public enum State
    {
        None,
        ConditionIcon,
        ConditionText,
        Buff,
        Deuff,
    }

    /// <summary>Names beside a picture are narrower by so much, and begin where most members' own names have ended; those of the east are wider.</summary>
    const float besideName = 10,
        besideLongName = 44,
        picture = 48;
    const int smallestBesidePicture = 16;
    const char thai = '\u0E00'; // the first letter of the east

    readonly float waitTime = 1;
    readonly StateMachine<State> stateMachine = new();
    readonly TimeFunction timeFunction = new();
    readonly List<Condition>[] pages =
    [
        [],
        [],
        [],
        [],
        [],
    ];
    readonly Action tick;
    int selectIndex;
    (int Largest, int Smallest)? sizes; // as the template has them
    string name = "",
        nameInLines = "";

    partial Label conditionText { get; set; }
    partial ConditionIconController iconController { get; set; }

    public BattleConditionController() => tick = Next;

    public void Initalize()
    {
        if (stateMachine.Current != State.None)
        {
            Reset();
            return;
        }
        for (var state = State.None; state <= State.Deuff; state++)
        {
            var page = state;
            stateMachine.Add(page, () => Show(page), page == State.None ? null : UpdatePage);
        }
        stateMachine.Change(State.None);
    }

    public void Reset()
    {
        foreach (var page in pages)
            page.Clear(); // of the last fight
        iconController.ResetView();
        stateMachine.Change(State.None);
    }

    /// <summary>Each kind of condition once.</summary>
    public void UpdateConditionView(IReadOnlyList<Condition> conditionList)
    {
        foreach (var page in pages)
            page.Clear();
        for (int i = 0; i < conditionList.Count; i++)
        {
            var condition = conditionList[i];
            var state = (ConditionSystemType)condition.SystemType switch
            {
                ConditionSystemType.Default when condition.IconId != 0 => State.ConditionIcon,
                ConditionSystemType.Default when condition.MesIdName is not (null or "" or MasterManager.NoneData) => State.ConditionText,
                ConditionSystemType.Buff => State.Buff,
                ConditionSystemType.Debuff => State.Deuff,
                _ => State.None,
            };
            if (state != State.None && !IsTold(pages[(int)state], condition, state))
                pages[(int)state].Add(condition);
        }
        if (stateMachine.Current == State.None && FindPage(State.None) is not State.None and var first)
            stateMachine.Change(first);
    }

    static bool IsTold(List<Condition> page, Condition condition, State state)
    {
        foreach (var told in page)
            if (state == State.Deuff ? told.MesIdName == condition.MesIdName : told.ConditionType == condition.ConditionType)
                return true;
        return false;
    }

    /// <summary>The next page with names on it; this one again if it is the only one. Pictures alone are a page, too.</summary>
    State FindPage(State from)
    {
        const int all = 4;
        for (int i = 0; i < all; i++)
        {
            int next = ((int)from + i) % all + 1;
            if (next != (int)State.ConditionIcon && pages[next].Count > 0)
                return (State)next;
        }
        return pages[(int)State.ConditionIcon].Count > 0 ? State.ConditionIcon : State.None;
    }

    void Show(State state)
    {
        selectIndex = 0;
        conditionText.Node.Active = state > State.ConditionIcon;
        if (state > State.ConditionIcon)
            SetConditionText(pages[(int)state][0]);
        ShowPictures(state);
    }

    void ShowPictures(State state)
    {
        var pictures = pages[(int)State.ConditionIcon];
        iconController.Node.Active = pictures.Count > 0;
        if (pictures.Count > 0)
            iconController.UpdateView(pictures, isNarrow: state > State.ConditionIcon);
        var names = Box.Of(conditionText.Node);
        var (largest, smallest) = sizes ??= (conditionText.LargestSize, conditionText.SmallestSize);
        (conditionText.LargestSize, conditionText.SmallestSize) =
            pictures.Count > 0 ? (smallest, smallestBesidePicture) : (largest, smallest);
        BreakName(isNarrow: pictures.Count > 0);
        float narrower =
            pictures.Count == 0 ? 0
            : name.AsSpan().ContainsAnyInRange(thai, char.MaxValue) ? besideLongName
            : besideName;
        names.Size = names.Size with { X = -narrower };
        names.Offset = names.Offset with { X = pictures.Count == 0 ? 0 : narrower / 2 - picture };
    }

    /// <summary>Where there is little room each word has a line, and none is broken; Thai ones end at marks, Japanese and Chinese ones anywhere.</summary>
    void BreakName(bool isNarrow)
    {
        const char mark = '\u200B',
            firstKana = '\u3040',
            lastSign = '\u9FFF';
        conditionText.Wraps = !isNarrow || name.Contains(mark) || name.AsSpan().ContainsAnyInRange(firstKana, lastSign);
        conditionText.Text = conditionText.Wraps ? name : nameInLines;
    }

    void UpdatePage()
    {
        if (pages[(int)stateMachine.Current].Count == 0)
        {
            stateMachine.Change(State.None);
            return;
        }
        ShowPictures(stateMachine.Current);
        timeFunction.Function(tick, waitTime, 0, 0, true);
    }

    void Next()
    {
        var state = stateMachine.Current;
        bool hasMorePictures = iconController.Turn();
        if (state == State.ConditionIcon && hasMorePictures)
            return;
        if (state != State.ConditionIcon && ++selectIndex < pages[(int)state].Count)
        {
            SetConditionText(pages[(int)state][selectIndex]);
            return;
        }
        var next = FindPage(state);
        if (next != state || state != State.ConditionIcon)
            stateMachine.Change(next);
    }

    public void SetConditionText(Condition condition)
    {
        name = IconTextUtility.GetRepraceIconText(MenuText.Named(condition.MesIdName));
        nameInLines = name.Replace(' ', '\n');
    }

    protected override void OnUpdate() => stateMachine.Update();
}

/// <summary>A row of small pictures, one for each trouble. Where there are more than places, whoever owns it lets them take turns.</summary>
public sealed partial class ConditionIconController : Component
{
    readonly LiveList<Picture> iconImageList = new();
    readonly List<int> shown = [];

    [MayBeEmpty]
    readonly LiveList<Sprite> icons = new();

    int first,
        places;

    public void ResetView()
    {
        shown.Clear();
        icons.Clear();
        ShowFrom(0);
    }

    /// <param name="isNarrow">There is room for one at a time.</param>
    public void UpdateView(IReadOnlyList<Condition> conditionList, bool isNarrow = false)
    {
        int room = isNarrow ? 1 : iconImageList.Count;
        if (room == places && IsShown(conditionList))
            return;
        places = room;
        ResetView();
        for (int i = 0; i < conditionList.Count; i++)
        {
            int id = conditionList[i].IconId;
            if (!shown.Contains(id) && GetIcon(conditionList[i]) is { } sprite)
                icons.Add(sprite);
            shown.Add(id);
        }
        ShowFrom(0);
    }

    void ShowFrom(int first)
    {
        this.first = first;
        for (int i = 0; i < iconImageList.Count; i++)
        {
            if (iconImageList[i] is not { } icon)
                continue;
            icon.Node.Active = i < places && first + i < icons.Count;
            if (icon.Node.Active)
                icon.Sprite = icons[first + i];
        }
    }

    /// <summary>The next ones; false when all have been seen, and the first are there again.</summary>
    public bool Turn()
    {
        int next = first + places;
        bool hasMore = next < icons.Count;
        ShowFrom(hasMore ? next : 0);
        return hasMore;
    }

    bool IsShown(IReadOnlyList<Condition> conditionList)
    {
        if (shown.Count != conditionList.Count)
            return false;
        for (int i = 0; i < shown.Count; i++)
            if (conditionList[i].IconId != shown[i])
                return false;
        return true;
    }

    public static Sprite? GetIcon(Condition condition) =>
        UIResourceLoader
            .Get<SpriteAtlas>(UIResourceLoader.GroupName.Icons, "ConditionIconAtlas")
            ?.Find($"UI_Condition_Icon{condition.IconId:00}");
}
