using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>One act that was settled before; then the unit goes its own way again.</summary>
public sealed class ActSelectTargeting : ActSelect
{
    Ability? nextAbility;
    BattleUnitData[] nextUnits = [];
    Command? nextCommand;

    public void SetActTargeting(Ability ability, params BattleUnitData[] units) => (nextAbility, nextUnits) = (ability, units);

    /// <summary>A member does it by his own command.</summary>
    public void SetActTargetingCommand(Ability ability, BattleUnitData unit)
    {
        SetActTargeting(ability, unit);
        nextCommand = unit.GetOwnedCharacterData()?.CommandList.Find(c => c.AbilityId == ability.Id);
    }

    public override void ActSelectNormal()
    {
        if (nextAbility != null)
            SetActData(CreateActData(nextAbility, nextUnits, BattleActData.ActType.Normal, nextCommand));
        BattleUnitData.BattleUnitDataInfo.ActSelectController?.SetDafaultAct();
    }
}
