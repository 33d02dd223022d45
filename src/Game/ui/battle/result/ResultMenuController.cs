/*
 * Leads the player through the result of a battle as a small state machine: points, then each
 * member who has grown, then items, then EndWait. Show stores the data and enters the first page;
 * Go is the one place that changes the state, and it also switches the page nodes, the input guard
 * and the help line. UpdateController must run every frame to drive the count and read the keys.
 * Keys and clicks both end in Advance, which finishes what the current page still has to show
 * before it moves on.
 */
using System.Input;
using Engine;
using Vorn.Data;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The pages after a won battle: what was gained and learned, who has grown, what was found. Any key or a click leads on.</summary>
public sealed partial class ResultMenuController : Component, IClickListener
{
    /// <summary>
    /// None and EndWait show no page and take no input. EndWait is what IsFinish reports, and it
    /// lasts until Close or another Show.
    /// </summary>
    public enum State
    {
        None,
        ShowPoints,
        ShowStatusUp,
        ShowGetItems,
        EndWait,
    }

    const float Margin = 32;

    readonly StateMachine<State> stateMachine = new();
    readonly List<BattleResultData.BattleResultCharacterData> statusupList = [];
    BattleResultData targetData = new();
    InputGuard guard;

    partial Node windows { get; set; }
    partial ResultGetPointController getPointController { get; set; }
    partial ResultCharacterListController characterListConteroller { get; set; }
    partial ResultStatusUpController statusUpController { get; set; }
    partial ResultSkillController skillController { get; set; }
    partial ResultItemController itemController { get; set; }
    partial KeyIconController? keyIconController { get; set; }

    public bool IsFinish => stateMachine.Current == State.EndWait;

    /// <summary>
    /// Has to run before Show, as the states must be known before Go changes to one of them.
    /// </summary>
    public void Initialize()
    {
        stateMachine.Add(State.None);
        stateMachine.Add(State.EndWait);
        stateMachine.Add(State.ShowPoints, BeginPoints);
        stateMachine.Add(State.ShowStatusUp, BeginStatusUp);
        stateMachine.Add(State.ShowGetItems, BeginItems);
        Go(State.None);
    }

    /// <param name="isReverse">The party stands on the left, so the windows leave that side free.</param>
    public void Show(BattleResultData data, bool isReverse)
    {
        // Stored before Go, which reads it to decide whether the party's list is visible.
        targetData = data;
        var box = Box.Of(windows);
        // Anchor, pivot and the sign of the margin change together: on the right the pivot is 1
        // and the offset -32, which keeps the windows inside that edge.
        box.Tie(isReverse ? Anchor.Right : Anchor.Left);
        (box.Pivot, box.Offset) = (new(isReverse ? 1 : 0, .5f), new(isReverse ? -Margin : Margin, 0));
        Go(State.ShowPoints);
    }

    public void Close() => Go(State.None);

    void Go(State state)
    {
        getPointController.Node.Active = state is State.ShowPoints or State.ShowStatusUp;
        // A result may count as empty and still bring practice, so ABP is asked for separately.
        characterListConteroller.Node.Active =
            state == State.ShowPoints && (!targetData.IsEmpty || targetData is { ShowAbp: true, GetAbp: > 0 });
        statusUpController.Node.Active = state == State.ShowStatusUp;
        // Comes before the change of state, because BeginPoints and BeginStatusUp call this
        // controller's Show, which turns it on again when there are lines to read.
        skillController.Node.Active = false;
        itemController.Node.Active = state == State.ShowGetItems;
        guard.Begin();
        stateMachine.Change(state);
        ShowHelp();
    }

    void BeginPoints()
    {
        getPointController.SetData(targetData);
        characterListConteroller.SetData(targetData);
        skillController.Show(targetData);
    }

    /// <summary>
    /// Entered only by way of AfterPoints, which asks the same IsStatusUp, so the list holds at
    /// least one member when ShowStatusUp takes the first.
    /// </summary>
    void BeginStatusUp()
    {
        statusupList.Clear();
        foreach (var member in targetData.CharacterList)
            if (member.IsStatusUp)
                statusupList.Add(member);
        ShowStatusUp();
    }

