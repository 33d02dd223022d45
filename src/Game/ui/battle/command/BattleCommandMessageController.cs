using Engine;
using Vorn.Battle;

namespace Vorn.UI.KeyInput;

/// <summary>What is told over the battle: what is being done, and who does it.</summary>
public sealed partial class BattleCommandMessageController : Component
{
    partial IconTextView messageText { get; set; }
    partial Label ownerText { get; set; }

    /// <param name="about">Whom it tells of, if not of whoever acts.</param>
    public void SetMessage(string text, BattleUnitData? about = null) =>
        Say(NameOf(about ?? BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.AttackUnitData), text);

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

    /// <summary>What is too long for its place takes more lines.</summary>
    void Fit()
    {
        const float oneLine = 64,
            nextLine = 50,
            margins = 48,
            gap = 20,
            stillLegible = 1.2f; // names of acts would rather shrink than break
        float room = Box.Of(Node.Parent!).Measured.X;
        float owner = ownerText.Node.Active ? ownerText.FullWidth + gap : 0;
        int lines = messageText.Wrap(room * (owner > 0 ? stillLegible : 1) - margins - owner);
        Box.Of(Node).Size = Box.Of(Node).Size with { Y = oneLine + Math.Max(0, lines - 1) * nextLine };
        Layout.Now(Node);
        Node.Scale = new(Math.Min(1, room / Box.Of(Node).Measured.X));
    }

    static string NameOf(BattleUnitData? unit) =>
        unit is BattleEnemyData enemy ? MenuText.Named(enemy.GetMesIdName()) : unit?.GetOwnedCharacterData()?.Name ?? "";
}
