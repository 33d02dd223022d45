/*
 * Holds the table that turns a formula's name into a number reckoned from one CalcStatus, with
 * helpers for the longer formulas. The rule Formulas in ClacExecuteQelt asks for attack, defence,
 * accuracy, avoidance and multiplier in this order, all with the same status. The order matters,
 * because an attack formula may set isCritical, which some multipliers read afterwards. Amount
 * then takes defence from attack, not below 0, and multiplies.
 */
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// One of the five numbers of an act each: attack, defence, accuracy, avoidance, and by how much the difference is multiplied.
partial class CalcMaster
{
    /// <summary>
    /// Counts as 0, so as a multiplier it brings the reckoned amount to 0.
    /// </summary>
    const string NoParam = "NoParam";

    /// <summary>
    /// All divisions are of whole numbers and drop the rest, so the order of the operators counts.
    /// In Multiply16 the remainder is taken before the division: 30 * 30 = 900, 900 % 256 = 132,
    /// 132 / 128 = 1, where a plain 900 / 128 would give 7. Even turns a quotient of 3 into 4 and
    /// leaves 0 at 0; Multiply8 lifts that 0 to 1, while Multiply8_14 lets it stand.
    /// </summary>
    static readonly Dictionary<string, Func<CalcStatus, int>> s_calc_table = new()
    {
        [NoParam] = c => 0,

        ["Attack1"] = c => c.Atk + c.Draw(c.Atk / 8),
        ["Attack2"] = c => c.Atk * 8 + c.Draw(c.Atk / 8),
        ["Attack3"] = c => c.Atk + c.B,
        ["Attack3_23"] = PaysForCritical,
        ["Attack8"] = c => c.Prog == "GOBLIN_PUNCH" ? c.user.ConfirmedAttackNoUpperLimit() : c.Atk,
        ["Attack9"] = c => c.W + c.L * 2 + c.Draw(c.L / 4),
        ["Attack10"] = c => c.L + 10,
        ["Attack11"] = c => (c.user.ConfirmedMaxHp() - c.user.CurrentHP) / 2,
        ["Attack13"] = c => c.Wm,
        ["Attack16"] = c => c.W + c.Draw(3),
        ["Attack17"] = c => c.W + c.Draw(c.W / 8),
        ["Attack19"] = c => c.A,
        ["Attack20"] = c => c.B + c.Draw(c.B),
        ["Attack21_a"] = c => c.B + c.Draw(c.B / 8),
        ["Attack21_b"] = c => c.B + c.Draw(c.B / 32),
        ["Attack22_a"] = c => c.Draw(150) + 50,
        ["Attack22_b"] = c => c.Draw(90) + 10,
        ["Attack23"] = HalfOrMore,
        ["Attack24"] = c => c.Draw(c.W * 2),
        ["Attack25"] = EscapesWeaken,
        ["Attack26"] = EscapesSharpen,

        ["Defense1"] = c => 0,
        ["Defense2"] = c => c.Def,
        ["Defense3"] = c => c.Def / 4,
        ["MagicDefense1"] = c => c.MDef,
        ["MagicDefense2"] = c => c.MDef / 32,

        ["Accuracy1"] = c => 100,
        ["Accuracy4"] = c => c.A + c.L - c.tL,
        ["Accuracy5"] = c => c.A,
        ["Accuracy6"] = c => 128,
        ["Accuracy7"] = c => c.A,

        ["Avoidance1"] = c => 0,
        ["Avoidance4"] = c => c.Eva,
        ["Avoidance5"] = c => c.Eva / 2,
        ["MagicAvoidance1"] = c => c.MEva,

        ["Multiply1_a"] = c => 1,
        ["Multiply1_b"] = c => 2,
        ["Multiply4"] = c => c.L * c.Ag / 128 + c.L * c.Mg / 128 + 2,
        ["Multiply5"] = c => c.L * c.Mg / 256 + 4,
        ["Multiply6_a"] = c => c.L * c.S / 128 + 2 + Critical(c),
        ["Multiply6_b"] = c => c.L * c.S / 256 + 2 + Critical(c),
        ["Multiply6_9"] = c => c.user is Data.PlayerCharacterParameter ? c.L * c.S / 128 + 2 : c.Dia,
        ["Multiply6_14"] = c => c.L * c.S / 128 + 2,
        ["Multiply7"] = c => c.L * c.S / 128 + c.L * c.Ag / 128 + 2,
        ["Multiply8"] = c => Math.Max(Even(c), 1),
        ["Multiply8_14"] = Even,
        ["Multiply9"] = c => c.Dia,
        ["Multiply10"] = c => c.L * c.S / 128 + 2,
        ["Multiply11"] = c => c.L / 8 + 2,
        ["Multiply13"] = c => c.B,
        ["Multiply14"] = c => c.L * c.S / 128 + c.L * c.Ag / 128 + 2,
        ["Multiply15"] = c => c.L * c.Mg / 256 + 2,
        ["Multiply16"] = c => Math.Max(c.L * c.S / 128 + c.L * c.Ag % 256 / 128 + 2, 1),
    };

    /// <summary>From half the weapon's attack to one and a half times.</summary>
    static int HalfOrMore(CalcStatus c) => c.W / 2 + c.Draw(c.W);

    /// <summary>Whoever can pay C MP strikes harder by B, and the multiplier grows with his magic.</summary>
    static int PaysForCritical(CalcStatus c)
    {
        int attack = HalfOrMore(c);
        // Too little MP isn't a failure: the plain attack stands, nothing is paid and isCritical
        // stays as it was.
        if (c.user.CurrentMP < c.C)
            return attack;
        // A trial only asks for the outcome, so it costs no MP, yet it gets the same bonus and
        // critical mark.
        if (!c.Blow.IsTrial)
            c.user.CurrentMP -= c.C;
        // Read later by Critical for the multiplier, and by Formulas for the result's
        // IsProgCritical.
        c.isCritical = true;
        return attack + c.B;
    }

    /// <summary>
    /// Added to Multiply6_a and Multiply6_b. With c.L 40 and c.Mg 50 it adds 2000 / 128 = 15; any
    /// other key, or an unpaid blow, adds 0.
    /// </summary>
    static int Critical(CalcStatus c) => c is { Prog: "RUNE_AXE", isCritical: true } ? c.L * c.Mg / 128 : 0;

    /// <summary>The blade that escapes weaken and wins mend.</summary>
    static int EscapesWeaken(CalcStatus c)
    {
        // Kept between 0 and the standard value. With c.W 50, a remedies value of 10 and 25
        // escapes it is 35; with 80 escapes the sum is -20 and becomes 0.
        var rules = BattleProviderManager.GetSerialBattleUtility();
        return Math.Min(
            Math.Max(c.W + rules.GetHarrowsteelRemediesValue() - UserDataManager.Instance.HarrowsteelEscapeCount, 0),
            rules.GetStandardHarrowsteelAttackValue()
        );
    }

    /// <summary>The knife that escapes sharpen, up to half of all that is possible.</summary>
    static int EscapesSharpen(CalcStatus c) =>
        Math.Min(c.Wm + UserDataManager.Instance.EscapeCount / 2, GameConstantIntUtility.GetValue1ByKey("MAX_ATTACK") / 2);

    /// <summary>Only even numbers of blows: two feet.</summary>
    static int Even(CalcStatus c) => c.L * c.S / 128 is var q && q % 2 == 0 ? q : q + 1;
}
