using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;

namespace Serial.Qelt.Management;

/// <summary>Spells go by level, other abilities by number.</summary>
public sealed class AbilitySortData : Template.Management.AbilitySortData, IQeltProvider
{
    static bool HasLevel(int command) => command is >= 45 and <= 68 or >= 101 and <= 103;

    static bool Summons(int command) => command is >= 69 and <= 73;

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

    public override bool IsViewAbilityLevel(Command? command) => command != null && (HasLevel(command.Id) || Summons(command.Id));

    public override bool IsSummon(Command? command) => command != null && Summons(command.Id);
}

/// <summary>What enemies do that members can learn by suffering it.</summary>
public sealed class BlueMagicData : Template.Management.BlueMagicData, IQeltProvider
{
    /// <summary>From the enemies' abilities to those of members.</summary>
    static readonly Dictionary<int, int> BlueMagicLearningAbilityIds = new()
    {
        [1011] = 383,
        [896] = 385,
        [801] = 386,
        [782] = 387,
        [800] = 388,
        [1069] = 389,
        [752] = 390,
        [855] = 390,
        [844] = 391,
        [751] = 392,
        [799] = 393,
        [843] = 394,
        [820] = 395,
        [716] = 396,
        [731] = 396,
        [763] = 397,
        [780] = 397,
        [713] = 398,
        [897] = 398,
        [985] = 399,
        [724] = 400,
        [770] = 401,
        [743] = 403,
        [941] = 404,
        [984] = 404,
        [789] = 405,
        [795] = 406,
        [1078] = 407,
        [738] = 408,
        [786] = 409,
        [787] = 410,
        [781] = 411,
    };

    public override int GetLearningAbilityId(int usedAbilityId) =>
        BlueMagicLearningAbilityIds.GetValueOrDefault(usedAbilityId, usedAbilityId);
}
