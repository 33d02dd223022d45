using Engine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Map;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>
/// The party in the main menu. A command finds the member there whom it is for. While the party is put in order, two places are chosen one after the other and
/// change their members; with keys the same one twice sends its member to the other row.
/// </summary>
public sealed partial class PartyWindow : Component
{
    const float slideSeconds = .2f;

    Action<int> memberChosen = null!;
    int? held;

    partial Node memberList { get; set; }
    partial Animator animator { get; set; }

    public Choice<PartyPlace, PartyRow> Places { get; private set; } = null!;
    public bool IsOrdering { get; private set; }

    /// <summary>Two members are on their way; nothing else can be done meanwhile.</summary>
    public bool IsMoving { get; private set; }

    static UserDataManager Data => UserDataManager.Instance;
    static SaveMapManager Field => SaveMapManager.Instance;

    /// <summary>Once, for the screen that has the list.</summary>
    public IChoice Create(Action<int> memberChosen)
    {
        this.memberChosen = memberChosen;
        return Places = new(memberList, new OpenKeys(IsOpen) { Lines = Ends.Around })
        {
            Chosen = Choose,
            IsOneTap = true,
            IsGap = place => !IsOrdering && place.Member is null,
        };
    }

    protected override void OnHidden() => IsMoving = false;

    /// <summary>The window is laid on the chart like a sheet.</summary>
    public void Appear() => animator.Fire("Open");

    /// <summary>To where it belongs, if it was put away while it still came in.</summary>
    public void Settle()
    {
        animator.Play("Opened", 1);
        animator.Refresh();
    }

    public void Refresh(bool isOrdering)
    {
        if (!isOrdering)
            held = null;
        IsOrdering = isOrdering;
        Places.Show(PartyPlace.All(isOrdering, held));
        if (!IsOpen(Places.Index))
            Places.Select(Data.GetMemberIndexList().FirstOrDefault());
    }

    /// <summary>Members can go to a place where nobody stands; nobody can't be chosen.</summary>
    bool IsOpen(int index) => IsOrdering || Places.Entries[index].Member is not null;

    void Choose(PartyPlace place)
    {
        if (!IsOrdering)
        {
            if (place.Member is not null)
                memberChosen(place.Index);
            return;
        }
        int? first = held;
        held = first is null ? place.Index : null;
        if (first is { } from && from != place.Index)
            Run(Swap(from, place.Index));
        else if (first is not null && Places.Turn == ListTurn.Keys) // fingers have a button for it
            Step(place);
        else
            Refresh(true);
    }

    /// <summary>The first of two places is let go.</summary>
    public bool LetGo()
    {
        if (held is not { } index)
            return false;
        held = null;
        Refresh(true);
        Places.Select(index);
        return true;
    }

    /// <summary>The keys that only the order has.</summary>
    public void UpdateKeys()
    {
        if (!IsOrdering || Places.Current is not { } place)
            return;
        if (held is { } first)
            place = Places.Entries[first]; // the mouse has passed others on its way to the keys below
        if (MenuKeys.Take(Key.Left))
            Step(place, CorpsId.Front);
        else if (MenuKeys.Take(Key.Right))
            Step(place, CorpsId.Back);
        else if (held is not null)
            return;
        else if (MenuKeys.Take(Key.SwitchLeft))
            Lead(Field.ShiftDownCharacterCorpId);
        else if (MenuKeys.Take(Key.SwitchRight))
            Lead(Field.ShiftUpCharacterCorpId);
    }

    void Step(PartyPlace place, CorpsId row)
    {
        if (place.Member is null || place.IsBehind == (row == CorpsId.Back))
            return;
        held = null;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Step(place);
    }

    /// <summary>To the other row.</summary>
    void Step(PartyPlace place)
    {
        if (place.Member is not null)
            CorpsClient.Instance.Switch(place.Index);
        Refresh(true);
    }

    /// <summary>Another member walks in front on the field.</summary>
    void Lead(Action change)
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        change();
        Refresh(true);
    }

    /// <summary>What a finger does beside a member: first who walks in front, and once a place is held, to the other row.</summary>
    public void TapBeside(PartyPlace place)
    {
        if (IsMoving)
            return;
        if (held is null)
            Lead(() => Field.SaveData.PlayableCharacterCorpsId = place.Index);
        else
            StepAside(place);
    }

    public void StepAside(PartyPlace place)
    {
        if (IsMoving)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        held = null;
        Step(place);
    }

    /// <summary>The party has its new order at once; what is seen follows.</summary>
    IEnumerator<Wait> Swap(int from, int to)
    {
        CorpsClient.Instance.SortByIndex(to, from, isChangeId: true);
        if (Places.Entries[from].IsLeader)
            Field.SaveData.PlayableCharacterCorpsId = to;
        else if (Places.Entries[to].IsLeader)
            Field.SaveData.PlayableCharacterCorpsId = from;
        IsMoving = true;
        Move("OutLeft", "OutRight");
        yield return Wait.Seconds(slideSeconds);
        Refresh(true);
        Move("InLeft", "InRight");
        yield return Wait.Seconds(slideSeconds);
        IsMoving = false;

        void Move(string first, string second)
        {
            Places.RowOf(to)?.Move(first);
            Places.RowOf(from)?.Move(second);
        }
    }
}
