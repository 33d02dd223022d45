/*
 * Reads the text table of keys into Prog records, each with five formulas and an ordered list of
 * steps, and hands them out through GetProgList. A Prog only holds functions; numbers arise when a
 * caller runs them with the CalcStatus of one blow. The formulas work in whole numbers, so every
 * division drops its remainder. The attack formula has to run before the multiplier on the same
 * CalcStatus, because PaysForCritical leaves a mark there that Critical reads. An unknown formula
 * is logged and counts as 0, while an unknown step or key throws.
 */
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

/// <summary>
/// How everything is reckoned that harms, heals or fails. Abilities, weapons and items name a key; the key names five formulas and the steps that follow them. What else it is tells <see cref="KeyTraits"/>.
/// </summary>
public static partial class CalcMaster
{
    /// <summary>A follow-up step; a few are known by name to the main calculation.</summary>
    public readonly record struct Step(string Name, Func<CalcStatus, AddStatusCalcResultData> Execute);

    /// <summary>What a key says.</summary>
    public sealed record Prog(
        Func<CalcStatus, int> Attack,
        Func<CalcStatus, int> Defense,
        Func<CalcStatus, int> Accuracy,
        Func<CalcStatus, int> Avoidance,
        Func<CalcStatus, int> Multiply,
        Step[] Steps
    );

