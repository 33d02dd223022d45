using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Shows one thing until this part of the story was told in any of the player's games, and another one from then on.</summary>
public sealed partial class StoryMark : Component
{
    public int Flag { get; set; }
    partial Node before { get; set; }
    partial Node after { get; set; }

    protected override void OnShown()
    {
        bool isTold = PictureBookSaveManager.Instance.ScenarioFlags.ElementAtOrDefault(Flag);
        (before.Active, after.Active) = (!isTold, isTold);
    }
}
