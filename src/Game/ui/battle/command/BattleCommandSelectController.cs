using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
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

    readonly StateMachine<State> stateMachine = new();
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
    IReadOnlyList<OwnedItemData> items = [];
    Action? commandSelectCallback;
    Choice<Command, BattleCommandSelectContentController> list = null!,
        usualList = null!,
        listOfMany = null!;

    /// <summary>Beside the list while there is another one on that side.</summary>
    partial GUIClickController leftArrow { get; set; }
    partial GUIClickController rightArrow { get; set; }
    partial CustomScrollView commandList { get; set; }

    /// <summary>For fingers: lower tiles, for whoever has more commands than the usual ones have room for.</summary>
    partial CustomScrollView? crowdedList { get; set; }
    const int usualRoom = 4;

    /// <summary>Whose commands they are.</summary>
    partial Label ownerText { get; set; }

    /// <summary>Beside the name: why the command under the cursor can't be chosen. Tiles for fingers tell it themselves.</summary>
    partial Node? why { get; set; }
    partial Label? whyText { get; set; }
    string? told;

    public bool IsExplaining => told is not null;

    /// <summary>Commands side by side: more than one where they are tiles for fingers.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>Where the member stands.</summary>
    public bool IsInFront => BattleUtility.GetCorpsId(BattleUtility.GetUnitData(targetData?.Parameter)) == CorpsId.Front;

    /// <summary>What was chosen last.</summary>
    public Command? SelectedCommand { get; private set; }

    /// <summary>What lies under the cursor.</summary>
    public Command? Current => list.Current;

    /// <summary>The monster that the member leads.</summary>
    public partial BattleUnitData? manipulateTargetUnitData { get; private set; }
    public bool isManipulate => manipulateTargetUnitData is not null;

    public void Initalize()
    {
        stateMachine.Add(State.None);
        foreach (var state in (ReadOnlySpan<State>)[State.Change, State.Normal, State.Defence])
            stateMachine.Add(state, ShowList, UpdateList, HideRows);
        stateMachine.Add(State.Manipulate, ShowList, UpdateManipulate, HideRows);
        list = usualList = ListIn(commandList);
        listOfMany = crowdedList is null ? usualList : ListIn(crowdedList);
        leftArrow.OnActionClick = () => Leaf(-1);
        rightArrow.OnActionClick = () => Leaf(1);
    }

    Choice<Command, BattleCommandSelectContentController> ListIn(CustomScrollView view) =>
        new(
            view,
            new()
            {
                Columns = Columns,
                Acceleration = 0,
                LeastWait = 0,
            }
        )
        {
            Chosen = Choose,
            IsPossible = command => ObstacleTo(command) is null,
            IsSilent = true,
            HearsHeldKey = true,
        };

    /// <summary>Whatever hid it has also sent it below the edge, where it waits until somebody is asked.</summary>
    protected override void OnShown()
    {
        if (list is { Turn: not ListTurn.NotYet })
            Node.Get<Animator>()?.Play("Stay");
    }

    string? ObstacleTo(Command command) =>
        ActUtility.CanPay(targetData!, command)
            ? CommandUtility.Obstacle(targetData!, command, memberData, items)
            : "BATTLE_GIL_THROW_DO_NOT_HAVE";

    void TellObstacles()
    {
        for (int i = 0; i < Shown.Count; i++)
            if (list.RowOf(i) is { } row)
                row.Explain(row.IsEnable ? null : ObstacleTo(Shown[i]));
        Explain(list.Turn == ListTurn.Keys && Current is { } command ? ObstacleTo(command) : null);
    }

    void Explain(string? obstacle)
    {
        if (obstacle == told)
            return;
        told = obstacle;
        why?.Active = obstacle is not null;
        whyText?.Text = BattleCommandSelectContentController.TextOf(obstacle);
    }

    /// <summary>Opens the list that holds the member's last command, if the player wants that. The cursor begins on the same row also when that can't be done now: hands count rows.</summary>
    /// <param name="last">Under the cursor when something came between.</param>
    public void SetCommandData(
        OwnedCharacterData? data,
        IReadOnlyCollection<OwnedCharacterData> targets,
        IReadOnlyList<OwnedItemData> items,
        Command? last = null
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
        if ((last?.Id ?? (UserDataManager.Instance.Config.IsCursorMemory ? data.BattleCommandHistory.CommandId : null)) is { } wanted)
            foreach (var state in isManipulate ? (ReadOnlySpan<State>)[State.Manipulate] : [State.Normal, State.Change, State.Defence])
                if (lists[state].FindIndex(c => c.Id == wanted) is >= 0 and var known)
                {
                    (first, index) = (state, known);
                    break;
                }
        stateMachine.Change(first);
        list.Select(index);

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

    public void SetEnableCommandContent(bool isEnable)
    {
        if (isEnable)
        {
            CommandEnableUpdate();
            return;
        }
        HideRows();
        ownerText.Text = "";
    }

    /// <summary>The chosen command waits for its targets, or no longer.</summary>
    public void SetHeld(bool isHeld)
    {
        if (list.Turn != ListTurn.NotYet)
            list.Turn = isHeld ? ListTurn.Held : ListTurn.Keys;
        ShowArrows();
    }

    void ShowArrows()
    {
        bool isOpen = list.Turn == ListTurn.Keys;
        leftArrow.Node.Active = isOpen && HasNeighbour(-1);
        rightArrow.Node.Active = isOpen && HasNeighbour(1);
    }

    List<Command> Shown => lists[stateMachine.Current];

    /// <summary>Changes of place lie on the left, defence on the right.</summary>
    State Neighbour(int side) =>
        stateMachine.Current is State.Change or State.Normal or State.Defence
        && stateMachine.Current + side is >= State.Change and <= State.Defence and var next
            ? next
            : State.None;

    bool HasNeighbour(int side) => lists[Neighbour(side)].Count > 0;

    bool Leaf(int side)
    {
        if (!HasNeighbour(side))
            return false;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        stateMachine.Change(Neighbour(side));
        return true;
    }

    /// <summary>Between tiles these keys only move the cursor.</summary>
    bool LeafsByKey() => Columns == 1 && (MenuKeys.Take(Key.Left) && Leaf(-1) || MenuKeys.Take(Key.Right) && Leaf(1));

    /// <summary>From the lists beside the usual one.</summary>
    bool GoesBack()
    {
        if (stateMachine.Current == State.Normal || lists[State.Normal].Count == 0 || !MenuKeys.Take(Key.Cancel))
            return false;
        MenuSound.Play(SystemSeDefine.CancelId);
        stateMachine.Change(State.Normal);
        return true;
    }

    void HideRows()
    {
        list.Turn = ListTurn.NotYet;
        Explain(null);
    }

    void ShowList()
    {
        if (targetData is null)
            return;
        int index = list.Index < Shown.Count ? list.Index : 0;
        list = Shown.Count > usualRoom ? listOfMany : usualList;
        list.Show(Shown, index);
        list.Turn = ListTurn.Keys;
        ownerText.Text = targetData.Name;
        ShowArrows();
    }

    void Choose(Command command)
    {
        if (stateMachine.Current != State.Normal || !BattleUIManager.IsPause())
            Decide(command, SystemSeDefine.ChoiceId);
    }

    void Decide(Command command, int sound)
    {
        SelectedCommand = command;
        MenuSound.Play(sound);
        commandSelectCallback?.Invoke();
    }

    /// <summary>Chooses it once more, without a sound.</summary>
    public void Resume(Command command)
    {
        SelectedCommand = command;
        commandSelectCallback?.Invoke();
    }

    public void UpdateController() => stateMachine.Update();

    void UpdateList()
    {
        SelectedCommand = null;
        list.Update();
        TellObstacles();
        if (SelectedCommand is null && !LeafsByKey() && !GoesBack())
            UpdateShortcuts(isFirstBound: true);
    }

    void UpdateManipulate()
    {
        if (!ConditionUtility.IsHavingCondition(targetData!.Parameter, ConditionType.Manipulate))
        {
            stateMachine.Change(State.Normal);
            return;
        }
        SelectedCommand = null;
        list.Update();
        TellObstacles();
        if (SelectedCommand is null)
            UpdateShortcuts(isFirstBound: false);
    }

    /// <summary>Passes the turn on: to the next who is ready, or back.</summary>
    void UpdateShortcuts(bool isFirstBound)
    {
        if (SystemConfig.Instance.BattleType == BattleType.ATB)
        {
            if (MenuKeys.Take(Key.PageDown))
                Skip(AbilityType.ReverseSkip, SystemSeDefine.ChoiceId);
            else if (MenuKeys.Take(Key.PageUp) || MenuKeys.Take(Key.Menu))
                Skip(AbilityType.Skip, SystemSeDefine.ChoiceId);
        }
        else if ((!isFirstBound || memberData.FirstOrDefault()?.Id != targetData?.Id) && MenuKeys.Take(Key.Cancel))
            Skip(AbilityType.Skip, SystemSeDefine.CancelId);
    }

    void Skip(AbilityType type, int sound)
    {
        var (pointedAt, memory) = (Current, targetData!.BattleCommandHistory);
        if (
            MasterManager.GetList<Ability>().FirstOrDefault(a => a.TypeId == (int)type) is { } ability
            && MasterManager.GetList<Command>().FirstOrDefault(c => c.AbilityId == ability.Id) is { } command
        )
            Decide(command, sound);
        if (pointedAt is not null)
            memory.CommandId = pointedAt.Id; // who remembers the cursor finds it there again
    }
}

