using Engine;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>A screen with several pages of one kind.</summary>
public interface ILeafed
{
    /// <summary>To the next page, or the one before.</summary>
    void Leaf(int way);
}

/// <summary>The way to the other pages: a bead for each, the lit one is shown. Fingers have arrows.</summary>
public sealed partial class PageTurner : Component
{
    static readonly Color dim = Color.FromBytes(91, 100, 132);

    readonly LiveList<Picture> beads = new();

    partial KeyIconController? leftKeyhelpIcon { get; set; }
    partial KeyIconController? rightKeyhelpIcon { get; set; }

    public void Show(int count, int page)
    {
        leftKeyhelpIcon?.SetIconData("", Key.SwitchLeft);
        rightKeyhelpIcon?.SetIconData("", Key.SwitchRight);
        for (int i = 0; i < beads.Count; i++)
        {
            beads[i]?.Node.Active = i < count;
            beads[i]?.Color = i == page ? Color.White : dim;
        }
    }

    public void Leaf(int way) => Node.Above<ILeafed>()?.Leaf(way);
}
