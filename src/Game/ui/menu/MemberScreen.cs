using Serial;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>A screen about one member, headed by the member's row. The keys at the shoulders, or buttons, leaf through the party.</summary>
public abstract partial class MemberScreen : MenuScreen, ILeafed
{
    OwnedCharacterData? stranger;

    partial MemberView memberView { get; set; }

    partial PageTurner? turner { get; set; }

    protected static UserDataManager Data => UserDataManager.Instance;

    /// <summary>The command of the main menu that the screen belongs to; members who may not open it are passed over.</summary>
    protected abstract MenuCommandId CommandId { get; }

    /// <summary>False where the choice of another member would lead astray.</summary>
    public virtual bool CanLeaf { get; private set; } = true;

    /// <summary>Somebody was handed over, not a place in the party.</summary>
    protected bool IsStranger => stranger is not null;

    /// <summary>The place in the party.</summary>
    public int TargetIndex { get; private set; }

    /// <summary>A copy as of the last <see cref="Refresh"/>.</summary>
    protected OwnedCharacterData Member { get; private set; } = null!;

    /// <param name="canLeaf">Whether the player may go on to other members.</param>
    public void Open(int targetIndex, bool canLeaf = true)
    {
        (TargetIndex, stranger, CanLeaf) = (targetIndex, null, canLeaf);
        Open();
    }

    /// <summary>For somebody who need not be in the party.</summary>
    public void Open(OwnedCharacterData somebody)
    {
        stranger = somebody;
        Open();
    }

    protected override void Refresh()
    {
        if (Data.GetMemberData(TargetIndex) is null)
            TargetIndex = Data.GetCorpsNextIndex(TargetIndex);
        Member = stranger ?? Data.GetMemberData(TargetIndex)!;
        memberView.Show(Member);
        var places = Data.GetMemberIndexList();
        turner?.Node.Active = CanLeaf && stranger is null && places.Count > 1;
        turner?.Show(places.Count, places.IndexOf(TargetIndex));
    }

    /// <summary>To the next member, or the one before.</summary>
    public void Leaf(int way)
    {
        if (!IsOnTop || !CanLeaf || stranger is not null || Data.GetMemberIndexList().Count < 2)
            return;
        int index = TargetIndex;
        do index = way > 0 ? Data.GetCorpsNextIndex(index) : Data.GetCorpsPrevIndex(index);
        while (index != TargetIndex && !CanOpen(index));
        TargetIndex = index;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Refresh();
        memberView.ComeIn(isFromLeft: way > 0);
        OnLeafed();
    }

    bool CanOpen(int index) =>
        Data.GetMemberData(index) is { } member
        && ProviderManager.Instance.CharacterInfomationProvider.CanOpenRestrictionMenuWindow(CommandId, member.characterStatusId);

    /// <summary>Another member is shown.</summary>
    protected virtual void OnLeafed() { }

    protected override void UpdateKeys()
    {
        if (MenuKeys.Take(Key.SwitchLeft))
            Leaf(-1);
        else if (MenuKeys.Take(Key.SwitchRight))
            Leaf(1);
    }
}
