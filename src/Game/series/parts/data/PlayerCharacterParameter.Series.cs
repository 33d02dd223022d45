/*
 * Passes the summed accuracy counts through Times with the MAX_ACCURACY_TIMES key, and joins base,
 * equipment and temporary attributes into a new list, duplicates kept.
 */
namespace Vorn.Data;

partial class PlayerCharacterParameter
{
    public override int ConfirmedAccuracyCount() =>
        Times(BaseAccuracyCount + AddionalAccuracyCount + TemporaryAccuracyCount, "MAX_ACCURACY_TIMES");

    public override List<int> ConfirmedActiveAttributeList() =>
        [.. BaseActiveAttributeList, .. EquipActiveAttributeList, .. TemporaryActiveAttributeList];
}