    /// <summary>Keys; attack, defence, accuracy, avoidance, multiplier; steps. A dash is 0.</summary>
    const string keys = """
        MONSTER1 MONSTER2                     : Attack1    Defense2        Accuracy1 Avoidance4      Multiply9
        MON_ATTACK                            : Attack2    Defense2        Accuracy1 Avoidance4      Multiply9
        GOBLIN_PUNCH                          : Attack8    Defense2        Accuracy5 Avoidance4      Multiply6_9

        PUNCH                                 : Attack9    Defense2        Accuracy1 Avoidance4      Multiply6_b
        SWORD                                 : Attack17   Defense2        Accuracy1 Avoidance4      Multiply10
        DAGGER SP_BOW                         : Attack16   Defense2        Accuracy1 Avoidance5      Multiply16
        LANCE BLADE                           : Attack17   Defense2        Accuracy1 Avoidance4      Multiply6_a
        SP_LANCE                              : Attack17   Defense2        Accuracy1 Avoidance4      Multiply6_14
        AXE FRAIL                             : Attack23   Defense3        Accuracy5 Avoidance4      Multiply6_a
        RUNE_AXE                              : Attack3_23 Defense3        Accuracy5 Avoidance4      Multiply6_a
        BOW1 BOW2                             : Attack16   Defense2        Accuracy5 Avoidance5      Multiply16
        WHIP                                  : Attack16   Defense2        Accuracy5 Avoidance4      Multiply16
        HARP                                  : Attack17   MagicDefense1   Accuracy6 MagicAvoidance1 Multiply4     Add_Heap
        ROD                                   : Attack24   MagicDefense1   Accuracy5 MagicAvoidance1 Multiply15
        D_ROD                                 : Attack24   MagicDefense1   Accuracy5 MagicAvoidance1 Multiply5
        BLAVE_BLADE                           : Attack25   Defense2        Accuracy1 Avoidance4      Multiply6_a
        UNFAIR_KNIFE                          : Attack26   Defense2        Accuracy1 Avoidance5      Multiply14
        KICK                                  : Attack20   Defense2        Accuracy1 Avoidance4      Multiply8
        THROWING                              : Attack13   Defense2        Accuracy5 Avoidance1      Multiply7
        COIN_ATTACK                           : Attack10   Defense2        -         -               Multiply13    Add_AllHit

        ELEMENT_DAMAGE AQ_BREATH              : Attack21_a MagicDefense1   Accuracy6 MagicAvoidance1 Multiply5
        FLARE VIRUS                           : Attack21_b MagicDefense2   Accuracy1 MagicAvoidance1 Multiply5
        MINDBLAST                             : Attack21_b MagicDefense2   Accuracy4 MagicAvoidance1 Multiply5
        REQUIEM                               : Attack21_b MagicDefense2   Accuracy1 MagicAvoidance1 Multiply5     Add_Requiem
        COMMET                                : Attack22_a MagicDefense1   Accuracy1 MagicAvoidance1 Multiply13
        DAMAGE_OPTION                         : Attack22_b MagicDefense1   Accuracy1 MagicAvoidance1 Multiply11
        MGC_PHY_ATTACK DEATHBRINGER           : Attack21_a MagicDefense1   Accuracy5 Avoidance4      Multiply5
        EARTHQUAKE                            : Attack21_a MagicAvoidance1 Accuracy1 MagicAvoidance1 Multiply5     Add_Rivodido
        ZOMBIE_BREATH                         : Attack22_a MagicAvoidance1 -         -               Multiply13    Add_AllHit
        DRAIN                                 : Attack21_a MagicDefense1   Accuracy4 MagicAvoidance1 Multiply5     Add_Undead
        ASPIL                                 : Attack21_b MagicDefense2   Accuracy4 MagicAvoidance1 Multiply5     Add_Undead Add_MpHit
        SUCKER                                : Attack11   Defense1        Accuracy4 MagicAvoidance1 Multiply1_a   Add_PlayerUndead

        GRAVITON                              : -          -               Accuracy5 MagicAvoidance1 -             Add_HpRatioGraviton
        MAGIC_HAMMER                          : -          -               Accuracy4 MagicAvoidance1 -             Add_HpRatio Add_MpHit
        SET_HP DEATH_CLOW                     : -          -               Accuracy4 MagicAvoidance1 -             Add_Dying Add_SafetyDamage_Invalid
        STATIC                                : -          -               Accuracy4 MagicAvoidance1 -             Add_Static
        STATIC_B                              : -          -               Accuracy7 MagicAvoidance1 -             Add_Static
        BREATH1 BREATH2                       : -          -               Accuracy1 MagicAvoidance1 -             Add_Breath
        BREATH3                               : -          -               Accuracy1 MagicAvoidance1 -             Add_Breath3
        TAIL_SCREW                            : -          -               -         -               -             Add_TailScrew
        MARGIN_DAMAGE                         : -          -               Accuracy4 MagicAvoidance1 -             Add_Margin Add_AllHit
        LEV_GRAVITON                          : -          -               -         -               -             Add_Level Add_HpRatioGraviton
        LEV_FLARE                             : Attack21_b MagicDefense2   -         -               Multiply5     Add_Level
        LEV_STATUS_A LEV_STATUS_B             : -          -               -         -               -             Add_Level Add_FixedDamage_0
        GRANDCROSS                            : -          -               -         -               -             Add_AllHit Add_Return Add_Grandcross

        HEAL HEAL_AND_CURE                    : Attack21_a Defense1        -         -               Multiply5     Add_Heal
        HEAL_ALL                              : Attack21_a Defense1        -         -               Multiply5     Add_Heal Add_HealAll
        SILPH                                 : Attack21_a MagicDefense1   -         -               Multiply5     Add_AllHit Add_Heal Add_Silph
        HEALING_POTION                        : Attack19   Defense1        -         -               Multiply13    Add_Heal
        ETHER                                 : Attack19   Defense1        -         -               Multiply13    Add_HealMp
        ELIXIR                                : -          -               -         -               -             Add_Elixir
        RECOVER                               : -          -               -         -               -             Add_Heal Add_Recover
        CURE_STATUS                           : -          -               -         -               -             Add_AllHit Add_FixedDamage_0
        CURE_DEAD                             : -          -               -         -               -             Add_CureDead
        CURE_DEAD_MP                          : -          -               Accuracy5 MagicAvoidance1 -             Add_CureDeadMp
        ELEMENT                               : -          -               -         -               -             Add_AllHit Add_Element
        FUSION                                : -          -               -         -               -             Add_Fusion
        HUG                                   : -          -               Accuracy4 MagicAvoidance1 -             Add_Hug
        ZOMBIE                                : -          -               Accuracy4 MagicAvoidance1 -             Add_Zombie

        SET_STATUS_A SET_STATUS_B SET_STATUS_C: -          -               Accuracy4 MagicAvoidance1 -
        SWITCH_STATUS SWITCH_STATUS_D         : -          -               Accuracy4 MagicAvoidance1 -
        HASTE_SLOW GUARD_OFF MUCUS REACTION   : -          -               Accuracy4 MagicAvoidance1 -
        POSITION_CHANGE COQUETTISH_GLANCE     : -          -               Accuracy4 MagicAvoidance1 -
        DESION SET_STATUS_D                   : -          -               Accuracy4 MagicAvoidance1 -             Add_SafetyDamage_Invalid
        DEATH                                 : -          -               Accuracy4 MagicAvoidance1 -             Add_UndeadHeal
        STEAL                                 : -          -               Accuracy5 Avoidance1      -
        STEAL_B                               : -          -               Accuracy5 Avoidance1      -             Add_SafetyDamage_Invalid
        MUTE                                  : -          -               Accuracy5 Avoidance1      -             Add_Mute
        TELEPORT                              : -          -               Accuracy5 Avoidance1      -             Add_FixedDamage_0
        LIBRARY                               : -          -               -         -               -             Add_AllHitZeroDamage
        GOLEM                                 : -          -               -         -               -             Add_Golem Add_Return
        CAPTURE                               : -          -               -         -               -             Add_Capture Add_Return
        DRUG                                  : -          -               -         -               -             Add_Drug
        GROWTH_POTION                         : -          -               -         -               -             Add_GrowthPotion
        NO_ACT HEALING_STAFF                  : -          -               -         -               -

        MAGIC_SWORD1 MAGIC_SWORD2 MAGIC_SWORD3: -          -               -         -               -             Add_AllHit Add_Return
        AURA SPEED RETURN QUICK BLASTER COAX  : -          -               -         -               -             Add_AllHit Add_Return
        FORCE_SET_STATUS RACE_KILLER RUN_AWAY : -          -               -         -               -             Add_AllHit Add_Return
        RAINBOW SINGING WORM_HOLE             : -          -               -         -               -             Add_AllHit Add_Return
        MON_DAT_CHANGE                        : -          -               -         -               -             Add_AllHit Add_Return
        """;

