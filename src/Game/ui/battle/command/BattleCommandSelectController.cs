using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>What a member can do: his commands, and beside them those that change his row and those of defence. Who leads a monster sees what it can do.</summary>
public sealed partial class BattleCommandSelectController : Component
{
    public enum State
    {
        None,
        Change,
        Normal,
        Defence,
        Manipulate,
    }

    readonly LiveList<BattleCommandSelectContentController> contentList = new();
    readonly StateMachine<State> stateMachine = new();
    readonly RepeatMoves moves;
    readonly Dictionary<State, List<Command>> lists = new()
    {
        [State.None] = [],
        [State.Change] = [],
        [State.Normal] = [],
        [State.Defence] = [],
        [State.Manipulate] = [],
    };
    OwnedCharacterData? targetData;
    IReadOnlyCollection<OwnedCharacterData> memberData = [];
    IReadOnlyCollection<OwnedItemData> items = [];
    Action? commandSelectCallback;
    InputGuard guard;
    int top; // the command in the first row: there may be more of them than rows

    /// <summary>Beside the list while there is another one on that side.</summary>
    partial GUIClickController leftArrow { get; set; }
    partial GUIClickController rightArrow { get; set; }
    partial Node moreAbove { get; set; }
    partial Node moreBelow { get; set; }
    partial Cursor? selectCursor { get; set; }

    /// <summary>What was chosen last.</summary>
    public Command? SelectedCommand { get; private set; }

    /// <summary>The monster that the member leads.</summary>
    public partial BattleUnitData? manipulateTargetUnitData { get; private set; }
    public bool isManipulate => manipulateTargetUnitData is not null;

    public BattleCommandSelectController() =>
        moves = new(0, 0, (Key.Up, () => Move(-1)), (Key.Down, () => Move(1)), (Key.Left, null), (Key.Right, null));

    public void Initalize()
    {
        stateMachine.Add(State.None);
        foreach (var state in (ReadOnlySpan<State>)[State.Change, State.Normal, State.Defence])
            stateMachine.Add(state, ShowList, UpdateList, HideRows);
        stateMachine.Add(State.Manipulate, ShowList, UpdateManipulate, HideRows);
        for (int i = 0; i < contentList.Count; i++)
        {
            int index = i;
            contentList[i]?.clickController.OnActionClick = () => Click(index);
        }
        leftArrow.OnActionClick = () => Turn(-1);
        rightArrow.OnActionClick = () => Turn(1);
        selectCursor = Cursor.Genelate(Node);
        HideRows();
    }

    /// <summary>Opens the list that holds the member's last command, if the player wants that.</summary>
    public void SetCommandData(
        OwnedCharacterData? data,
        IReadOnlyCollection<OwnedCharacterData> targets,
        IReadOnlyCollection<OwnedItemData> items
    )
    {
        if (data is null)
            return;
        (targetData, memberData, this.items, SelectedCommand) = (data, targets, items, null);
        lists[State.Normal] = Released(CommandType.Default);
        lists[State.Change] = Released(CommandType.Change);
        lists[State.Defence] = Released(CommandType.Defence);
        manipulateTargetUnitData = LedMonster(data);
        var first = State.Normal;
        int index = 0;
        if (isManipulate)
            (first, lists[State.Manipulate]) = (State.Manipulate, GetManipulateCommand(data.ManipulateMonsterId));
        if (UserDataManager.Instance.Config.IsCursorMemory)
            foreach (var state in isManipulate ? (ReadOnlySpan<State>)[State.Manipulate] : [State.Normal, State.Change, State.Defence])
                if (lists[state].FindIndex(c => c.Id == data.BattleCommandHistory.CommandId) is >= 0 and var known)
                {
                    (first, index) = (state, known);
                    break;
                }
        selectCursor?.Index = index;
        stateMachine.Change(first);

        List<Command> Released(CommandType type) =>
            CommandUtility.GetReleaseCommand(data, data.CommandList.FindAll(c => c.CommandType == (int)type));
    }

