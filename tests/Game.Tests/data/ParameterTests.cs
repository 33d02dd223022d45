/*
 * Checks how a character's values are put together from layers and where they are cut off. The
 * constructor writes a small table of limits and conditions and builds one member with round
 * numbers, so that each expected value can be worked out by hand. The tests then change single
 * layers through Parameter and compare natural with confirmed values, rates with percentages, and
 * a member with his copy. Dispose replaces the shared ProviderManager, which one test gives a
 * provider of its own.
 */
using Serial;
using Serial.Template.Management;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Game.Tests.Data;

public sealed class ParameterTests : IDisposable
{
    /// <summary>
    /// Each entry becomes a row with its index in front and a 0 behind: the first one turns into
    /// 0,MAX_LV,99,0. The expected numbers in the tests rest on these values.
    /// </summary>
    static readonly string[] limits =
    [
        "MAX_LV=99",
        "MAX_HP=9999",
        "MAX_MP=999",
        "MAX_EXP=5000",
        "MAX_STRNGTH=99",
        "MAX_VITALITY=99",
        "MAX_AGILITY=99",
        "MAX_MAGIC=99",
        "MAX_ATTACK=255",
        "MAX_MP_ENEMY=500",
        "MAX_ATTACK_SPEED=255",
        "MAX_EVASION_RATE=80",
        "MAX_EVASION_RATE_PERCENTAGE=90",
        "MAX_ACCURACY_TIMES=8",
        "MAX_MAGICAL_TIMES=9",
        "RATE_HAVE_NEAR_DEATH=4",
        "BATTLE_ATTACK_SPEED_BASIC_VALUE=1",
        "MAX_ABILITY_DISTURBED_RATE=100",
    ];

    readonly OwnedCharacterData member;

    public ParameterTests()
    {
        Tables.Use<GameConstantInt>([.. limits.Select((l, i) => $"{i},{l.Replace('=', ',')},0")]);
        // Condition 4 is the one for little life. Condition 8 points to erase group 2, whose only
        // row names condition 7, so 8 hides 7.
        Tables.Fill<Condition>("id=4 condition_type=4", "id=7", "id=8 erase_condition_group_id=2");
        Tables.Fill<EraseConditionGroup>("id=1 group_id=2 type_id=6 erase_condition=7");
        member = new(
            new CharacterStatus
            {
                Id = 1,
                Hp = 100,
                Mp = 20,
                Strength = 90,
                Exp = 100,
                DominantArm = 1,
                MagicalTimes1 = 3,
            }
        );
    }

    public void Dispose() => ProviderManager.Instance = new();

    PlayerCharacterParameter Parameter => member.Parameter;

    [Fact]
    public void A_level_has_a_limit_above_only()
    {
        Parameter.AddtionalLevel = 99;
        Parameter.TemporaryLevel = 10;
        Assert.Equal(99, Parameter.ConfirmedLevel());
        Parameter.TemporaryLevel = -120;
        // The natural level stays at 99 while the confirmed one is 99 - 120 = -21, so nothing
        // stops it at 0 or 1.
        Assert.Equal((-21, 99), (Parameter.ConfirmedLevel(), Parameter.NaturalLevel()));
    }

    [Fact]
    public void Layers_add_up_to_the_limit()
    {
        Parameter.AddtionalPower = 3;
        Parameter.CorrectionParameter.Strength = 2;
        Parameter.Equipment.Strength = 3;
        // The natural power is 90 + 3 + 2 = 95 and leaves equipment out; the confirmed one adds
        // its 3 and gives 98. With 50 more it would be 148 and is cut to 99.
        Assert.Equal((95, 98), (Parameter.NaturalPower(), Parameter.ConfirmedPower()));
        Parameter.TemporaryPower = 50;
        Assert.Equal(99, Parameter.ConfirmedPower());
        Parameter.AddionalAccuracyCount = 12;
        Assert.Equal(8, Parameter.ConfirmedAccuracyCount()); // a limit
        Parameter.AddtionalMagicDefenseCount = 12;
        Assert.Equal(12, Parameter.ConfirmedMagicDefenseCount()); // none
    }

    /// <summary>
    /// Gives a fixed evasion rate of 40, so that the percentages do not depend on other values of
    /// the member.
    /// </summary>
    sealed class Nimble : ParameterProviderBase
    {
        public override int GetEvasionRate(OwnedCharacterData data) => 40;
    }

