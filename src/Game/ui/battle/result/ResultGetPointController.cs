using Engine;
using Vorn.Data;

namespace Vorn.UI.KeyInput;

/// <summary>What the battle brought to all together.</summary>
public sealed partial class ResultGetPointController : Component
{
    partial Label getGilFixText { get; set; }
    partial Label getGilValueText { get; set; }
    partial Label getExpFixText { get; set; }
    partial Label getExpValueText { get; set; }
    partial Label getABPFixText { get; set; }
    partial Label getABPValueText { get; set; }

    public void SetData(BattleResultData data)
    {
        getGilFixText.Text = MenuText.Of("MENU_BATTLE_EARN_GILL");
        getExpFixText.Text = MenuText.Of("MENU_BATTLE_EARN_EXP");
        getABPFixText.Text = MenuText.Of("MENU_BATTLE_EARN_ABP");
        getGilValueText.Text = $"{data.GetGil}";
        getExpValueText.Text = $"{data.GetExp}";
        getABPValueText.Text = data.ShowAbp ? $"{data.GetAbp}" : "-";
    }
}
