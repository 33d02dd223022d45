using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
namespace Vorn.Systems;

/// <summary>What a level adds. Draws depend on nothing but the seed, so that a result can be worked out twice.</summary>
public static class GrowthCurveUtility
{
    public static int GetRandomRangeAddtionalHp(GrowthCurve? row, int seed) => row is null ? 0 : new Chance(seed).Int(row.HpValue1, row.HpValue2 + 1);
    public static int GetRandomRangeAddtionalMp(GrowthCurve? row, int seed) => row is null ? 0 : new Chance(seed).Int(row.MpValue1, row.MpValue2 + 1);

    public static void SetDefaultParameter(GrowthCurve row, OwnedCharacterData character)
    {
        var p = character.Parameter;
        p.AddtionalPower += row.Strength;
        p.AddtionalVitality += row.Vitality;
        p.AddtionalAgility += row.Agility;
        p.AddtionalIntelligence += row.Intelligence;
        p.AddtionalSpirit += row.Spirit;
        p.AddtionalMagic += row.Magic;
        p.AddtionalLuck += row.Luck;
    }
}