    static BattleUnitData? LedMonster(OwnedCharacterData data)
    {
        if (!ConditionUtility.IsHavingCondition(data.Parameter, ConditionType.Manipulate))
            return null;
        foreach (var unit in BattlePlugManager.Instance.GetEnemyUnits())
            if (unit.IsManipulate && unit.ManipulatedUnitData?.GetOwnedCharacterData()?.Id == data.Id)
                return unit;
        return Array.Find(BattlePlugManager.Instance.GetEnemyUnits(), u => u.MonsterMaster?.Id == data.ManipulateMonsterId);
    }

    static List<Command> GetManipulateCommand(int monsterId) =>
        MasterManager.GetData<Monster>(monsterId) is { } monster
            ?
            [
                .. MasterManager
                    .GetList<CommandGroup>()
                    .Where(g => g.GroupType == monster.CommandGroupType)
                    .Select(g => MasterManager.GetData<Command>(g.CommandId))
                    .OfType<Command>(),
            ]
            : [];

    /// <summary>The monster suffers from one of these, so that it can't follow.</summary>
    public bool CheckManipulateInvalidConditon(ReadOnlySpan<ConditionType> conditions)
    {
        foreach (var condition in conditions)
            if (manipulateTargetUnitData?.HasCondition(condition) == true)
                return true;
        return false;
    }

    public void SetOnCommandSelect(Action? callback) => commandSelectCallback = callback;

    /// <summary>Builds the shown list anew.</summary>
    public void CommandEnableUpdate() => stateMachine.Change(stateMachine.Current);

    public void CursorClear() => SetCursor(0);

    public void SetEnableClick(bool isEnable)
    {
        foreach (var row in contentList)
            row.clickController.SetEnableClick(isEnable);
    }

    public void SetEnableCommandContent(bool isEnable)
    {
        if (!isEnable)
            HideRows();
        else
            CommandEnableUpdate();
    }

    /// <summary>The chosen command waits for its targets, or no longer.</summary>
    public void SetHeld(bool isHeld)
    {
        selectCursor?.SetFocus(isHeld);
        UpdateFocus();
    }

    List<Command> Shown => lists[stateMachine.Current];

    /// <summary>Changes of place lie on the left, defence on the right.</summary>
    State Neighbour(int side) =>
        stateMachine.Current is State.Change or State.Normal or State.Defence
        && stateMachine.Current + side is >= State.Change and <= State.Defence and var next
            ? next
            : State.None;

    bool HasNeighbour(int side) => lists[Neighbour(side)].Count > 0;

    bool Turn(int side)
    {
        if (!HasNeighbour(side))
            return false;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        stateMachine.Change(Neighbour(side));
        return true;
    }

    void HideRows()
    {
        foreach (var row in contentList)
            row.Node.Active = false;
        selectCursor?.Node.Active = false;
    }

    void ShowList()
    {
        if (targetData is null)
            return;
        guard.Begin();
        top = 0;
        FillRows();
        SetCursor(selectCursor is { } cursor && cursor.Index < Shown.Count ? cursor.Index : 0);
        leftArrow.Node.Active = HasNeighbour(-1);
        rightArrow.Node.Active = HasNeighbour(1);
    }

    BattleCommandSelectContentController? Row(int index) => contentList[index - top];

    void FillRows()
    {
        for (int i = 0; i < contentList.Count; i++)
        {
            bool isThere = top + i < Shown.Count;
            contentList[i]?.Node.Active = isThere;
            if (isThere)
                contentList[i]?.UpdateView(Shown[top + i], CommandUtility.IsAvailable(targetData!, Shown[top + i], memberData, items));
        }
        moreAbove.Active = top > 0;
        moreBelow.Active = top + contentList.Count < Shown.Count;
    }

    void SetCursor(int index)
    {
        if (selectCursor is not { } cursor)
            return;
        cursor.Index = index;
        if (Math.Clamp(top, Math.Max(0, index - contentList.Count + 1), index) is var first && first != top)
        {
            top = first;
            FillRows();
        }
        cursor.Node.Active = Row(index) is { Node.Active: true };
        cursor.SetSource(Row(index)?.cursorParent);
        UpdateFocus();
    }

