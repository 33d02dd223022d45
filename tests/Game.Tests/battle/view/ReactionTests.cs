/*
 * Plays the visual reactions of battle figures and checks what they change and what they leave
 * behind. The constructor sets a member and a monster on a Figures stage and readies an
 * EffectController. Single reactions are prepared by Begin and then stepped by Run, which calls
 * their updates by hand. The tests that go through the controller or the condition signs only let
 * the stage pass, and look at the outcome.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Battle.Effect;
using Vorn.Defaine;

namespace Game.Tests.Battle;

[Trait("Speed", "Slow")]
public sealed partial class ReactionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each one gets its own stage and
    /// Dispose ends it.
    /// </summary>
    readonly Figures figures = new();
    partial BattlePlayerEntity member { get; set; }
    partial BattleEnemyEntity monster { get; set; }
    partial EffectController player { get; set; }

    public ReactionTests()
    {
        (member, monster) = (figures.Member(), figures.Monster(new(-60, -20, -1)));
        // The node stays inactive until both background controllers are assigned. Only then is it
        // turned on and Init called, so keep this order when adding another dependency.
        var root = new Node("effects") { Active = false };
        player = root.Add<EffectController>();
        player.BattleBackgroundController = Assets
            .Get<Template>(Assets.Table.Find("chara_battle", "BattleGround")!)!
            .Copy()
            .Get<BattleBackgroundController>()!;
        player.FxQuadController = Assets
            .Get<Template>(Assets.Table.Find("chara_battle", "BattleFxQuads")!)!
            .Copy()
            .Get<FxQuadController>()!;
        root.Active = true;
        player.Init();
        figures.Pass(.1);
    }

    public void Dispose() => figures.Dispose();

    /// <summary>
    /// Called without figures it gives an empty list, which one test uses for an effect that has
    /// nobody to hit.
    /// </summary>
    static LiveList<EntityMeshRenderer> List(params BattleSpriteEntity[] all)
    {
        var list = new LiveList<EntityMeshRenderer>();
        foreach (var figure in all)
            list.Add(figure.characterSR);
        return list;
    }

    /// <summary>
    /// All effect templates share one key, so the group name alone picks the effect.
    /// </summary>
    static Template Effect(string group) => Assets.Get<Template>(Assets.Table.Find(group, "Prefabs/EffectPrefab")!)!;

    /// <summary>
    /// The type and a play time of .2 are set before the callback runs, so a test may override the
    /// time. Init comes last and therefore finds the finished settings.
    /// </summary>
    EffectReactionInspector Begin(ReactitonType type, Action<EffectProperty>? set = null, bool isFirst = true, bool isReverse = false)
    {
        var reaction = new Node("effect").Add<EffectReactionInspector>();
        (reaction.currentType, reaction.effectProperty.playTime) = (type, .2f);
        set?.Invoke(reaction.effectProperty);
        reaction.Init(
            new()
            {
                attack = member.characterSR,
                targets = List(monster),
                players = List(member),
                battleBackgroundController = player.BattleBackgroundController,
                isFirst = isFirst,
                isLastAttack = true,
            },
            isReverse,
            true
        );
        return reaction;
    }

    /// <summary>
    /// Returns the time at which the loop stopped. Less than the limit means that the reaction
    /// ended by itself. A reaction that does not play at all gives 0 without a single step.
    /// </summary>
    float Run(EffectReactionInspector reaction, float most = 3, Action<float>? each = null)
    {
        float time = 0;
        for (; time < most && reaction.IsPlay(); time += Clock.Delta)
        {
            // The stage passes first, then both updates get the same time, and only then is the
            // observer called, so it sees the state after the whole step.
            figures.Pass(0);
            reaction.EffectUpdate(time);
            reaction.EffectLateUpdate(time);
            each?.Invoke(time);
        }
        return time;
    }

    /// <summary>Where the figure is, and what is made of its colours.</summary>
    static string LookOf(BattleSpriteEntity figure) =>
        string.Join(
            ' ',
            [
                Round(figure.characterSR.Node.Place),
                Round(figure.characterSR.Node.Scale),
                Round(figure.characterSR.Node.Turn),
                Round(figure.Node.Place),
                .. new[]
                {
                    "_TintColorWeight",
                    "_ColorWeight",
                    "_NegaposiWeight",
                    "_Override1",
                    "_HollowColor",
                    "_UseReverseY",
                    "_Alpha",
                    "_WallAlpha",
                    "_FlipX",
                    "MASK_TEXTURE",
                }.Select(p => $"{p}={figure.characterSR.material[p]}"),
            ]
        );

    /// <summary>
    /// Two decimals are kept so that tiny remains of float arithmetic do not count as a change:
    /// 1.004 becomes 1.
    /// </summary>
    static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 2), MathF.Round(v.Y, 2), MathF.Round(v.Z, 2));

    [Fact]
    public void After_every_kind_of_reaction_all_figures_are_as_they_were()
    {
        var errors = new List<string>();
        // The sink is shared by the whole program, so it is put back in the finally block. The
        // missing first letters in the search let both "Error" and "error" match.
        var sink = Log.Sink;
        Log.Sink = line =>
        {
            if (line.Contains("rror") || line.Contains("xception"))
                errors.Add(line);
        };
        try
        {
            // Taken once before the loops, so a trace that one kind leaves is told again for the
            // later kinds until something undoes it.
            string before = LookOf(member) + LookOf(monster);
            foreach (var type in Enum.GetValues<ReactitonType>())
            foreach (bool isReverse in (bool[])[false, true])
            {
                // One node serves as the curve template, the created, the followed and the moved
                // object. Each run gets a new one, so no run starts with what an earlier one did
                // to it.
                var thing = new Node("thing");
                var reaction = Begin(
                    type,
                    p =>
                    {
                        p.cruveProperty.curveTemplate =
                            p.createTemplateProperty.createObj =
                            p.followProperty.followCreateTemplate =
                            p.moveProperty.moveObject =
                                thing;
                        // The count fits the one setting added below and the one player that Begin
                        // hands over.
                        p.moveCharaMultiSetting.playerCount = 1;
                        p.moveCharaMultiSetting.moveCharaMultiProperties.Add(new());
                        p.moveCharaVortexProperty.vortexMoveTime = .05f;
                        p.isReverse = true; // a white-out that runs forwards leaves nobody behind
                        (p.shaderProperty.CuttingRange, p.moveProperty.moveValue, p.backGroundProperty.DotSize) = (5, new(10, 0), 4);
                    },
                    isReverse: isReverse
                );
                // 3 is the default limit of Run, far above the play time of .2, so reaching it
                // means that the reaction was still playing.
                if (Run(reaction) >= 3)
                    errors.Add($"{type} does not end");
                reaction.Node.Destroy();
                thing.Destroy();
                // Destroy is given a moment to take effect before the looks are compared.
                figures.Pass(.05);
                // The pattern always matches and only gives the new look a name, so that the
                // message can show it.
                if (LookOf(member) + LookOf(monster) is var after && after != before)
                    errors.Add($"{type}: {after}\n  was {before}");
            }
        }
        finally
        {
            Log.Sink = sink;
        }
        Assert.True(errors.Count == 0, string.Join('\n', errors));
    }

    [Fact]
    public void A_reaction_waits_runs_for_its_time_and_gives_back_what_a_condition_had_tinted()
    {
        // Set by hand as if a condition had tinted the monster, with values that differ from what
        // the reaction sets.
        var look = monster.characterSR.material;
        (look["_ColorWeight"], look["_ColorSpeed"]) = (.5f, 2);
        var reaction = Begin(ReactitonType.DamageColor, p => p.delayTime = .3f);
        var seen = new List<(float Time, float Weight)>();
        Run(reaction, each: t => seen.Add((t, look["_ColorWeight"])));
        // With a delay of .3 the weight is .5 before that time and 1 from then on. The last sample
        // is left out because the reaction has ended by then and given the old weight back.
        Assert.All(seen[..^1], s => Assert.Equal(s.Time < .3f ? .5f : 1, s.Weight));
        Assert.Equal((.5f, 2f), (look["_ColorWeight"], look["_ColorSpeed"]));

        // A unique reaction that is not the first has nothing to do: it ends within .05 and the
        // weight stays at .5 throughout.
        Assert.Equal(
            0,
            Run(Begin(ReactitonType.DamageColor, p => p.isUnique = true, isFirst: false), each: _ =>
                Assert.Equal(.5f, look["_ColorWeight"])
            ),
            .05f
        );
        // A play time of 9 against a limit of .1 makes sure that the reaction is still in force
        // when it is destroyed.
        var early = Begin(ReactitonType.NegativePositive, p => p.playTime = 9);
        Run(early, .1f);
        Assert.Equal(1, look["_NegaposiWeight"]);
        early.Node.DestroyNow(); // whoever is torn down early undoes what he did
        Assert.Equal(0, look["_NegaposiWeight"]);
    }

    [Fact]
    public void Who_jumps_to_his_target_rises_on_the_way_and_lands_on_its_middle()
    {
        var figure = member.characterSR;
        // The offsets of both centres are taken into account, so that the middle of the jumper
        // meets the middle of the target and not its feet.
        var (start, goal) = (
            figure.Node.WorldPlace,
            monster.Node.WorldPlace
                + EffectUtility.EffectPositioning(monster.characterSR, PositionType.Center, false)
                - EffectUtility.EffectPositioning(figure, PositionType.Center, false)
        );
        var way = new List<Vector3>();
        // isNotReset keeps him where he lands, so the last recorded place can be compared with the
        // goal.
        Run(Begin(ReactitonType.MoveCharaV2, p =>
            {
                (p.playTime, p.moveCharaV2Property.parabolaValue, p.isNotReset, p.moveCharaV2Property.isNotReverseCurveY) = (
                    .5f,
                    20,
                    true,
                    true
                );
            }), each: _ => way.Add(figure.Node.WorldPlace));
        Assert.Equal(goal.X, way[^1].X, 1);
        Assert.Equal(goal.Y, way[^1].Y, 1);
        // Subtracts the height of the straight line from start to goal at the same X, which leaves
        // only the arc. Halfway along, the line is at the mean of both heights and he should be
        // about 20 above it. Start and goal must differ in X.
        Assert.Equal(20, way.Max(p => p.Y - (start.Y + (goal.Y - start.Y) * (p.X - start.X) / (goal.X - start.X))), .2f);
    }

    [Fact]
    public void Who_flies_larger_keeps_his_proportions()
    {
        // The set keeps distinct scales, so a size in between or an uneven one would show up as a
        // third entry.
        var sizes = new HashSet<Vector3>();
        var reaction = Begin(ReactitonType.MoveCharaV2, p =>
            (p.moveCharaV2Property.useObjectScale, p.moveCharaV2Property.objectScale) = (true, new(2))
        );
        Run(reaction, each: _ => sizes.Add(member.characterSR.Node.Scale));
        Assert.Equal([new(2), Vector3.One], sizes);
    }

    [Fact]
    public void Each_target_gets_its_own_copy_one_after_the_other_and_the_battle_learns_when_they_hit_and_end()
    {
        var second = figures.Monster(new(-100, 20, 1));
        var sounds = new List<(float Time, EntityMeshRenderer? Target, bool IsFirst)>();
        // The callback captures this variable, so each sound is stamped with the time the loop
        // below has reached.
        float time = 0;
        player.Play(
            member.characterSR,
            List(monster, second),
            List(member),
            Effect("effect_hit"),
            false,
            (_, target, _, isFirst) => sounds.Add((time, target, isFirst)),
            true,
            false
        );
        Assert.False(player.CheckEmptyEffectParent() || player.CheckDamegedEffectParent());
        for (; time < 3 && !player.CheckEmptyEffectParent(); time += Clock.Delta)
            figures.Pass(0);
        Assert.InRange(time, .6f, 1.2f);
        // Each target is told of twice, first with isFirst true and then false, and the first
        // target is through before the second begins.
        Assert.Equal([monster.characterSR, monster.characterSR, second.characterSR, second.characterSR], sounds.Select(s => s.Target));
        Assert.Equal([true, false, true, false], sounds.Select(s => s.IsFirst));
        Assert.Equal(.3f, sounds[2].Time - sounds[0].Time, .05f);

        // Without targets there is nothing to wait for, so the check must be true at once, without
        // a pass.
        player.Play(member.characterSR, List(), List(member), Effect("effect_hit"), false, null, true, false);
        Assert.True(player.CheckEmptyEffectParent());
        second.Node.Destroy(); // who is gone is not waited for
        player.Play(member.characterSR, List(monster, second), List(member), Effect("effect_hit"), false, null, true, false);
        for (time = 0; time < 3 && !player.CheckEmptyEffectParent(); time += Clock.Delta)
            figures.Pass(0);
        Assert.True(time < 3);
    }

    [Fact]
    public void Signs_of_conditions_follow_their_bearer_until_they_are_taken_away()
    {
        var signs = member.ConditionEffectEntityController!;
        signs.Play(Effect("sign_becalmed"), 67, ConditionType.Stop);
        signs.Play(Effect("sign_nodding"), 60, ConditionType.Sleep);
        figures.Pass(1);
        Assert.Equal(2, signs.GetEffectCount());
        Assert.Equal(1, member.characterSR.material["_TintColorWeight"]);
        // Reads the first child of the sign in world space, so it moves only if the sign really
        // follows its bearer.
        float Height() => signs.GetConditionEffectEntity(ConditionType.Sleep)!.Node.Children[0].WorldPlace.Y;
        float before = Height();
        member.Node.Place += new Vector3(0, 10, 0);
        figures.Pass(0);
        Assert.Equal(before + 10, Height(), .1f);
        signs.Stop(ConditionType.Stop);
        signs.Stop(ConditionType.Sleep);
        // No pass lies between Stop and this check: both the signs and the tint must be gone at
        // once.
        Assert.Equal((0, 0f), (signs.GetEffectCount(), member.characterSR.material["_TintColorWeight"]));
    }
}
