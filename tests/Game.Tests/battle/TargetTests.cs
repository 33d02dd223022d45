/*
 * Checks how TargetFunction turns the targets that were chosen for an act into those it hits. Each
 * test builds an act on a Skirmish, gives some units conditions, and compares the result as a
 * short string of names. Unit, Units and Suffer read that notation and Names writes it, so one row
 * holds a whole case. Covered are the fallen and confused, mirrors, cures that look for a
 * condition, and friends who step in for each other.
 */
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Management;
using static Game.Tests.Battle.Skirmish;
using static Vorn.Battle.BattleActData;

namespace Game.Tests.Battle;

/// <summary>Whom an act hits in the end. H and F are the party, 1 to 3 the monsters, "F:5" has condition 5.</summary>
public sealed class TargetTests : IDisposable
{
    /// <summary>
    /// Ids of conditions. The rows of the theories write such numbers out, so both must agree with
    /// the master data.
    /// </summary>
    const int fallen = 5,
        stone = 11,
        mirror = 120;

    readonly Skirmish skirmish = new();

    public void Dispose() => skirmish.Dispose();

    BattleUnitData Unit(char name) =>
        name switch
        {
            'H' => skirmish.Hero,
            'F' => skirmish.Friend,
            _ => skirmish.Enemies[name - '1'],
        };

    BattleUnitData[] Units(string names) => [.. names.Select(Unit)];

    /// <summary>
    /// Goes through the five names in a fixed order, so neither the order of the targets nor a
    /// target listed twice shows in the result.
    /// </summary>
    string Names(BattleActData act) => string.Concat("HF123".Where(n => act.TargetUnitDatas.Contains(Unit(n))));

    void Suffer(string conditions)
    {
        // The name is the first character and the id starts after the colon: "F:5 H:12" gives 5 to
        // F and 12 to H. An empty string gives nothing to anybody.
        foreach (string c in conditions.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Of(Unit(c[0])).CurrentConditionList.Add(MasterManager.GetData<Condition>(int.Parse(c[2..]))!);
    }

    /// <summary>
    /// Built by hand instead of read from the master data, so that only the given traits differ
    /// between cases. A function group also switches SystemId from 3 to 1.
    /// </summary>
    static Ability Spell(AbilityRangeType range, int invalidReflection = 0, int type = 2, int group = 0) =>
        new()
        {
            Id = 9000,
            TypeId = type,
            SystemId = group == 0 ? 3 : 1,
            RengeId = (int)range,
            InvalidReflection = invalidReflection,
            BattleFunctionGroupId = group,
        };

    BattleActData Act(char user, string targets, Ability ability, TargetType type = TargetType.Non) =>
        new(Unit(user), Units(targets), null, [ability], ActType.Normal, type);

    /// <summary>
    /// Each row reads: user, chosen targets, range, conditions, and who is hit. In the last one
    /// monster 1 means H and F; F's mirror sends his share back to 1 while H is hit as usual, hence
    /// "H1".
    /// </summary>
    [Theory]
    [InlineData('H', "2", AbilityRangeType.SingleEnemy, "", "2")]
    [InlineData('H', "2", AbilityRangeType.SingleEnemy, "2:5", "1")] // the next one
    [InlineData('H', "2", AbilityRangeType.SingleEnemy, "1:5 2:5", "3")]
    [InlineData('1', "H", AbilityRangeType.SingleEnemy, "H:5", "F")]
    [InlineData('H', "F", AbilityRangeType.SingleMember, "F:5", "H")]
    [InlineData('H', "F", AbilityRangeType.SingleEnemy, "F:5", "1")] // who meant to wake one friend strikes no other
    [InlineData('H', "F", AbilityRangeType.SingleEnemy, "F:5 H:12", "H")]
    [InlineData('H', "123", AbilityRangeType.AllEnemy, "2:5", "13")]
    [InlineData('1', "HF", AbilityRangeType.AllEnemy, "", "HF")]
    [InlineData('1', "HF", AbilityRangeType.OneSide, "", "HF")] // all of them, for what may be for one as well
    [InlineData('1', "23", AbilityRangeType.OneSide, "3:5", "12")]
    [InlineData('1', "HF", AbilityRangeType.OneSide, "1:12", "123")]
    [InlineData('H', "HF", AbilityRangeType.AllMember, "F:5", "H")]
    [InlineData('H', "123", AbilityRangeType.AllEnemy, "H:12", "HF")] // the confused strike at their own
    [InlineData('H', "HF", AbilityRangeType.AllMember, "H:12", "123")]
    [InlineData('1', "23", AbilityRangeType.AllTargetOtherSelf, "2:5", "3")]
    [InlineData('1', "2", AbilityRangeType.AllTargetOtherSelf, "2:5", "3")]
    [InlineData('H', "2", AbilityRangeType.SingleEnemy, "2:120", "H")] // thrown back
    [InlineData('1', "HF", AbilityRangeType.AllEnemy, "F:120", "H1")]
    public void Targets_are_settled_when_the_act_takes_place(
        char user,
        string chosen,
        AbilityRangeType range,
        string conditions,
        string hit
    )
    {
        // The act is made before anybody suffers, so its targets were valid when chosen and have
        // to be settled anew afterwards.
        var act = Act(user, chosen, Spell(range));
        Suffer(conditions);
        Assert.Equal(hit, Names(TargetFunction.CommonExtractTarget(act)));
    }

    [Fact]
    public void What_friends_throw_at_a_mirror_goes_to_the_other_side()
    {
        Suffer($"F:{mirror}");
        var act = TargetFunction.CommonExtractTarget(Act('H', "F", Spell(AbilityRangeType.SingleMember)));
        // Any monster will do, so only its type is checked. The act also keeps F twice: as the one
        // it was meant for and as the one who threw it back.
        Assert.IsType<BattleEnemyData>(Assert.Single(act.TargetUnitDatas));
        Assert.Equal((Unit('F'), Unit('F')), (act.BeforeTargetUnitDatas[0], act.ReflectUnitDatas![0]));
        // With InvalidReflection at 1 the same mirror is ignored and F is hit.
        Assert.Equal("F", Names(TargetFunction.CommonExtractTarget(Act('H', "F", Spell(AbilityRangeType.SingleMember, 1)))));
    }

    /// <summary>Blows and cordials don't, nor what somebody does to himself.</summary>
    [Fact]
    public void Spells_skip_off_a_millpond()
    {
        Suffer($"F:{mirror}");
        // The target is F in each case; only the user and the ability change. A result equal to
        // the user's own name means that it was thrown back.
        string Hit(char user, int ability) =>
            Names(TargetFunction.CommonExtractTarget(Act(user, "F", MasterManager.GetData<Ability>(ability)!)));
        Assert.Equal("1", Hit('1', Rows.Ability.gust));
        Assert.Equal("F", Hit('1', Rows.Ability.blow));
        Assert.Equal("F", Hit('F', Rows.Ability.brace));
        Assert.Equal("F", Hit('F', Rows.Ability.two_bells));
        var cordial = new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(Rows.Content.red_cordial)!, 1)!;
        Assert.Equal("F", Names(TargetFunction.CommonExtractTarget(new(Unit('H'), Units("F"), null, [cordial], ActType.Normal))));
    }