    void UpdateFocus()
    {
        for (int i = 0; i < contentList.Count; i++)
            contentList[i]?.SetFocus(top + i == selectCursor?.Index);
    }

    void Move(int step)
    {
        if (step < 0)
            selectCursor?.PrevIndex(SetCursor, Shown.Count, true);
        else
            selectCursor?.NextIndex(SetCursor, Shown.Count, true);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>The first click on a row goes there, the next one chooses it.</summary>
    void Click(int index)
    {
        if (commandSelectCallback is null)
            return;
        index += top;
        if (index == selectCursor?.Index)
        {
            Choose(isFresh: true);
            return;
        }
        SetCursor(index);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Choose(bool isFresh)
    {
        if (stateMachine.Current == State.Normal && BattleUIManager.IsPause())
            return;
        if (Row(selectCursor?.Index ?? 0) is not { TargetCommand: { } command } row)
            return;
        if (row.IsEnable)
            Decide(command, SystemSeDefine.ChoiceId);
        else if (isFresh)
            MenuSound.Play(SystemSeDefine.BeepId);
    }

    void Decide(Command command, int sound)
    {
        SelectedCommand = command;
        MenuSound.Play(sound);
        commandSelectCallback?.Invoke();
    }

    public void UpdateController() => stateMachine.Update();

    /// <summary>True when the frame is over.</summary>
    bool UpdateRows()
    {
        FillRows();
        UpdateFocus();
        guard.Update();
        moves.Update();
        if (!guard.Wants(Key.Action))
            return false;
        Choose(MenuKeys.Down(Key.Action));
        return true;
    }

    void UpdateList()
    {
        if (!UpdateRows() && !(MenuKeys.Down(Key.Left) && Turn(-1)) && !(MenuKeys.Down(Key.Right) && Turn(1)))
            UpdateShortcuts(isFirstBound: true);
    }

    void UpdateManipulate()
    {
        if (!ConditionUtility.IsHavingCondition(targetData!.Parameter, ConditionType.Manipulate))
            stateMachine.Change(State.Normal);
        else if (!UpdateRows())
            UpdateShortcuts(isFirstBound: false);
    }

    /// <summary>Passes the turn on: to the next who is ready, or back.</summary>
    void UpdateShortcuts(bool isFirstBound)
    {
        if (SystemConfig.Instance.BattleType == BattleType.ATB)
        {
            if (MenuKeys.Down(Key.PageDown))
                Skip(AbilityType.ReverseSkip, SystemSeDefine.ChoiceId);
            else if (MenuKeys.Down(Key.PageUp) || MenuKeys.Down(Key.Menu))
                Skip(AbilityType.Skip, SystemSeDefine.ChoiceId);
        }
        else if (MenuKeys.Down(Key.Cancel) && (!isFirstBound || memberData.FirstOrDefault()?.Id != targetData?.Id))
            Skip(AbilityType.Skip, SystemSeDefine.CancelId);
    }

    void Skip(AbilityType type, int sound)
    {
        if (
            MasterManager.GetList<Ability>().FirstOrDefault(a => a.TypeId == (int)type) is { } ability
            && MasterManager.GetList<Command>().FirstOrDefault(c => c.AbilityId == ability.Id) is { } command
        )
            Decide(command, sound);
    }
}

/// <summary>A command in the list.</summary>
public sealed partial class BattleCommandSelectContentController : Component
{
    partial Label commandNameText { get; set; }
    partial Picture focusImage { get; set; }
    public partial GUIClickController clickController { get; set; }
    public partial Node cursorParent { get; set; }

    public Command? TargetCommand { get; private set; }
    public bool IsEnable { get; private set; }

    public void UpdateView(Command command, bool isEnable)
    {
        if (command != TargetCommand)
            commandNameText.Text = IconTextUtility.GetRepraceIconText(MenuText.Named(command.MesIdName2));
        (TargetCommand, IsEnable) = (command, isEnable);
    }

    public void SetFocus(bool isFocus)
    {
        commandNameText.Color =
            !IsEnable ? TextColors.Gray
            : isFocus ? TextColors.Yellow
            : TextColors.White;
        focusImage.Node.Active = isFocus;
    }
}
