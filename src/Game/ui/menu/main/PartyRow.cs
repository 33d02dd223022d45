using Engine;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.UI;

/// <summary>A place in the party and who stands there, in the front row or behind; nobody for null.</summary>
/// <param name="IsLeader">Walks in front on the field.</param>
/// <param name="IsOrdering">The party is put in order.</param>
/// <param name="IsHeld">The first of two places that change their members.</param>
/// <param name="IsAnyHeld">This one or another.</param>
public sealed record PartyPlace(
    int Index,
    OwnedCharacterData? Member,
    bool IsBehind,
    bool IsLeader,
    bool IsOrdering,
    bool IsHeld,
    bool IsAnyHeld
)
{
    public static List<PartyPlace> All(bool isOrdering, int? held)
    {
        var data = UserDataManager.Instance;
        int leader = data.GetLeaderIndex(SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
        return
        [
            .. data.corpsList.Select(
                (place, i) =>
                    new PartyPlace(i, data.GetMemberData(i), place.Id == CorpsId.Back, i == leader, isOrdering, i == held, held is not null)
            ),
        ];
    }
}

public sealed partial class PartyRow : ChoiceRow<PartyPlace>
{
    static readonly Color dim = Color.FromBytes(91, 100, 132);

    partial Animator body { get; set; }
    partial MemberView memberView { get; set; }

    /// <summary>The way to the other row.</summary>
    partial Picture toFront { get; set; }
    partial Picture toBack { get; set; }
    partial Node leader { get; set; }

    /// <summary>Where he stands in fights, and what that is good for.</summary>
    partial Label rankText { get; set; }

    /// <summary>The same where the party is only looked at.</summary>
    partial Node? walksInFront { get; set; }

    /// <summary>For keys: the pen that stays at the first of two places.</summary>
    partial Node? holder { get; set; }

    /// <summary>For the mouse: the arrow.</summary>
    partial Node? aside { get; set; }

    /// <summary>For fingers, beside the member.</summary>
    partial Node? leadButton { get; set; }
    partial Node? stepButton { get; set; }

    protected override void Show(PartyPlace entry)
    {
        bool isMember = entry.Member is not null,
            isMarked = isMember && entry.IsOrdering;
        memberView.Node.Active = isMember;
        if (entry.Member is { } member)
            memberView.Show(member, entry.IsBehind);
        memberView.HasLine = entry.Index < SystemConfig.Instance.MemberMaxCount - 1;
        toFront.Node.Active = isMarked && entry.IsBehind;
        toBack.Node.Active = isMarked && !entry.IsBehind;
        rankText.Node.Active = isMarked;
        if (isMarked)
            memberView.LeaveOutProgress();
        rankText.Text = MenuText.Of(entry.IsBehind ? "MENU_SORT_BACK" : "MENU_SORT_FRONT");
        leader.Active = isMarked && entry.IsLeader;
        walksInFront?.Active = isMember && entry.IsLeader;
        holder?.Active = entry.IsHeld;
        aside?.Active = isMarked;
        leadButton?.Active = isMarked && !entry.IsAnyHeld;
        stepButton?.Active = isMarked && entry.IsAnyHeld;
    }

    protected override void SetTextColor(Color color)
    {
        memberView.NameColor = color;
        toFront.Color = toBack.Color = color == TextColors.Yellow ? color : dim;
    }

    /// <summary>Out of the window or into it.</summary>
    public void Move(string way) => body.Fire(way);

    public void StepAside()
    {
        if (Entry is { } place)
            Node.Above<PartyWindow>()?.StepAside(place);
    }

    public void TapBeside()
    {
        if (Entry is { } place)
            Node.Above<PartyWindow>()?.TapBeside(place);
    }
}
