/*
 * Turns the six equip flags of a row into yes or no; just the value 1 permits, and 0 or another
 * number refuses.
 */
namespace Vorn.Data.Master;

partial class PartsGroup
{
    public bool IsEquip1() => Equip1Possible == 1;

    public bool IsEquip2() => Equip2Possible == 1;

    public bool IsEquip3() => Equip3Possible == 1;

    public bool IsEquip4() => Equip4Possible == 1;

    public bool IsEquip5() => Equip5Possible == 1;

    public bool IsEquip6() => Equip6Possible == 1;
}
