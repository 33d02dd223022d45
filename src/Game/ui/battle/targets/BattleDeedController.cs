using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Defaine.Master;
using State = Vorn.UI.KeyInput.BattleTargetSelectController.State;

namespace Vorn.UI.KeyInput;

/// <summary>Keeps in sight what is being done while its target is chosen, and whom it would meet.</summary>
public sealed partial class BattleDeedController : Component
{
    /// <summary>Seconds for which it tells why not.</summary>
    const double refusal = 1.5;
    double refusedUntil;
    string price = "";

    partial Label ownerText { get; set; }
    partial IconTextView deedText { get; set; }
    partial Label whomText { get; set; }
    partial KeyIconController? chooseController { get; set; }
    partial KeyIconController? backController { get; set; }

    public void Initalize()
    {
        chooseController?.SetIconData("MENU_KEY_HELP_DETERMINING", System.Input.Key.Action);
        backController?.SetIconData("MENU_COMMAND_BACK", System.Input.Key.Cancel);
    }

    /// <param name="deed">With the tag of its picture, if it has one.</param>
    /// <param name="marks">What it costs; nothing for most.</param>
    public void SetData(BattlePlayerData? member, string deed, int marks)
    {
        price = "";
        if (marks > 0)
        {
            Management.MessageManager.Instance?.SetValue("NUM", $"{marks}");
            price = $", {MenuText.Of("MONSTER_BOOK_DROP_GILL")}";
        }
        ownerText.Text = member?.ownedCharacterData?.Name ?? "";
        deedText.SetIconText(deed);
        refusedUntil = 0;
    }

    /// <summary>It would be of no use to whoever is pointed at.</summary>
    public void Refuse() => refusedUntil = Clock.RealTime + refusal;

    /// <param name="isForOwner">It can only be done to whoever does it.</param>
    public void Show(State state, bool isForOwner)
    {
        Node.Active = state != State.None;
        if (Node.Active)
            whomText.Text =
                Clock.RealTime < refusedUntil ? MenuText.Of("MENU_ITEM_NO_USE") : (isForOwner ? ownerText.Text : WhomText(state)) + price;
    }

    /// <summary>Whom something meets that nobody has aimed yet.</summary>
    public static string WhomText(AbilityRangeType range, AbilitySystemType system, BattlePlayerData? member) =>
        range == AbilityRangeType.Self
            ? member?.ownedCharacterData?.Name ?? ""
            : WhomText(BattleTargetSelectController.DefaultState(range, system));

    static string WhomText(State state) =>
        MenuText.Of(
            state switch
            {
                State.Players => "MENU_BATTLE_ALLY_ONLY",
                State.PlayerAll => "MENU_BATTLE_ALLY_WHOLE",
                State.Enemys => "MENU_BATTLE_ENEMY_ONLY",
                State.EnemyAll => "MENU_BATTLE_ENEMY_WHOLE",
                State.All => "MENU_BATTLE_WHOLE",
                _ => "MENU_BATTLE_ROULETTE",
            }
        );
}

/// <summary>Above the head of a monster that is pointed at, and never before it: its name, and how much of it is left.</summary>
public sealed partial class BattleTargetPlate : Component
{
    /// <summary>In points of the battle: the plate with some air, the window's upper edge, and how far from the middle the signs begin.</summary>
    const float height = 23,
        halfWidth = 28,
        top = 108,
        signs = 91;

    partial Label nameText { get; set; }
    partial Picture full { get; set; }

    /// <param name="enemy">Nobody hides the plate.</param>
    public void Show(BattleEnemyData? enemy)
    {
        Node.Active = enemy?.BattleUnitDataInfo.Parameter is not null;
        if (enemy?.BattleUnitDataInfo.Parameter is not { } body)
            return;
        nameText.Text = MenuText.Named(enemy.GetMesIdName());
        full.Filled = (float)body.CurrentHP / Math.Max(1, body.ConfirmedMaxHp());
        var figure = BattleCursorUtility.BoundsOf(enemy);
        Node.WorldPlace = new(BattleCursorUtility.ToCanvas(MiddleFor(figure)), 0);
    }

    /// <summary>Whoever reaches up to the window's edge has it beside the head, towards the party.</summary>
    static Vector2 MiddleFor(Area figure)
    {
        float middle = figure.X + figure.Width / 2;
        if (figure.Top + height <= top)
            return new(middle, figure.Top + height / 2);
        float beside = Math.Min(figure.Width / 2 + halfWidth, signs - halfWidth + Math.Abs(middle));
        return new(middle - Math.Sign(middle) * beside, top - height / 2);
    }
}
