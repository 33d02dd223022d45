using Engine;
using Vorn.Battle;

namespace Vorn.UI.KeyInput;

/// <summary>One line over the battle: what is being done, and who does it.</summary>
public sealed partial class BattleCommandMessageController : Component
{
    partial IconTextView messageText { get; set; }
    partial Label ownerText { get; set; }

    public void SetMessage(string text) =>
        Say(NameOf(BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.AttackUnitData), text);

    /// <summary>Warns of something: nobody is named, and the words are golden.</summary>
    public void Warn(string text)
    {
        messageText.SetTextColor(TextColors.Yellow);
        Say("", text);
    }

    void Say(string name, string text)
    {
        messageText.SetIconText(text);
        ownerText.Node.Active = name != "";
        ownerText.Text = name;
        Fit();
    }

    /// <summary>What is too long for its place is written smaller.</summary>
    void Fit()
    {
        Layout.Now(Node);
        float room = Box.Of(Node.Parent!).Measured.X;
        Node.Scale = new(Math.Min(1, room / Box.Of(Node).Measured.X));
    }

    static string NameOf(BattleUnitData? unit) =>
        unit is BattleEnemyData enemy ? MenuText.Named(enemy.GetMesIdName()) : unit?.GetOwnedCharacterData()?.Name ?? "";
}
