using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>How everybody does, beside a list of things that could help.</summary>
public sealed partial class PartyColumn : Component
{
    readonly LiveList<MemberView> members = new();

    public void Show()
    {
        var places = UserDataManager.Instance.GetMemberIndexList();
        for (int i = 0; i < members.Count; i++)
        {
            members[i]?.Node.Active = i < places.Count;
            if (i < places.Count)
                members[i]?.Show(UserDataManager.Instance.GetMemberData(places[i])!);
        }
    }
}
