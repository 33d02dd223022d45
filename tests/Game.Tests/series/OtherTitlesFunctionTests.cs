/*
 * Runs single battle functions against the units of a Skirmish, without playing whole turns. The
 * constructor puts function groups into the master tables, and Act wraps one ability and its
 * targets into an act of the hero. Each test hands such an act to a function and then reads
 * damage, hit points, a count of functions or conditions. The skirmish is a field, so it exists
 * before the constructor's body fills the tables.
 */
using Engine;
using Game.Tests.Battle;
using Game.Tests.Data;
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;

namespace Game.Tests.Series;

/// <summary>Functions of whole acts that the tables of other titles name.</summary>
public sealed class OtherTitlesFunctionTests : IDisposable
{
    /// <summary>
    /// Ids that tie the tables to the tests: the first three are rows of FunctionGroup, the last
    /// two are conditions that those rows add.
    /// </summary>
    const int spell = 1,
        forOne = 2,
        forAll = 3,
        queasy = Rows.Condition.queasy,
        knotted = Rows.Condition.knotted;

    readonly Skirmish skirmish = new();

    /// <summary>
    /// Rows 20 and 30 have the same function type and differ only in their value, which lets the
    /// test of worn things tell a repeated group from a second one.
    /// </summary>
    public OtherTitlesFunctionTests() =>
        Tables.Fill<FunctionGroup>(
            $"id={spell} function1_id={(int)FunctionType.Magic}",
            $"id={forOne} function1_id={(int)FunctionType.AddCondition} function1_value1={queasy} function1_value2=1",
            $"id={forAll} function1_id={(int)FunctionType.AddCondition} function1_value1={knotted} function1_value2=1",
            $"id=20 function1_id={(int)FunctionType.MagicDuplation} function1_value1=20",
            $"id=30 function1_id={(int)FunctionType.MagicDuplation} function1_value1=30"
        );

    public void Dispose() => skirmish.Dispose();

    BattleActData Act(Ability ability, params BattleUnitData[] targets) =>
        new(skirmish.Hero, targets, null, [ability], BattleActData.ActType.Normal);

    /// <summary>A spell of fire that has taken its share already, and half as much on top.</summary>
    [Theory]
    [InlineData(5000, AttributeType.Non, 7500)]
    [InlineData(8000, AttributeType.Non, 9999)] // no more than battles show
    [InlineData(5000, AttributeType.Flame, 7500)]
    [InlineData(5000, AttributeType.Water, 5000)]
    public void Spells_are_multiplied(int damage, AttributeType raised, int shown)
    {
        var enemy = skirmish.Enemies[0];
        Of(enemy).BaseMaxHp = 20000;
        // The first share of damage is taken off by hand: with 5000 the enemy starts at 15000. The
        // end value of 12500 then shows that only the further 2500 were taken.
        Of(enemy).CurrentHP = 20000 - damage;
        var result = new CalcResult();
        result.SetStatus(damage, HitType.Hit);
        OrderedMap<BattleUnitData, ICalcResult> results = new([KeyValuePair.Create<BattleUnitData, ICalcResult>(enemy, result)]);

        var multiplied = new BattleFunctionMagicDuplation();
        // An attribute without a row in AttributeGroup gives group 0, and so does a row whose
        // group is 0.
        int group = MasterManager.GetList<AttributeGroup>().FirstOrDefault(g => g.AttributeId == (int)raised)?.GroupId ?? 0;
        // 50 is the share added in percent: 5000 becomes 7500, while 8000 would become 12000 and
        // is held at 9999.
        multiplied.SetValue(group, 50, 0, FunctionType.MagicDuplation);
        // The spell itself is always of flame, so raising water must leave the 5000 as they are.
        multiplied.Init(Act(new() { BattleFunctionGroupId = spell, AttributeId = (int)AttributeType.Flame }, enemy), results, []);
        multiplied.HitCalc();
        multiplied.UpdateParameter();
        Assert.Equal((shown, 20000 - shown), (result.GetValue(false), Of(enemy).CurrentHP));
    }

    [Theory]
    [InlineData(20, 20, 1), InlineData(20, 30, 2)]
    public void Two_things_that_multiply_the_same_count_once(int right, int left, int functions)
    {
        var worn = skirmish.Hero.ownedCharacterData!.EquipmentData;
        // Whatever the hero wears from the start would add to the count.
        worn.Clear();
        foreach (var (slot, group) in new[] { (EquipSlotType.Slot1, right), (EquipSlotType.Slot2, left) })
            worn[slot] = new(new Content { TypeId = (int)ContentType.Weapon }, new Weapon { WearFunctionGroupId = group }, 1, null);
        // Groups 20 and 20 give one function, 20 and 30 give two.
        Assert.Equal(functions, new BattleFunctionMgaicDask().GetWearFunction(Act(new(), skirmish.Enemies)).Count);
    }

    [Theory]
    [InlineData(AbilityRangeType.SingleEnemy, 1, queasy), InlineData(AbilityRangeType.AllEnemy, 3, knotted)]
    public void One_target_meets_something_else_than_a_whole_side(AbilityRangeType range, int targets, int condition)
    {
        var act = Act(new() { RengeId = (int)range, BattleFunctionGroupId = spell }, skirmish.Enemies[..targets]);
        var function = new DifferentRangeFunctionInBattle();
        // The first value is the group for a single target, the second the group for a whole side.
        function.SetValue(forOne, forAll, 0, FunctionType.DifferentRange);
        function.Init(act, [], []);
        new FunctionGroupInfo(act) { baseFunctions = [function] }.HitCalc(false, false);
        // Conditions are gathered from all enemies and not just from the targets, so one that
        // lands on a bystander makes the list too long.
        Assert.Equal(
            Enumerable.Repeat(condition, targets),
            skirmish.Enemies.SelectMany(e => Of(e).CurrentConditionList.Select(static c => c.Id))
        );
    }
}