    [Fact]
    public void Rates_are_a_percentage_of_their_limit()
    {
        ProviderManager.Instance.SetupProvider(new Nimble());
        // True asks for the rate itself, false for its share of MAX_EVASION_RATE: 40 of 80 is 50
        // percent.
        Assert.Equal((40, 50), (Parameter.ConfirmedEvasionRate(true), Parameter.ConfirmedEvasionRate(false)));
        Assert.Equal(
            (40, 50),
            (
                ParameterUtility.GetValue(member, ParameterType.EvasionRate, true),
                ParameterUtility.GetNaturalValue(member, ParameterType.EvasionRate)
            )
        );
        Parameter.TemporaryEvasionRate = 40;
        // 40 + 40 reaches the limit of 80, which would be 100 percent, but
        // MAX_EVASION_RATE_PERCENTAGE stops it at 90.
        Assert.Equal(90, Parameter.ConfirmedEvasionRate(false));
        Parameter.TemporaryAbilityDisturbedRate = 30;
        Assert.Equal(0, Parameter.ConfirmedAbilityDisturbedRate(false)); // its own limit has no row
        // A limit of 0 is not divided by: anything above it counts as 100 percent, and nothing of
        // nothing as 0.
        Assert.Equal((100, 0), (PlayerCharacterParameter.GetPercentage(5, 0), PlayerCharacterParameter.GetPercentage(0, 0)));
    }

    /// <summary>
    /// The border is a quarter of 100 HP, from RATE_HAVE_NEAR_DEATH=4: 26 is above it and 25 on it.
    /// The third row is stored as 0, which no longer counts as dying.
    /// </summary>
    [Theory]
    [InlineData(26, false)]
    [InlineData(25, true)]
    [InlineData(-5, false)]
    public void Little_life_is_dying(int hp, bool dying)
    {
        Parameter.CurrentHP = hp;
        Assert.Equal(Math.Max(hp, 0), Parameter.CurrentHP);
        Assert.Equal(dying, Parameter.CurrentConditionList.Exists(c => c.Id == 4));
        // Setting HP also keeps the conditions up to date: 500 is cut to the maximum of 100, and
        // the dying condition goes by itself.
        Parameter.CurrentHP = 500;
        Assert.Equal(100, Parameter.CurrentHP);
        Assert.Empty(Parameter.CurrentConditionList);
    }

    [Fact]
    public void An_enemy_may_have_more_mp_than_its_own_but_not_than_all()
    {
        // 400 is far above the enemy's own 10 MP and is still kept; only MAX_MP_ENEMY, 500, cuts
        // it off.
        var enemy = new EnemyCharacterParameter(new() { Mp = 10, AbilityDefense = 30 }) { CurrentMP = 400 };
        Assert.Equal(400, enemy.CurrentMP);
        enemy.CurrentMP = 501;
        Assert.Equal(500, enemy.CurrentMP);
        enemy.TemporaryAttackSpeed = -100;
        // The basic value is 1 and the limit 255, so the change is held between -1 and 254 and the
        // sum between 0 and 255.
        Assert.Equal(-1, enemy.TemporaryAttackSpeed);
        enemy.TemporaryAttackSpeed = 1000;
        Assert.Equal(254, enemy.TemporaryAttackSpeed);
        Assert.Equal(30, enemy.ConfirmedMagicDefenseCount());
    }

    [Fact]
    public void One_condition_hides_another_from_the_confirmed_list()
    {
        Parameter.CurrentConditionList.AddRange([MasterManager.GetData<Condition>(7)!, MasterManager.GetData<Condition>(8)!]);
        var confirmed = Parameter.ConfirmedConditionList();
        Assert.Equal([8], confirmed.Select(c => c.Id));
        // Asking twice without a change in between has to return the same list object, not merely
        // an equal one.
        Assert.Same(confirmed, Parameter.ConfirmedConditionList());
    }

    [Fact]
    public void A_saved_member_comes_back_with_all_gains()
    {
        // The rows must exist before the ability is looked up. Further down the maximum HP is
        // raised by 50 before the current HP is set to 140, which would otherwise be cut to 100;
        // the quotes and the backslash in the name try out the escaping.
        Tables.Fill<Ability>("id=5 ability_lv=2");
        Tables.Fill<Content>("id=50 type_id=4 type_value=5");
        (member.Id, member.Name, member.JobId, member.AdditionalExp) = (3, "\"Ann\"\\", 2, 7000);
        (Parameter.AddtionalMaxHp, Parameter.AddionalWeight, Parameter.AddtionalDefenseCount) = (50, 3, 4);
        (Parameter.CurrentHP, Parameter.CurrentMP) = (140, 5);
        Parameter.CurrentConditionList.Add(MasterManager.GetData<Condition>(8)!);
        Parameter.CurrentMpCountList[1] = 2;
        var ability = new OwnedAbility(MasterManager.GetData<Ability>(5)!, MasterManager.GetData<Content>(50), 9);
        member.OwnedAbilityList.Add(ability);
        member.OwnedAbilitySlotDataList[1].SetAbility(2, ability);
        // The 7000 given above are cut to MAX_EXP, and so is the sum with the 100 that the member
        // started with.
        Assert.Equal((5000, 5000), (member.AdditionalExp, member.CurrentExp));

        var copy = new OwnedCharacterData(member);
        Assert.Equal(member.ToJSON(), copy.ToJSON());
        // Equal text does not show whether the two share objects. Changing the copy and finding 50
        // and 9 still in the first member does.
        copy.Parameter.AddtionalMaxHp = 0;
        copy.OwnedAbilityList[0].SkillLevel = 1;
        Assert.Equal((50, 9), (Parameter.AddtionalMaxHp, ability.SkillLevel));
    }
}
