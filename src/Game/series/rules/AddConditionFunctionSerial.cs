using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Serial.Template.Battle;

/// <summary>Whether what would fell the living raises the undead.</summary>
public class AddConditionFunctionSerial
{
    public virtual bool CheckOverrideUnnableFightToUndead(
        CharacterParameterBase attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    ) => false;
}
