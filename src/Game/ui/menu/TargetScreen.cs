/*
 * Lets the player spend a remedy on one party member or on all of them, with a row for each. For
 * hands over the remedy and resets the state, Refresh fills the rows from the party data, and a
 * chosen row leads to Use, which applies the remedy, refreshes and plays the effects. Once nothing
 * is left, Use sets a delay that UpdateKeys counts down before it leaves.
 */
using System.Globalization;
using Engine;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>Somebody it may be for.</summary>
public sealed partial class TargetRow : ChoiceRow<OwnedCharacterData>
{
    const string Recovery = "Recovery",
        Revival = "Revival";

    partial MemberView memberView { get; set; }
    partial Animator? effect { get; set; }

    protected override void Show(OwnedCharacterData entry) => memberView.Show(entry);

    protected override void SetTextColor(Color color) => memberView.NameColor = color;

    public void Play(bool isRevival) => effect?.Fire(isRevival ? Revival : Recovery);
}

/// <summary>Who is it for? What is used stays in the hand until there is none left or the player goes back.</summary>
public sealed partial class TargetScreen : MenuScreen
{
    const float effectTime = .7f;
    static readonly KeyHelpIconData all = CreateIconData("MENU_KEY_HELP_WHOLE_SWITCH", false, Key.Left, Key.Right),
        one = CreateIconData("MENU_KEY_HELP_ONLY_SWITCH", false, Key.Left, Key.Right);

    IRemedy remedy = null!;
    Choice<OwnedCharacterData, TargetRow> members = null!;
    /// <summary>
    /// Time left until the screen leaves by itself; at 0 nothing is pending.
    /// </summary>
    float ending;
    bool isForAll;

    partial IconTextView usedName { get; set; }
    partial Label leftText { get; set; }
    partial Node memberList { get; set; }
    partial ItemTale descriptionController { get; set; }

    /// <summary>For fingers.</summary>
    partial Node? allButton { get; set; }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>To be said before it is opened.</summary>
    public void For(IRemedy remedy) => (this.remedy, isForAll, ending) = (remedy, remedy.IsForAll, 0);

    protected override IChoice?[] Lists()
    {
        // The lambdas read remedy and isForAll when called, so a later For needs no new list.
        members = new(memberList)
        {
            Remembers = false,
            IsSilent = true,
            IsOneTap = true,
            IsMarked = _ => isForAll,
            Focused = _ => descriptionController.Show(remedy.Description),
            Chosen = Use,
        };
        return [members];
    }

    protected override void Refresh()
    {
        usedName.SetIconText(remedy.Name);
        leftText.Text = remedy.Number.ToString(CultureInfo.InvariantCulture);
        allButton?.Active = remedy.CanBeForAll;
        members.Show([.. Data.GetMemberIndexList().Select(static i => Data.GetMemberData(i)!)]);
        // Only after Show, since WorstOff reads the entries just listed. The lowest share wins: 30
        // of 120 HP (.25) goes before 50 of 100 (.5). If the remedy helps nobody, this is null and
        // First becomes 0.
        var worst = WorstOff;
        members.First = Math.Max(0, members.Find(m => m == worst));
    }

    /// <summary>The choice begins with him.</summary>
    OwnedCharacterData? WorstOff =>
        members
            .Entries.Where(m => remedy.Helps(m.Id))
            .MinBy(m =>
                remedy.IsForMp
                    ? (double)m.Parameter.CurrentMP / Math.Max(1, m.Parameter.ConfirmedMaxMp())
                    : (double)m.Parameter.CurrentHP / Math.Max(1, m.Parameter.ConfirmedMaxHp())
            );

    void Use(OwnedCharacterData member)
    {
        // Rows can still be chosen during the closing delay.
        if (remedy.Left == 0)
            return;
        var targets = isForAll ? members.Entries : [member];
        // Entries from before the use, kept to compare with the refreshed rows below.
        List<OwnedCharacterData> helped = [.. targets.Where(m => remedy.Helps(m.Id))];
        if (helped.Count == 0)
        {
            MenuSound.Play(SystemSeDefine.BeepId);
            descriptionController.Show(MenuText.Of("MENU_ITEM_NO_USE"));
            return;
        }
        // Targets whom it doesn't help are passed too: with four members and one to be helped,
        // four ids go in, but one row at most plays.
        remedy.Use([.. targets.Select(static m => m.Id)]);
        MenuSound.Play(remedy.Sound);
        Refresh();
        // Needs the Refresh above, so that the rows hold the new state. Who was out and no longer
        // is gets the revival; who is still out gets no effect.
        foreach (var row in memberList.Gather<TargetRow>())
            if (row.Entry is { } now && !IsOut(now) && helped.Find(m => m.Id == now.Id) is { } before)
                row.Play(isRevival: IsOut(before));
        ending = remedy.Left == 0 ? effectTime : 0;
    }

    static bool IsOut(OwnedCharacterData member) => ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.UnableFight);

    /// <summary>The button that fingers have for it.</summary>
    public void UseForEverybody()
    {
        isForAll = true;
        // While isForAll is set, Use takes all entries, whichever member it is given.
        Use(members.Entries[0]);
        isForAll = remedy.IsForAll;
    }

    /// <summary>One or everybody.</summary>
    void SwitchAll()
    {
        isForAll = !isForAll;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        ShowHelp();
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        // Names what a press would switch to, not the present state.
        if (remedy.CanBeForAll)
            help.Add(isForAll ? one : all);
    }

    /// <summary>The last one is seen to work before the list comes back.</summary>
    protected override void UpdateKeys()
    {
        if (remedy.CanBeForAll && (MenuKeys.Take(Key.Left) || MenuKeys.Take(Key.Right)))
            SwitchAll();
        // The first test lets Leave run once, in the frame that reaches or passes 0.
        if (ending > 0 && (ending -= Clock.Delta) <= 0)
            Leave();
    }
}
