using System.Globalization;
using Engine;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems;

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

    IRemedy remedy = null!;
    Choice<OwnedCharacterData, TargetRow> members = null!;
    float ending;

    partial IconTextView usedName { get; set; }
    partial Label leftText { get; set; }
    partial Node memberList { get; set; }
    partial ItemTale descriptionController { get; set; }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>To be said before it is opened.</summary>
    public void For(IRemedy remedy) => this.remedy = remedy;

    protected override IChoice?[] Lists()
    {
        members = new(memberList)
        {
            Remembers = false,
            IsSilent = true,
            IsOneTap = true,
            IsMarked = _ => remedy.IsForAll,
            Focused = _ => descriptionController.Show(remedy.Description),
            Chosen = Use,
        };
        return [members];
    }

    protected override void Refresh()
    {
        usedName.SetIconText(remedy.Name);
        leftText.Text = remedy.Left.ToString(CultureInfo.InvariantCulture);
        members.Show([.. Data.GetMemberIndexList().Select(static i => Data.GetMemberData(i)!)]);
    }

    void Use(OwnedCharacterData member)
    {
        if (remedy.Left == 0)
            return;
        var targets = remedy.IsForAll ? members.Entries : [member];
        if (!targets.Any(m => remedy.Helps(m.Id)))
        {
            MenuSound.Play(SystemSeDefine.BeepId);
            descriptionController.Show(MenuText.Of("MENU_ITEM_NO_USE"));
            return;
        }
        remedy.Use([.. targets.Select(static m => m.Id)]);
        MenuSound.Play(remedy.Sound);
        Refresh();
        foreach (var row in memberList.Gather<TargetRow>())
            if (row.Entry is { } now && targets.FirstOrDefault(m => m.Id == now.Id) is { } before)
                row.Play(isRevival: IsOut(before) && !IsOut(now));
        ending = remedy.Left == 0 ? effectTime : 0;
    }

    static bool IsOut(OwnedCharacterData member) => ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.UnableFight);

    /// <summary>The last one is seen to work before the list comes back.</summary>
    protected override void UpdateKeys()
    {
        if (ending > 0 && (ending -= Clock.Delta) <= 0)
            Leave();
    }
}
