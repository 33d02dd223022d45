using System.Common;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What ails a unit, page after page: pictures first, then the names of what has none, of what helps, and of what harms.</summary>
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

    /// <summary>The next page with anything on it; this one again if it is the only one.</summary>
    State FindPage(State from)
    {
        const int all = 4;
        for (int i = 0; i < all; i++)
        {
            int next = ((int)from + i) % all + 1;
            if (pages[next].Count > 0)
                return (State)next;
        }
        return State.None;
    }

    void Show(State state)
    {
        selectIndex = 0;
        iconController.Node.Active = state == State.ConditionIcon;
        conditionText.Node.Active = state > State.ConditionIcon;
        if (state == State.ConditionIcon)
            iconController.UpdateView(pages[(int)state]);
        else if (state != State.None)
            SetConditionText(pages[(int)state][0]);
    }

    void UpdatePage()
    {
        var page = pages[(int)stateMachine.Current];
        if (page.Count == 0)
        {
            stateMachine.Change(State.None);
            return;
        }
        if (stateMachine.Current == State.ConditionIcon)
            iconController.UpdateView(page);
        timeFunction.Function(tick, waitTime, 0, 0, true);
    }

    void Next()
    {
        var state = stateMachine.Current;
        if (state == State.ConditionIcon && iconController.Turn())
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

    public void SetConditionText(Condition condition) =>
        conditionText.Text = IconTextUtility.GetRepraceIconText(MenuText.Named(condition.MesIdName));

    protected override void OnUpdate() => stateMachine.Update();
}

/// <summary>A row of small pictures, one for each trouble. Where there are more than places, whoever owns it lets them take turns.</summary>
public sealed partial class ConditionIconController : Component
{
    readonly LiveList<Picture> iconImageList = new();
    readonly List<int> shown = [];

    [MayBeEmpty]
    readonly LiveList<Sprite> icons = new();

    int first;

    public void ResetView()
    {
        shown.Clear();
        icons.Clear();
        ShowFrom(0);
    }

    public void UpdateView(IReadOnlyList<Condition> conditionList)
    {
        if (IsShown(conditionList))
            return;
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
            icon.Node.Active = first + i < icons.Count;
            if (icon.Node.Active)
                icon.Sprite = icons[first + i];
        }
    }

    /// <summary>The next ones; false when all have been seen, and the first are there again.</summary>
    public bool Turn()
    {
        int next = first + iconImageList.Count;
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
