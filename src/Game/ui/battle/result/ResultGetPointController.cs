/*
 * Fills the block of totals that stands on both the points page and the status page.
 * ResultMenuController calls SetData once, when the points page begins, and the texts simply stay
 * for the status page.
 */
using Engine;
using Vorn.Data;

namespace Vorn.UI.KeyInput;

/// <summary>What the battle brought to all together.</summary>
public sealed partial class ResultGetPointController : Component
{
    partial Node gains { get; set; }

    /// <summary>In place of zeros.</summary>
    partial Label nothingText { get; set; }
    partial Label getGilFixText { get; set; }
    partial Label getGilValueText { get; set; }
    partial Label getExpFixText { get; set; }
    partial Label getExpValueText { get; set; }
    partial Node abp { get; set; }
    partial Label getABPFixText { get; set; }
    partial Label getABPValueText { get; set; }

    public void SetData(BattleResultData data)
    {
        (gains.Active, nothingText.Node.Active) = (!data.IsEmpty, data.IsEmpty);
        // Written every time, though it is seen only for an empty result, when gains is hidden;
        // the two never show together.
        nothingText.Text = MenuText.Of("MENU_BATTLE_EARN_NOTHING");
        getGilFixText.Text = MenuText.Of("MENU_BATTLE_EARN_GILL");
        getExpFixText.Text = MenuText.Of("MENU_BATTLE_EARN_EXP");
        getABPFixText.Text = MenuText.Of("MENU_BATTLE_EARN_ABP");
        getGilValueText.Text = $"{data.GetGil}";
        getExpValueText.Text = $"{data.GetExp}";
        getABPValueText.Text = $"{data.GetAbp}";
        abp.Active = data.ShowAbp; // nobody asks before there are trades
    }
}
