using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Serial.Template.Management;

/// <summary>Which abilities are listed, and which of them battles forbid.</summary>
public class AbilityFilterData
{
    public virtual IEnumerable<OwnedAbility> GetAbilityList(IEnumerable<OwnedAbility> source) => source;

    public virtual bool IsInvalidContentIdInBattle(int contentId) => false;
}

/// <summary>The order of abilities, and what their lists show.</summary>
public partial class AbilitySortData
{
    public virtual bool IsViewAbilityLevel(Command? command) => false;

    public virtual bool IsSummon(Command? command) => false;
}

/// <summary>What members learn from being struck by it.</summary>
public class BlueMagicData
{
    public virtual int GetLearningAbilityId(int usedAbilityId) => usedAbilityId;
}

/// <summary>Abilities that come by themselves.</summary>
public class InitialPossessionAbilityData
{
    public virtual void UpdateAbilityData(OwnedCharacterData target) { }
}

/// <summary>What abilities add to the parameters of who has them.</summary>
public class PassiveAbilityData
{
    public virtual int GetValue(OwnedCharacterData? targetData, ParameterType type) => 0;

    public virtual int GetAbilityEvasionRateNaturalValue(int abilityId) => 0;
}
