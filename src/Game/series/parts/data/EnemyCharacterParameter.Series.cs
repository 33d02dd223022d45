/*
 * Works out an enemy's values from base and temporary parts; unlike a player's, they have no
 * equipment part.
 */
namespace Vorn.Data;

partial class EnemyCharacterParameter
{
    public int ConfirmedAdditionalAttack() => BaseAdditionalAttack;

    public int ConfirmedAdditionalAttackGroup() => BaseAdditionalAttackGroup;

    /// <summary>
    /// Writes into the base list itself, so the former resistance for that element is lost.
    /// </summary>
    public void ChangeResistanceAttributeList(int element, int resistance) => BaseResistanceAttributeList[element] = resistance;

    public override int ConfirmedAccuracyCount() => BaseAccuracyCount + TemporaryAccuracyCount;

    /// <summary>
    /// Builds a new list at each call and keeps duplicates.
    /// </summary>
    public override List<int> ConfirmedActiveAttributeList() => [.. BaseActiveAttributeList, .. TemporaryActiveAttributeList];
}
