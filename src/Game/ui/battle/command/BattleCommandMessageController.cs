using Engine;
using Vorn.Battle;

namespace Vorn.UI.KeyInput;

/// <summary>One line over the battle: what is being done, and who does it.</summary>
public sealed partial class BattleCommandMessageController : Component
{
    partial IconTextView messageText { get; set; }
    partial Node who { get; set; }
    partial Label ownerText { get; set; }

    public void SetMessage(string text)
    {
        messageText.SetIconText(text);
        string name = NameOf(BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.AttackUnitData);
        who.Active = name != "";
        ownerText.Text = name;
    }

    static string NameOf(BattleUnitData? unit) =>
        unit is BattleEnemyData enemy ? MenuText.Named(enemy.GetMesIdName()) : unit?.GetOwnedCharacterData()?.Name ?? "";
}