    /// <summary>
    /// The name under which s_calc_table keeps the formula that gives 0. GetCalc needs this entry
    /// twice, for a dash and for a name it does not find, and the second time it indexes the table
    /// directly, so the entry must stay.
    /// </summary>
    const string NoParam = "NoParam";

    /// <summary>What the names in the table stand for; <see cref="CalcStatus"/> tells what the letters are.</summary>
    static readonly Dictionary<string, Func<CalcStatus, int>> s_calc_table = new()
    {
        [NoParam] = c => 0,

        ["Attack1"] = c => c.Atk + c.Draw(c.Atk / 8),
        ["Attack2"] = c => c.Atk * 8 + c.Draw(c.Atk / 8),
        ["Attack3"] = c => c.Atk + c.B,
        ["Attack3_23"] = PaysForCritical,
        ["Attack8"] = c => c.Blow.Traits.KnowsNoLimit ? c.user.ConfirmedAttackNoUpperLimit() : c.Atk,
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
        // Drawn once, before the MP is looked at, so both outcomes start from the same spread as
        // Attack23: a weapon of 40 gives 20 plus a draw up to 40.
        int attack = HalfOrMore(c);
        // Exactly C is enough: with C 5, a user with 5 MP pays and has 0 left, one with 4 strikes
        // without the bonus. Too little MP is no failure, and isCritical is left untouched.
        if (c.user.CurrentMP < c.C)
            return attack;
        // A trial reckons with the bonus but does not pay, or merely weighing up the act would use
        // up the user's MP.
        if (!c.Blow.IsTrial)
            c.user.CurrentMP -= c.C;
        // Set on a trial too, so that its multiplier agrees with its attack. The mark belongs to
        // this CalcStatus and nothing here takes it back, so each blow needs a CalcStatus of its
        // own, with the attack reckoned first.
        c.isCritical = true;
        // B comes on top after the draw and is not scattered with it: weapon 40, a draw of 10 and
        // B 30 give 20 + 10 + 30 = 60.
        return attack + c.B;
    }

    /// <summary>
    /// Multiply6_a and Multiply6_b serve other keys as well, such as AXE and PUNCH, and for those
    /// this adds 0. With the mark set, level 40 and magic 32 give 1280 / 128 = 10; at strength 32
    /// the whole multiplier is then 10 + 2 + 10 = 22. The key is compared as text, so renaming it
    /// in the table means renaming it here.
    /// </summary>
    static int Critical(CalcStatus c) => c is { Prog: "RUNE_AXE", isCritical: true } ? c.L * c.Mg / 128 : 0;

