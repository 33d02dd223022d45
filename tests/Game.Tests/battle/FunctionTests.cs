using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;
namespace Game.Tests.Battle;

/// <summary>What whole acts do to those who fight.</summary>
public sealed class FunctionTests : IDisposable
{
    readonly Skirmish skirmish = new();
    public void Dispose() => skirmish.Dispose();

    BattlePlayerData Hero => skirmish.Hero;
    BattlePlayerData Friend => skirmish.Friend;
    BattleEnemyData[] Enemies => skirmish.Enemies;

    [Fact]
    public void A_stroke_hurts_one()
    {
        var group = skirmish.Do(Hero, MasterManager.GetData<Ability>(1)!, Enemies[1]);
        var result = group.GetCalcResult(Enemies[1])!;
        Assert.Equal(HitType.Hit, result.GetHitType());
        Assert.True(result.GetValue(false) > 0);
        Assert.Equal((500, 500 - result.GetValue(false), 500), (Of(Enemies[0]).CurrentHP, Of(Enemies[1]).CurrentHP, Of(Enemies[2]).CurrentHP));
    }

    [Fact]
    public void Every_ability_and_every_thing_can_be_used_by_anybody_on_anybody()
    {
        foreach (var ability in MasterManager.GetList<Ability>().Where(a => a.BattleFunctionGroupId != 0))
            foreach (BattleUnitData user in new BattleUnitData[] { Hero, Enemies[0] })
                foreach (BattleUnitData target in new BattleUnitData[] { Friend, Enemies[1] })
                    Try($"ability {ability.Id} by {user.GetType().Name} on {target.GetType().Name}", () => skirmish.Do(user, ability, target));
        foreach (var content in MasterManager.GetList<Content>())
            if (new OwnedItemClient().CreateOwnedItem(content, 1) is { BattleFunctionGroupId: not 0 } item)
                foreach (BattleUnitData target in new BattleUnitData[] { Friend, Enemies[1] }) Try($"thing {content.Id} on {target.GetType().Name}", () => skirmish.Use(Hero, item, target));
        static void Try(string what, System.Action act)
        {
            try { act(); }
            catch (Exception e) { throw new InvalidOperationException(what, e); }
        }
    }
}
