/*
 * Runs the transitions that lead from a map into a battle and checks in which order they call the
 * battle. The steps have an order: a picture of the map is taken, SetAnimation begins the
 * transition, Show is asked until it is true, BattleReady hands the battle over, and
 * IsFinishedAnimation tells the end. The nested Battle does no fighting but writes down the calls
 * it gets. A transition with broken assets has to be refused at the start.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.InGame.Effects;

namespace Vorn.Tests;

/// <summary>The ways into battles, from a real map, with a battle that only has a ground.</summary>
[Trait("Speed", "Slow")]
public sealed partial class EncountEffectTests
{
    sealed partial class Battle : IBattleEncountAccessor
    {
        public readonly List<string> Calls = [];
        public partial Node Ground { get; set; }

        public Node? GetBackGroundObject() => Ground;

        public void StartInBattleAnim() => Calls.Add("in");

        /// <summary>
        /// True at once, so that the transition need not wait for the battle's entrance.
        /// </summary>
        public bool IsEndInBattle() => true;

        public void StartBattle() => Calls.Add("start");

        /// <summary>
        /// Notes whose units are meant but not isPlay, so showing and hiding would look the same in
        /// the list.
        /// </summary>
        public void PlayEntity(Vorn.Battle.UnitType unitType, bool isPlay) => Calls.Add($"{unitType}");
    }

    [Fact]
    public void A_fight_begins_without_a_transition_that_is_broken()
    {
        using var field = new PlayedField();
        var effect = MasterManager.GetList<EncountEffect>().First(e => e.AssetName == EncountEffectManager.AssetNameScreenScale);
        Assets.Release($"encounters/{effect.AssetName}/EncountTemplate.tree");
        // With the template released and an empty controller put in, SetAnimation answers false.
        // The manager must then count as finished, or whoever waits for it would wait forever.
        Assets.Put($"encounters/{effect.AssetName}/fall.anim", new Controller("broken.anim", ""));
        Assert.False(EncountEffectManager.Instance!.SetAnimation(null, null, effect.Id, false, useMapBgm: true));
        Assert.True(EncountEffectManager.Instance.IsFinishedAnimation());
    }

    [Fact]
    public void Every_transition_shows_the_map_gives_way_and_begins_the_battle()
    {
        using var field = new PlayedField();
        var (map, entities) = (PlayedField.Map, Interpreter.Integrator.Instance!.entityAccessor!);
        var manager = EncountEffectManager.Instance!;
        foreach (var effect in MasterManager.GetList<EncountEffect>())
        {
            var battle = new Battle { Ground = Assets.Get<Template>("battle/bg_meadow/BgTemplate.tree")!.Copy() };
            var picture = map.CreateScreenShot(
                EncountEffectManager.GetScreenShotScale(effect),
                effect.Id == 3,
                (float height, float aspect, ref float w, ref float h, ref float ortho) =>
                    EncountEffectManager.ScreenShotOverrideChangeSize(effect, height, aspect, ref w, ref h, ref ortho)
            );
            Assert.True(manager.SetAnimation(entities, picture, effect.Id, effect.Id == 3, useMapBgm: false));
            manager.SetSettingData(entities);
            Assert.False(manager.IsFinishedAnimation());
            field.Host.Until(manager.Show, 1);
            manager.BattleReady(battle);
            field.Host.Until(manager.IsFinishedAnimation, 3);
            // The boss transition also plays the enemies, and does so before the battle's
            // entrance.
            Assert.Equal(
                effect.AssetName == EncountEffectManager.AssetNameBossEc ? ["Enemy", "in", "start"] : ["in", "start"],
                battle.Calls
            );
            // The ground is this test's own copy, and goes before the next transition brings
            // another.
            battle.Ground.Destroy();
        }
    }
}