    /// <summary>Who has grown, and what he has learned by that.</summary>
    void ShowStatusUp()
    {
        statusUpController.SetData(statusupList[0]);
        skillController.Show(targetData, [statusupList[0]]);
    }

    void BeginItems() => itemController.SetList(targetData.ItemList);

    bool IsToStatusUp => targetData.CharacterList.Exists(c => c.IsStatusUp);
    /// <summary>
    /// Pages with nothing on them are passed over: without growth and without items the points lead
    /// directly to EndWait.
    /// </summary>
    State AfterPoints => IsToStatusUp ? State.ShowStatusUp : AfterStatusUp;
    State AfterStatusUp => targetData.ItemList.Count > 0 ? State.ShowGetItems : State.EndWait;

    void ShowHelp()
    {
        // The last case also covers None and EndWait, where the icon is hidden and the answer has
        // no effect.
        bool isNext = stateMachine.Current switch
        {
            State.ShowPoints => skillController.HasMore || AfterPoints != State.EndWait,
            State.ShowStatusUp => statusupList.Count > 1 || AfterStatusUp != State.EndWait,
            _ => itemController.HasMore,
        };
        keyIconController?.Node.Active = stateMachine.Current is not (State.None or State.EndWait);
        keyIconController?.SetIconData(isNext ? "MENU_BATTLE_NEXT_PAGE" : "MENU_BATTLE_TERMINATE", Key.Action);
    }

    public void UpdateController()
    {
        if (stateMachine.Current is State.None or State.EndWait)
            return;
        // While the guard holds, the frame ends here, so the counting of gains waits as well.
        if (!guard.Update())
            return;
        if (stateMachine.Current == State.ShowPoints)
            characterListConteroller.UpdatePerformance();
        if (!SystemConfig.Instance.IsTouchGamepadEnabled && MenuKeys.Take(Key.Cancel))
        {
            QuitQuestion.Instance?.Open(null); // the one key that a device for fingers has leads nowhere else
            return;
        }
        // On the items page AnyKey is enough; the guard that Advance starts anew sets the pace
        // from page to page.
        bool isSkipped = stateMachine.Current == State.ShowGetItems && InputListener.Instance?.AnyKey() == true;
        // UpdateKeys stands first so that scrolling is handled whether or not another key is
        // pressed. When it returns true, the held key is not also taken as a wish to go on.
        if (!skillController.UpdateKeys() && (isSkipped || InputListener.Instance?.AnyKeyDown() == true))
            Advance();
    }

    void IClickListener.OnPointerClick(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left)
            Advance();
    }

    void Advance()
    {
        // A click arrives here without passing through UpdateController, so state and guard are
        // checked again.
        if (stateMachine.Current is State.None or State.EndWait || !guard.IsOver)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        // The order of the cases is the order of the steps. With gains still counting, two members
        // grown, one page of items and no further skill lines, five presses do: end the count,
        // first member, second member, items, EndWait.
        switch (stateMachine.Current)
        {
            case State.ShowPoints when !characterListConteroller.IsEndPerformance:
                characterListConteroller.ForcedEndPerformance();
                break;
            case State.ShowPoints when skillController.HasMore:
                skillController.ShowMore();
                break;
            case State.ShowPoints:
                Go(AfterPoints);
                return;
            case State.ShowStatusUp when statusupList.Count > 1:
                statusupList.RemoveAt(0);
                ShowStatusUp();
                break;
            case State.ShowStatusUp:
                Go(AfterStatusUp);
                return;
            case State.ShowGetItems when itemController.HasMore:
                itemController.ShowNext();
                break;
            default:
                Go(State.EndWait);
                return;
        }
        // Go does both of these itself, so the cases that call it return before this point.
        guard.Begin();
        ShowHelp();
    }
}
