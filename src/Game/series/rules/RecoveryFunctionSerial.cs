/*
 * Answers false whatever the attacker, target, ability or item; a title with another rule
 * overrides the method.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Serial.Template.Battle;

/// <summary>Whether healing harms the undead.</summary>
public class RecoveryFunctionSerial
{
    public virtual bool CheckHealToUndead(
        CharacterParameterBase attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    ) => false;
}
