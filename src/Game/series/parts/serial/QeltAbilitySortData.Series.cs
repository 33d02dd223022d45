using Vorn.Data.User;
using Vorn.Defaine.Master;

namespace Serial.Qelt.Management;

partial class AbilitySortData
{
    /// <summary>The first one tells what kind of list it is.</summary>
    public override List<OwnedAbility> SortAbilityList(List<OwnedAbility> baseAbilityList) =>
        (AbilityType?)baseAbilityList.FirstOrDefault()?.Ability.TypeId switch
        {
            AbilityType.White or AbilityType.Black or AbilityType.Summon or AbilityType.TimeMagic =>
            [
                .. baseAbilityList.OrderBy(a => a.Ability.TypeId).ThenBy(a => a.Ability.AbilityLv).ThenBy(a => a.Ability.Id),
            ],
            AbilityType.Other or AbilityType.MagicSword or AbilityType.BlueMagic =>
            [
                .. baseAbilityList.OrderBy(a => a.Ability.TypeId).ThenBy(a => a.Ability.Id),
            ],
            _ => [.. baseAbilityList.OrderBy(a => a.Ability.TypeId)],
        };
}
