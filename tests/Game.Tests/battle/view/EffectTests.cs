/*
 * Checks that battle effects hit, end and show on the right units. One test runs the effect
 * prefabs that the asset table names, one looks through the templates of striking abilities
 * without running them, and one tries single parts built by Part. A part must get its settings and
 * action before Init or the first update, and from then on EffectUpdate is handed the time since
 * the effect began, while the host's steps move the particles.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace Game.Tests;

[Trait("Speed", "Slow")]
public sealed class EffectTests
{
    /// <summary>
    /// Builds the least a part needs, a node with particles that burst once. The settings are
    /// applied here so that they are in place when the caller runs Init.
    /// </summary>
    static EffectPositionInfo Part(Action<EffectPositionInfo>? set = null)
    {
        var part = new Node("part").Add<EffectPositionInfo>();
        part.Node.Add<Particles>().Burst = 1;
        set?.Invoke(part);
        return part;
    }

    /// <summary>
    /// Groups for which no hit is expected; every other effect must hit exactly once.
    /// </summary>
    static readonly string[] strikeNobody = ["effect_leap", "effect_landing"];

    /// <summary>The fight waits until everything of an effect is over, and damage is shown when it hits.</summary>
    [Fact]
    public void All_effects_that_tables_name_hit_and_end()
    {
        using var host = new Host(new() { Hidden = true });
        foreach (string group in Assets.Table.Groups.Where(g => g.StartsWith("effect_")))
        {
            var root = Assets.Get<Template>(Assets.Table.Find(group, "Prefabs/EffectPrefab")!)!.Copy();
            root.Active = true;
            var (parts, streams, hits, time) = (root.Gather<EffectPositionInfo>(asleep: true), root.Gather<Particles>(asleep: true), 0, 0f);
            foreach (var part in parts)
                part.Init(new(32, 32), isReverse: false, isFirst: true);
            // Only the first part with a sound delay above zero gets the counter. An effect
            // without such a part counts 0 hits, which passes only for the groups in strikeNobody.
            parts.Find(p => p.DelaySeTime > 0)?.SetPlayedAction(() => hits++);
            // Every part is told the same time, counted from zero, and the effect has 2.5 seconds
            // to finish.
            for (; time < 2.5f; time += Clock.Game.Delta)
            {
                host.Step();
                foreach (var part in parts)
                    part.EffectUpdate(time);
            }
            Assert.True(hits == (strikeNobody.Contains(group) ? 0 : 1), $"{group} hits {hits} times");
            // A part that still waits for its delay has its particles paused, so paused counts as
            // not ended. The check on Count keeps an effect without particles from passing.
            Assert.True(streams.Count > 0 && streams.Find(s => s.IsPlaying || s.IsPaused) == null, $"{group} does not end");
            root.Destroy();
        }
    }

    /// <summary>An aura is seen around whoever acts. With craft on a blade, its effect is that of the blow.</summary>
    [Fact]
    public void Blows_are_seen_on_those_whom_they_hit()
    {
        using var host = new Host(new() { Hidden = true });
        // A JumpUp ability can get in only through its system id, and the second filter takes it
        // out again.
        var strikes = MasterManager
            .GetList<Ability>()
            .Where(a => a.TypeId == (int)AbilityType.MagicSword || a.SystemId == (int)AbilitySystemType.Attack)
            .Where(a => a.TypeId != (int)AbilityType.JumpUp);
        // Abilities without a row for their effect are passed over.
        foreach (var ability in strikes)
            if (MasterManager.GetData<BattleEffectAsset>(ability.BattleEffectAssetId) is { } effect)
                Assert.True(
                    Assets
                        .Get<Template>(Assets.Table.Find(effect.AssetName, "Prefabs/EffectPrefab")!)!
                        .Root.Gather<EffectPositionInfo>(asleep: true)
                        .Find(p => p.usageType != UsageType.Aura) != null,
                    $"{ability.Id} shows {effect.AssetName} on its user alone"
                );
    }

    [Fact]
    public void A_part_waits_grows_on_large_units_and_may_be_there_for_the_first_target_alone()
    {
        using var host = new Host(new() { Hidden = true });
        // Only the width differs: 63 keeps scale 1, and 64 is the first to grow to 1.5.
        foreach (var (width, height, scale) in new[] { (63, 64, 1f), (64, 64, 1.5f) })
        {
            var part = Part(p => p.isScaleUp = true);
            part.Init(new(width, height), isReverse: false, isFirst: true);
            Assert.Equal(new Vector3(scale), part.Node.Scale);
        }

        // With a delay of .5 the particles are paused at .4 and play from .5 on.
        var late = Part(p => p.delayViewTime = .5f);
        int hits = 0;
        late.SetPlayedAction(() => hits++);
        late.SetPlayedAction(() => hits += 10); // the first one counts
        late.Init(default, isReverse: false, isFirst: true);
        host.Step();
        late.EffectUpdate(.4f);
        Assert.True(late.ParticleSystems[0]!.IsPaused);
        late.EffectUpdate(.5f);
        late.EffectUpdate(.6f);
        Assert.True(late.ParticleSystems[0]!.IsPlaying);
        // Two updates at or past the delay gave one hit. A second run would make 2, and the other
        // action would have added 10.
        Assert.Equal((1, false), (hits, late.IsPlayedAction()));

        // A unique part is switched off by Init for any target but the first.
        foreach (bool isFirst in (bool[])[true, false])
        {
            var alone = Part(p => p.isUnique = true);
            alone.Init(default, isReverse: false, isFirst);
            Assert.Equal(isFirst, alone.Node.Active);
        }
    }
}