    [Fact]
    public void Cures_find_those_who_need_them()
    {
        // Looks up the first group whose second function cures condition 11, so the test doesn't
        // depend on that group's id.
        int cure = MasterManager
            .GetList<FunctionGroup>()
            .First(g => g.Function2Id == (int)FunctionType.RecoveryCondition && g.Function2Value1 == stone)
            .Id;
        Suffer($"F:{stone} 3:{fallen}");
        // The same choice ends in two ways: an ordinary act passes over F, who has condition 11,
        // and goes to H, while one that cures this condition stays with F.
        Assert.Equal("H", Names(TargetFunction.CommonExtractTarget(Act('H', "F", Spell(AbilityRangeType.SingleMember)))));
        Assert.Equal("F", Names(TargetFunction.CommonExtractTarget(Act('H', "F", Spell(AbilityRangeType.SingleMember, group: cure)))));
        Assert.Equal("F", Names(TargetFunction.RecoveryConditionExtractTarget(Act('H', "F", Spell(AbilityRangeType.SingleMember)), stone)));
        Assert.Equal(
            "3",
            Names(TargetFunction.RecoveryConditionExtractTarget(Act('1', "2", Spell(AbilityRangeType.SingleMember)), fallen))
        );
        Assert.Equal("1", Names(TargetFunction.RecoveryConditionExtractTarget(Act('1', "2", Spell(AbilityRangeType.SingleMember)), stone)));
    }

    /// <summary>
    /// Conditions need each other: 81 on H with 97 on F makes F step in, but not once F has
    /// condition 5 as well. 34 on F does nothing until H has condition 4.
    /// </summary>
    [Theory]
    [InlineData("", "H")]
    [InlineData("H:81 F:97", "F")] // a decoy and his guard
    [InlineData("H:81 F:97 F:5", "H")]
    [InlineData("F:34", "H")]
    [InlineData("H:4 F:34", "F")] // the dying get help
    public void One_steps_in_for_another(string conditions, string hit)
    {
        Suffer(conditions);
        var act = TargetFunction.ProtectExtractTarget(Act('1', "H", Spell(AbilityRangeType.SingleEnemy)));
        // If F steps in, the act remembers H as the one protected; if H is hit himself, nobody is
        // recorded.
        Assert.Equal((hit, hit == "H" ? null : Unit('H')), (Names(act), act.ProtectedTarget));
        Assert.Equal("H", Names(TargetFunction.ProtectExtractTarget(Act('F', "H", Spell(AbilityRangeType.SingleEnemy))))); // not against friends
    }
}
