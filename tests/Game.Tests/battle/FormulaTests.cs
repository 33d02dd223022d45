/*
 * Checks the battle formulas that CalcMaster finds by name against numbers worked out by hand.
 * Status builds a blow from two fighters, the weapon and an ability with given A, B and C; the
 * tests pass it to a formula or a step and compare what comes back. Where chance plays a part,
 * Duel.Range gives the least and the greatest result. The last test compares the keys in the
 * game's data with the known ones.
 */
using Engine;
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Game.Tests.Battle;

public sealed class FormulaTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each case has its own duel, made before Status
    /// runs and ended by Dispose.
    /// </summary>
    readonly Duel duel = new();

    public void Dispose() => duel.Dispose();

    /// <summary>
    /// The 24 shows in the table: Attack13 gives it plain, Attack23 runs from half of it to one and
    /// a half, 12 to 36.
    /// </summary>
    static readonly Weapon weapon = new() { Attack = 24 };
    /// <summary>
    /// Some expected numbers are these values themselves, such as 10 for Defense2, 64 for
    /// MagicDefense1 and 30 for Avoidance4, so a change here changes the tables.
    /// </summary>
    static readonly Monster user =
            new()
            {
                Lv = 20,
                Strength = 32,
                Agility = 43,
                Magic = 25,
                Attack = 50,
                AttackCount = 3,
                Hp = 500,
                Mp = 20,
            },
        target =
            new()
            {
                Lv = 15,
                Defense = 10,
                AbilityDefense = 64,
                EvasionRate = 30,
                MagicEvasionRate = 20,
                Hp = 400,
            };

    /// <summary>
    /// The user keeps 300 of 500 HP, so that whatever depends on lost HP has 200 to work with.
    /// </summary>
    static CalcStatus Status(string key = "SWORD", int a = 60, int b = 40, int c = 5)
    {
        var (one, other) = (Duel.Enemy(user), Duel.Enemy(target));
        one.CurrentHP = 300;
        return Status(one, other, key, a, b, c);
    }

    /// <summary>
    /// Takes fighters made by the caller, for cases that need another level or other HP than the
    /// static monsters have.
    /// </summary>
    static CalcStatus Status(CharacterParameterBase one, CharacterParameterBase other, string key, int a, int b, int c)
    {
        var act = new Ability
        {
            ProcessProg = key,
            DataA = a,
            DataB = b,
            DataC = c,
        };
        return new(new Blow(BattlePlugManager.Instance, one, other, act, null, Chance.Play, weapon));
    }

    /// <summary>Level 20, strength 32: 20 x 32 / 128 = 5; agility 43: 860 / 128 = 6; magic 25: 500 / 256 = 1.</summary>
    [Theory]
    [
        InlineData("NoParam", 0, 0),
        InlineData("Attack1", 50, 56),
        InlineData("Attack2", 400, 406),
        InlineData("Attack3", 90, 90),
        InlineData("Attack8", 50, 50),
        InlineData("Attack9", 64, 69)
    ]
    [
        InlineData("Attack10", 30, 30),
        InlineData("Attack11", 100, 100),
        InlineData("Attack13", 24, 24),
        InlineData("Attack16", 24, 27),
        InlineData("Attack17", 24, 27),
        InlineData("Attack19", 60, 60)
    ]
    [
        InlineData("Attack20", 40, 80),
        InlineData("Attack21_a", 40, 45),
        InlineData("Attack21_b", 40, 41),
        InlineData("Attack22_a", 50, 200),
        InlineData("Attack22_b", 10, 100),
        InlineData("Attack23", 12, 36),
        InlineData("Attack24", 0, 48)
    ]
    [
        InlineData("Defense1", 0, 0),
        InlineData("Defense2", 10, 10),
        InlineData("Defense3", 2, 2),
        InlineData("MagicDefense1", 64, 64),
        InlineData("MagicDefense2", 2, 2)
    ]
    [
        InlineData("Accuracy1", 100, 100),
        InlineData("Accuracy4", 65, 65),
        InlineData("Accuracy5", 60, 60),
        InlineData("Accuracy6", 128, 128),
        InlineData("Accuracy7", 60, 60)
    ]
    [
        InlineData("Avoidance1", 0, 0),
        InlineData("Avoidance4", 30, 30),
        InlineData("Avoidance5", 15, 15),
        InlineData("MagicAvoidance1", 20, 20)
    ]
    [
        InlineData("Multiply1_a", 1, 1),
        InlineData("Multiply1_b", 2, 2),
        InlineData("Multiply4", 11, 11),
        InlineData("Multiply5", 5, 5),
        InlineData("Multiply6_a", 7, 7),
        InlineData("Multiply6_b", 4, 4),
        InlineData("Multiply7", 13, 13)
    ]
    [
        InlineData("Multiply8", 6, 6),
        InlineData("Multiply8_14", 6, 6),
        InlineData("Multiply9", 3, 3),
        InlineData("Multiply10", 7, 7),
        InlineData("Multiply11", 4, 4),
        InlineData("Multiply13", 40, 40),
        InlineData("Multiply14", 13, 13)
    ]
    [InlineData("Multiply15", 3, 3), InlineData("Multiply16", 7, 7), InlineData("Multiply6_9", 3, 3), InlineData("Multiply6_14", 7, 7)]
    public void Every_formula_by_worked_numbers(string name, int least, int most)
    {
        // One status serves all runs of the formula. Both ends must match exactly: Attack1 has to
        // reach 50 as well as 50 + 6, and nothing beyond.
        var (formula, status) = (CalcMaster.GetCalc(name), Status());
        Assert.Equal((least, most), Duel.Range(() => formula(status)));
    }

    /// <summary>
    /// C is 5, the price in MP. Who pays it adds B, 40, to an attack of 12 to 36 and gets 52 to 76;
    /// with 4 MP it stays at 12 to 36. The multiplier is 7, or 7 + 3 = 10 when critical; the last
    /// column holds 3 more, which the final check takes off.
    /// </summary>
    [Theory]
    [InlineData(5, true, 0, 74, 3 + 10)] // exactly enough MP: it is spent, the attack gains 40, the multiplier 500 / 128
    [InlineData(4, false, 4, 34, 10)]
    public void A_rune_axe_strikes_harder_for_whoever_can_pay(int mp, bool isCritical, int left, int most, int multiply)
    {
        var status = Status("RUNE_AXE");
        status.user.CurrentMP = mp;
        // This call spends the MP and sets isCritical, so it is made just once, and before the
        // multiplier is asked for.
        int attack = CalcMaster.GetCalc("Attack3_23")(status);
        Assert.Equal((isCritical, left), (status.isCritical, status.user.CurrentMP));
        Assert.InRange(attack, isCritical ? 52 : 12, most + 2);
        Assert.Equal(multiply - 3, CalcMaster.GetCalc("Multiply6_a")(status));
    }

    /// <summary>The target has 400 of 400 HP, or as many as are given; B is 40 unless the case says otherwise.</summary>
    [Theory]
    [InlineData("Add_HpRatio", "GRAVITON", 8, 400, AddStatusCalcType.DamageConfirm, 200)]
    [InlineData("Add_Return", "AURA", 4, 399, AddStatusCalcType.DamageConfirm, 99)]
    [InlineData("Add_Static", "STATIC", 40, 400, AddStatusCalcType.DamageConfirm, 40 + 5 * 256)]
    [InlineData("Add_Margin", "MARGIN_DAMAGE", 0, 400, AddStatusCalcType.DamageConfirm, 200)]
    [InlineData("Add_Dying", "SET_HP", 0, 9, AddStatusCalcType.DamageConfirm, 8)]
    [InlineData("Add_Dying", "SET_HP", 0, 1, AddStatusCalcType.Miss, 0)]
    [InlineData("Add_Capture", "CAPTURE", 0, 50, AddStatusCalcType.Hit, 0)]
    [InlineData("Add_Capture", "CAPTURE", 0, 51, AddStatusCalcType.Miss, 0)]
    [InlineData("Add_Requiem", "REQUIEM", 0, 400, AddStatusCalcType.Miss, 0)]
    [InlineData("Add_CureDead", "CURE_DEAD", 0, 400, AddStatusCalcType.Miss, 0)]
    [InlineData("Add_Breath", "BREATH1", 4, 100, AddStatusCalcType.DamageConfirm, 100)]
    public void Steps_by_worked_numbers(string name, string key, int b, int hp, AddStatusCalcType type, int amount)
    {
        // The amounts fit these sums: 400 x 8 / 16 = 200 for GRAVITON; 399 x 4 / 16 = 99, cut from
        // 99.75, for AURA; B + 256 x C for STATIC; the user's lost 500 - 300 for MARGIN_DAMAGE.
        // SET_HP leaves 1 HP and misses if no more is left. CAPTURE works up to an eighth of 400,
        // which is 50.
        var status = Status(key, b: b);
        status.target.CurrentHP = hp;
        var result = CalcMaster.GetAddCalc(name)(status);
        Assert.Equal((type, amount), (result.calcType, result.Fixeddamage));
    }

    [Theory]
    [InlineData(5, 15, true), InlineData(5, 12, false), InlineData(0, 12, false)]
    public void Some_spells_reach_every_fifth_level(int a, int level, bool isHit)
    {
        // A is the divisor: level 15 is a multiple of 5, level 12 is not. With A at 0 a miss is
        // expected, not a division by zero.
        var status = Status(Duel.Enemy(user), Duel.Enemy(new() { Lv = level, Hp = 10 }), "LEV_FLARE", a, 0, 0);
        Assert.Equal(isHit ? AddStatusCalcType.Hit : AddStatusCalcType.Miss, CalcMaster.GetAddCalc("Add_Level")(status).calcType);
    }

    /// <summary>Every key that the game's data uses, and what each of them leads to.</summary>
    [Fact]
    public void All_keys_of_the_game_are_known()
    {
        var used = MasterManager
            .GetList<Ability>()
            .Select(a => a.ProcessProg)
            .Concat(Vorn.Battle.BattleExtraDesc.Current.weapon_prog_list.Select(w => w.weapon_prog))
            .Concat(Vorn.Battle.BattleExtraDesc.Current.item_prog_list.Select(i => i.item_prog));
        Assert.Equal(112, CalcMaster.Keys.Count);
        // Unknown keys in the data are allowed just for the names listed here; any other one is
        // left over and fails.
        Assert.Empty(used.Distinct().Except(CalcMaster.Keys).Except(["", MasterManager.NoneData, "WYVERN_GRASS", "UN_REVERSE", "DREVAN"]));
        Assert.Equal(["CURE_DEAD", "CURE_DEAD_MP", "ZOMBIE"], CalcMaster.Keys.Where(CalcMaster.IsUnableFightRecovery));
        // The order counts as well as the names.
        Assert.Equal(["Add_AllHit", "Add_Return", "Add_Grandcross"], CalcMaster.GetProgList("GRANDCROSS").Steps.Select(s => s.Name));
    }
}
