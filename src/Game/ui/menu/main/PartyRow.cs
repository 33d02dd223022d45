using Engine;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A place in the party and who stands there, in the front row or behind; nobody for null.</summary>
public sealed record PartyPlace(int Index, OwnedCharacterData? Member, bool IsBehind)
{
    public static List<PartyPlace> All() =>
        [
            .. UserDataManager.Instance.corpsList.Select(
                static (place, i) => new PartyPlace(i, UserDataManager.Instance.GetMemberData(i), place.Id == CorpsId.Back)
            ),
        ];
}

public sealed partial class PartyRow : ChoiceRow<PartyPlace>
{
    partial MemberView memberView { get; set; }

    protected override void Show(PartyPlace entry)
    {
        memberView.Node.Active = entry.Member is not null;
        if (entry.Member is { } member)
            memberView.Show(member, entry.IsBehind);
    }

    protected override void SetTextColor(Color color) => memberView.NameColor = color;
}

/// <summary>Up and down over the places that can be chosen.</summary>
sealed class PartyKeys : ListKeys
{
    readonly Func<int, bool> isOpen;

    public PartyKeys(Func<int, bool> isOpen)
    {
        this.isOpen = isOpen;
        Lines = Ends.Around;
    }

    public override int Next(int index, int count, int columns, ListMove move, bool isPress)
    {
        int next = index;
        do next = base.Next(next, count, columns, move, isPress);
        while (next != index && !isOpen(next));
        return next;
    }
}
