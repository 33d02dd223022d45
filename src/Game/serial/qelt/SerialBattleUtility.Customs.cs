/*
 * Fixes yes-or-no rules of battles as constants, which depend on no act, unit or state of the
 * game.
 */
namespace Serial.Qelt.Management;

partial class SerialBattleUtility
{
    public override bool HasZombiesReady => true;
    public override bool IsEscapeByLevel => false;
    public override bool IsActCountedOnce => true;
    public override bool IsCureShown => true;
    public override bool IsKickBlow => true;
    public override bool IsChantingHastened => true;
    public override bool HasWonderWand => true;
}
