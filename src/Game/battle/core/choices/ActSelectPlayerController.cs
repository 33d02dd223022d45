/*
 * Picks which ActSelect decides for a party member and forwards turns and damage to it. A counter
 * action that comes from the member's passives is kept beside that choice and is heard first when
 * damage arrives.
 */
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Asks those who decide for a member of the party.</summary>
public sealed partial class ActSelectPlayerController : ActSelectBaseController
{
    CounterActAction? counterActAction;

    public override void SetDafaultAct() => SetAct(GetDefault(), false);

    ActSelect GetDefault()
    {
        var battle = BattlePlugManager.Instance;
        if (battle.EventCommand.prevPlayerNonAct)
            return new ActSelectNon();
        // Choosing also renews the counter action; a null from the passives removes the old one.
        if (MyUnit.GetOwnedCharacterData() is { } owner)
            SetCounterAction(PassiveContentManagement.Instance.GetActSelectByPassive(owner));
        // A condition outranks automatic battle, which outranks the colosseum; the menus come
        // last.
        return PassiveContentManagement.Instance.GetActSelectByCondition(MyUnit)
            ?? (
                BattleUIManager.IsAuto() ? new ActSelectAuto()
                : battle.ColosseumBetItemId != 0 ? new ActSelectColosseum()
                : new ActSelectPlayer()
            );
    }

    public void SetCounterAction(CounterActAction? action)
    {
        counterActAction = action;
        action?.SetMyUnit(MyUnit);
    }

    public override void ActSelectNormal()
    {
        ActSelect?.ActSelectNormal();
        ActSelect?.RecoveryConditionNextAct();
    }

    public override void ActSelectReceivedDamage(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    )
    {
        // The passive counter depends on the current choice: ActSelectPlayer and ActSelectBersak
        // allow it.
        if (ActSelect?.IsCounterAction() == true)
            counterActAction?.ActSelectReceivedDamage(targets, users, ability, item);
        ActSelect?.ActSelectReceivedDamage(targets, users, ability, item);
    }
}
