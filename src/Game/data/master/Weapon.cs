using Serial;
using Vorn.Defaine;

namespace Vorn.Data.Master;

partial class Weapon
{
    /// <summary>The attack that menus show and compare.</summary>
    public int ConfirmAttack() => Math.Max(Attack + ProviderManager.Instance.WeaponProvider.AddAttack(Id), 0);

    /// <summary>The attack that formulas use: more for each condition that strengthens it.</summary>
    public int GetCalcAttack(CharacterParameterBase? parameter) =>
        Attack + 20 * (parameter?.CurrentConditionList.Count(c => c.ConditionType == (int)ConditionType.AttackUp) ?? 0);
}