/// <summary>A command in the list, with its picture.</summary>
public sealed partial class BattleCommandSelectContentController : ChoiceRow<Command>
{
    partial IconTextView iconTextView { get; set; }
    partial Label? whyText { get; set; }
    string? told;

    public Command? TargetCommand => Entry;

    /// <summary>Why it is grey; null for nothing.</summary>
    public void Explain(string? obstacle)
    {
        if (obstacle == told)
            return;
        whyText?.Text = TextOf(told = obstacle);
        whyText?.Node.Active = obstacle is not null;
    }

    public static string TextOf(string? obstacle) => IconTextUtility.GetRepraceIconText(MenuText.Named(obstacle));

    /// <summary>With the tag of its picture in front.</summary>
    public static string NameOf(Command? command) => NameOf(command, command?.MesIdName2);

    static string NameOf(Command? command, string? text) =>
        command is null
            ? ""
            : IconTextUtility.Parse(MenuText.Named(command.MesIdName)) + IconTextUtility.GetRepraceIconText(MenuText.Named(text));

    /// <summary>Who changes rows reads which way he will go.</summary>
    protected override void Show(Command entry)
    {
        string? text = entry.MesIdName2;
        if (entry.AbilityId == Rows.Ability.swap_rows)
            text = Node.Above<BattleCommandSelectController>() is { IsInFront: true } ? "ABILITY_STEP_BACK" : "ABILITY_STEP_UP";
        iconTextView.SetIconText(NameOf(entry, text));
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}
