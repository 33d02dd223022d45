using Engine;
using Vorn.Management;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>The way to the other members of the party: a bead for each, the lit one is shown. Fingers have arrows.</summary>
public sealed partial class MemberTurner : Component
{
    static readonly Color dim = Color.FromBytes(91, 100, 132);

    readonly LiveList<Picture> beads = new();

    partial KeyIconController? leftKeyhelpIcon { get; set; }
    partial KeyIconController? rightKeyhelpIcon { get; set; }

    public void Show(int targetIndex)
    {
        leftKeyhelpIcon?.SetIconData("", Key.SwitchLeft);
        rightKeyhelpIcon?.SetIconData("", Key.SwitchRight);
        var places = UserDataManager.Instance.GetMemberIndexList();
        for (int i = 0; i < beads.Count; i++)
        {
            beads[i]?.Node.Active = i < places.Count;
            beads[i]?.Color = i < places.Count && places[i] == targetIndex ? Color.White : dim;
        }
    }

    public void Leaf(int way) => Node.Above<MemberScreen>()?.Leaf(way);
}