    /// <summary>The blade that escapes weaken and wins mend.</summary>
    static int EscapesWeaken(CalcStatus c)
    {
        // Supplies both numbers that frame the attack: what is added before the escapes are taken
        // off, and the upper limit.
        var rules = BattleProviderManager.GetSerialBattleUtility();
        // Every escape costs one point, never below 0 by the inner Max, and the outer Min sets the
        // limit. With weapon 10, remedies 50 and a limit of 100, 20 escapes leave 40 and 80
        // escapes leave 0. Nothing is drawn, so a trial and the blow agree as long as these
        // numbers stay the same.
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

    /// <summary>
    /// Built on first use and then kept. Being lazy matters: the formulas and the steps are static
    /// fields in different parts of the class, whose order of initialization C# does not define,
    /// and both must exist before Read looks names up. Lines between groups must be quite empty,
    /// since one with spaces would pass the filter and have no second half. Several keys before a
    /// colon each get a Prog of their own, and a key written twice makes ToDictionary throw. The
    /// keys that KeyTraits calls staged have no line here.
    /// </summary>
    static Dictionary<string, Prog> prog_list =>
        field ??= keys.Split('\n')
            .Where(l => l.Length > 0)
            .Select(l => l.Split(':'))
            .SelectMany(l => Words(l[0]).Select(key => (key, Prog: Read(Words(l[1])))))
            .ToDictionary(p => p.key, p => p.Prog);

    /// <summary>
    /// Dropping empty entries is what lets the columns be padded with any number of spaces. Only
    /// the space separates; a tab would become part of a name.
    /// </summary>
    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Position alone gives a name its meaning, so each unused column needs its dash; fewer than
    /// five names throw. One table serves all five columns and a name's prefix is not checked:
    /// EARTHQUAKE takes MagicAvoidance1 as its defence. Whatever follows the fifth name is a step,
    /// kept in written order, as in ASPIL with Add_Undead before Add_MpHit. With just five names
    /// the list of steps is empty.
    /// </summary>
    static Prog Read(string[] names) =>
        new(
            GetCalc(names[0]),
            GetCalc(names[1]),
            GetCalc(names[2]),
            GetCalc(names[3]),
            GetCalc(names[4]),
            [.. names[5..].Select(n => new Step(n, GetAddCalc(n)))]
        );

    /// <summary>0 for a formula that is not there.</summary>
    public static Func<CalcStatus, int> GetCalc(string name)
    {
        // A dash is translated before the lookup, as the table has no entry for it. Names are
        // case-sensitive.
        if (s_calc_table.TryGetValue(name == "-" ? NoParam : name, out var formula))
            return formula;
        // For the key table this is logged while the table is read, once for each key that uses
        // the name, and not again with every blow, because the Prog keeps the function found here.
        Engine.Log.Error($"There is no formula '{name}'; 0 is used");
        // The key stays usable; only this one column counts as 0.
        return s_calc_table[NoParam];
    }

    /// <summary>
    /// Unlike GetCalc it has no substitute: an unknown name throws. Read resolves steps while the
    /// table is being built, so one misspelt step keeps prog_list from being finished, and
    /// GetProgList then fails for every key, not only for the one with the mistake.
    /// </summary>
    public static Func<CalcStatus, AddStatusCalcResultData> GetAddCalc(string name) => s_calc_table_add[name];

    /// <summary>A key that is not there is a mistake in the data, which ends the act.</summary>
    public static Prog GetProgList(string key) =>
        prog_list.TryGetValue(key, out var prog) ? prog : throw new KeyNotFoundException($"Nothing is reckoned by the key '{key}'");

    /// <summary>
    /// Asks the current BattleExtraDesc anew at each call and keeps nothing, unlike prog_list. The
    /// result may be null, so callers have to check it.
    /// </summary>
    public static BattleExtraDesc.WeaponProgList? GetWeaponProg(int weaponId) => BattleExtraDesc.Current.GetWeaponProg(weaponId);

    /// <summary>
    /// The counterpart for items, with the same rule about null.
    /// </summary>
    public static BattleExtraDesc.ItemProgList? GetItemProg(int itemId) => BattleExtraDesc.Current.GetItemProg(itemId);

    /// <summary>The key brings back who has fallen.</summary>
    public static bool IsUnableFightRecovery(string? key) => new KeyTraits(key).BringsBack;
}
