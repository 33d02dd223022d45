/*
 * Works out the HP and MP gained from a growth curve and adds stat gains to a character. The two
 * draws only return a number and leave storing it to the caller, while SetDefaultParameter and the
 * public Add write straight into the character through the private Add.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

/// <summary>What a level adds. Draws depend on nothing but the seed, so that a result can be worked out twice.</summary>
public static partial class GrowthCurveUtility
{
    /// <summary>
    /// Without a row nothing is gained. The bounds handed to the draw are HpValue1 and one more
    /// than HpValue2, so 5 and 7 are passed as 5 and 8.
    /// </summary>
    public static int GetRandomRangeAddtionalHp(GrowthCurve? row, int seed) =>
        row is null ? 0 : new Chance(seed).Int(row.HpValue1, row.HpValue2 + 1);

    public static int GetRandomRangeAddtionalMp(GrowthCurve? row, int seed) =>
        row is null ? 0 : new Chance(seed).Int(row.MpValue1, row.MpValue2 + 1);

    /// <summary>
    /// Adds to what is there despite its name, so a second call counts the row twice.
    /// </summary>
    public static void SetDefaultParameter(GrowthCurve row, OwnedCharacterData character) =>
        Add(character, row.Strength, row.Vitality, row.Agility, row.Intelligence, row.Spirit, row.Magic, row.Luck);

    public static void Add(ParameterSet row, OwnedCharacterData character) =>
        Add(character, row.Strength, row.Vitality, row.Agility, row.Intelligence, row.Spirit, row.Magic, row.Luck);

    static void Add(
        OwnedCharacterData character,
        int strength,
        int vitality,
        int agility,
        int intelligence,
        int spirit,
        int magic,
        int luck
    )
    {
        var p = character.Parameter;
        // Strength is called power in the parameter's layers.
        p.AddtionalPower += strength;
        p.AddtionalVitality += vitality;
        p.AddtionalAgility += agility;
        (p.AddtionalIntelligence, p.AddtionalSpirit) = (p.AddtionalIntelligence + intelligence, p.AddtionalSpirit + spirit);
        (p.AddtionalMagic, p.AddtionalLuck) = (p.AddtionalMagic + magic, p.AddtionalLuck + luck);
    }
}
