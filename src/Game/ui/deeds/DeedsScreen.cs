using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What was done in this game, and beside it what the player has achieved in all of his games.</summary>
public sealed partial class DeedsScreen : MenuScreen
{
    Choice<AchievmentSaveData, AchievementRow> achievements = null!;

    partial DeedsView view { get; set; }

    /// <summary>Nothing is to be chosen, so whatever the player presses leads back.</summary>
    protected override IChoice?[] Lists() =>
        [
            achievements = new(view.achievementList)
            {
                Remembers = false,
                IsOneTap = true,
                IsSilent = true,
                Chosen = _ => Back(),
            },
        ];

    protected override KeyHelpIconManager.KeyHelpIconData? ChooseHelp => null;

    protected override void Refresh()
    {
        foreach (var row in view.playDataContentList.Gather<PlayDataContentController>())
            row.UpdateData();
        achievements.Show(AchievementManager.Instance.All, 0);
    }
}

/// <summary>The parts that both templates have in common.</summary>
public sealed partial class DeedsView : Component
{
    public partial Node playDataContentList { get; set; }
    public partial CustomScrollView achievementList { get; set; }
}

/// <summary>An achievement, and how far it is.</summary>
public sealed partial class AchievementRow : ChoiceRow<AchievmentSaveData>
{
    partial Label text { get; set; }
    partial Label valueText { get; set; }
    partial Node seal { get; set; }

    protected override void Show(AchievmentSaveData entry)
    {
        text.Text = MenuText.Named($"ACHIEVEMENT_{entry.AchievmentId}");
        seal.Active = entry.Achieved;
        valueText.Node.Active = !entry.Achieved && entry.ProgressMaxValue > 1;
        valueText.Text = $"{entry.ProgressCurrentValue}{MenuText.Of("MENU_TOP_SLASH")}{entry.ProgressMaxValue}";
    }

    protected override void SetTextColor(Color color) => text.Color = Entry is { Achieved: true } ? color : TextColors.Gray;
}
