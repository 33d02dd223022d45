/*
 * Checks how figures in a battle move and which picture they show. Most tests take a member or
 * monster from Figures, set states on its AnimStateController, let frames go by with Pass and
 * compare place, animator state and shader values. Some changes must be there at once and are
 * checked before any Pass, so the order of calls and checks matters. The strikes are driven
 * through an animator that the test makes itself, and the shaking through a bare node.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Defaine.Master;
using State = Vorn.Management.SpriteEntityState;

namespace Game.Tests.Battle;

[Trait("Speed", "Slow")]
public sealed class FigureTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each case, so every case starts with a ground of its own,
    /// which Dispose takes down.
    /// </summary>
    readonly Figures figures = new();

    public void Dispose() => figures.Dispose();

    /// <summary>
    /// The state the animator really shows, which may differ from what was last asked of the
    /// controller.
    /// </summary>
    static State Shown(BattleSpriteEntity figure) => figure.GetAnimator()!.GetState();

    [Fact]
    public void A_member_walks_in_steps_forward_and_returns_to_his_place()
    {
        var member = figures.Member(1);
        // Home is read first, because SetStandingState(InBattle) moves him beyond the right edge
        // at once.
        var (home, does) = (member.Node.Place.X, member.AnimStateController);
        does.SetStandingState(StandingState.InBattle);
        Assert.True(member.Node.Place.X > BattleUtility.GetScreenWidthHalf());
        figures.Pass(.5);
        Assert.Equal((home, true), (member.Node.Place.X, does.IsIdle()));

        // He stands on the right and steps 16 to the left, towards the monsters; Wait brings him
        // back by the same distance.
        does.SetStandingState(StandingState.Attack);
        figures.Pass(.1);
        Assert.Equal((home - 16, true), (member.Node.Place.X, does.IsIdle()));
        does.SetStandingState(StandingState.Wait);
        figures.Pass(.1);
        Assert.Equal((home, true), (member.Node.Place.X, does.IsIdle()));
    }

    [Fact]
    public void What_is_known_of_a_member_decides_what_is_seen()
    {
        var member = figures.Member();
        var does = member.AnimStateController;
        // Checks right after the call, without a frame between. The steps build on one another:
        // what one sets stays until a later one takes it back, so they cannot be reordered.
        void Is(State expected, Action befalls)
        {
            befalls();
            Assert.Equal(expected, Shown(member));
        }
        Is(State.Default, () => { });
        // The same Ready state gives two pictures, depending on the attack type set before it:
        // Skill for Black, Ready for Kick.
        Is(State.Skill, () =>
        {
            does.SetAttackAnimByType(AbilityType.Black);
            does.SetIdleAnimState(IdleAnimState.Ready);
        });
        Is(State.Ready, () =>
        {
            does.SetAttackAnimByType(AbilityType.Kick);
            does.SetIdleAnimState(IdleAnimState.Ready);
        });
        // Idle alone would show Default; dying changes what idle looks like.
        Is(State.Dying, () =>
        {
            does.AnimDying(true);
            does.SetIdleAnimState(IdleAnimState.Idle);
        });
        // Dying is still set, and damage is shown over it.
        Is(State.DamageSwing, () =>
        {
            does.SetReactionDamageType(ReactionDamageState.Swing);
            does.AnimDamage(true);
        });
        // Down covers the damage that is still set, and in the next step also the win.
        Is(State.Down, () => does.SetIsDown(true));
        Is(State.Down, () => does.AnimWin(true));
        // The win set earlier was only hidden. It comes out once damage and down are gone, and is
        // shown over dying.
        Is(State.Win, () =>
        {
            does.AnimDamage(false);
            does.SetIsDown(false);
        });
        // Dying is taken back twice though it was set once, and the surplus call must change
        // nothing.
        Is(State.Default, () =>
        {
            does.AnimWin(false);
            does.AnimDying(false);
            does.AnimDying(false);
        });
        // Two reasons to freeze; whatever happens meanwhile is seen when both are gone.
        Is(State.Default, () =>
        {
            does.SetIsStop(true);
            does.SetIsStop(true);
            does.SetIsDown(true);
            does.SetIsStop(false);
        });
        Is(State.Down, () => does.SetIsStop(false));
    }

    [Fact]
    public void A_weapon_is_in_the_hand_that_swings_it_and_then_put_away()
    {
        var member = figures.Member(weaponId: 22);
        var (does, weapon) = (member.AnimStateController, member.battleWeaponRight!);
        figures.Pass(.1);
        Assert.False(weapon.SpriteRenderer.Node.IsShown);
        // The attack type comes first, then Act, then the phase of the blow. The weapon is checked
        // right after each phase is set, with no frame between.
        does.SetAttackAnimByType(AbilityType.Fight);
        does.SetAnimState(AnimState.Act);
        does.SetActAnimState(ActAnimState.ReadyAttack);
        // Positive X is behind him, as he faces left.
        Assert.True(weapon.SpriteRenderer is { Node.IsShown: true, Sprite: not null } && weapon.Node.Place.X > 0, "it is drawn back first");
        does.SetActAnimState(ActAnimState.Attack);
        Assert.True(weapon.Node.Place.X < 0, "then brought down");
        // The angle at the start of the blow, to be compared after .2 seconds, when the weapon
        // must have turned further.
        float down = weapon.Node.Turn.Z;
        figures.Pass(.2);
        Assert.NotEqual(down, weapon.Node.Turn.Z); // followed through
        Assert.False(member.GetAnimator()!.IsAnimEnd());
        // The blow is still running after about .2 seconds and must be over after .15 more.
        figures.Pass(.15);
        Assert.True(member.GetAnimator()!.IsAnimEnd());
        does.SetAnimState(AnimState.Idle);
        Assert.False(weapon.SpriteRenderer.Node.IsShown);
    }

    /// <summary>
    /// The least that can be made of the base class. The test needs an animator of its own to set
    /// its target and hit handler and to step it by hand.
    /// </summary>
    sealed class TiroAnimator : TiroBattlePlayerAnimatorBase
    {
        public override int GetSerialType() => 6;
    }

    /// <summary>The series' sixth title has six ways to strike.</summary>
    [
        Theory,
        InlineData(State.HoppingRightAttack),
        InlineData(State.ThrowingRightAttack),
        InlineData(State.SpinningRightAttack),
        InlineData(State.DartsThrowingRightAttack),
        InlineData(State.ThrustingRightAttack),
        InlineData(State.PunchingRightAttack)
    ]
    public void Every_way_to_strike_hits_once_and_ends_at_home(State strike)
    {
        var (member, monster, animator, hits) = (figures.Member(weaponId: 22), figures.Monster(new(-60, 0, 0)), new TiroAnimator(), 0);
        var home = member.Node.Place;
        animator.Init(member, member.Node);
        animator.CreateInstance();
        (animator.TargetSpriteEntity, animator.HitEffectHandler) = (monster, () => hits++);
        animator.ChangeState(strike);
        // At most 180 frames, three seconds. The first two run whatever IsAnimEnd says, so that an
        // end reported before the strike has begun does not stop the loop.
        for (int frame = 0; frame < 180 && (frame < 2 || !animator.IsAnimEnd()); frame++)
        {
            animator.UpdateState();
            // Pass(0) makes exactly one frame, so the animator is updated once a frame.
            figures.Pass(0);
        }
        // IsAnimEnd is asked again, since the loop also stops when its frames run out.
        Assert.Equal((1, true, home), (hits, animator.IsAnimEnd(), member.Node.Place));
        Assert.False(member.battleWeaponRight!.SpriteRenderer.Node.IsShown);
    }

    [Fact]
    public void A_monster_comes_in_flashes_before_it_strikes_and_dissolves()
    {
        var monster = figures.Monster(new(-60, -20, 0));
        var (does, picture) = (monster.AnimStateController, monster.characterSR);
        does.SetStandingState(StandingState.InBattle);
        // InBattle puts him far out on the left at once, and he comes in from there.
        Assert.True(monster.Node.Place.X < -200);
        figures.Pass(.35);
        // Z was given as 0 and becomes -1 with a Y of -20; in the test of entrances, with a Y of
        // 0, it stays 0.
        Assert.Equal((new Vector3(-60, -20, -1), true), (monster.Node.Place, does.IsIdle()));

        picture.SetFloat("_ColorWeight", .25f); // it glows for some other reason
        does.SetStandingState(StandingState.Attack);
        // The flash takes the weight to 1 and must give back the .25 found before it, not 0.
        Assert.Equal(1, picture.GetFloat("_ColorWeight"));
        figures.Pass(.42);
        Assert.Equal((.25f, true), (picture.GetFloat("_ColorWeight"), does.IsIdle()));

        // While staging waits, a fallen monster stays at DownStart, fully visible, even after 1.2
        // seconds. It dissolves only when the wait is lifted.
        does.SetIsWaitStaging(true);
        does.SetIsDown(true);
        figures.Pass(1.2);
        Assert.Equal((State.DownStart, 1f), (Shown(monster), picture.GetFloat("_Alpha")));
        does.SetIsWaitStaging(false);
        figures.Pass(1.1);
        // Once dissolved, the picture's renderer is off and the shadow's node is inactive; Revive
        // has to bring the picture back.
        Assert.Equal((State.Down, false, false), (Shown(monster), picture.MeshRenderer.Enabled, monster.shadow!.Node.Active));

        does.SetIsDown(false);
        // Down is taken back first, then Revive is started directly on the animator.
        monster.GetAnimator()!.ChangeState(State.Revive);
        figures.Pass(1.1);
        Assert.True(picture.MeshRenderer.Enabled && picture.GetFloat("_Alpha") == 1 && !BattleUtility.IsShaderAlphaZero(picture));
    }

    [
        Theory,
        InlineData(MonsterInType.None),
        InlineData(MonsterInType.SideSpread),
        InlineData(MonsterInType.Up),
        InlineData(MonsterInType.Dissolve),
        InlineData(MonsterInType.Under),
        InlineData(MonsterInType.Horizontal)
    ]
    public void Every_entrance_ends_where_the_monster_belongs(MonsterInType comes)
    {
        // The kind of entrance is handed over when the monster is made, before InBattle starts it.
        var monster = figures.Monster(new(-60, 0, 0), comes);
        monster.AnimStateController.SetStandingState(StandingState.InBattle);
        figures.Pass(1.2);
        Assert.Equal((new Vector3(-60, 0, 0), true), (monster.Node.Place, monster.AnimStateController.IsIdle()));
        // The place alone is not enough: an entrance must also leave the texture unshifted, the
        // shadow running and the picture visible.
        Assert.True(
            monster.characterSR.TextureOffset == default
                && monster.shadow!.MeshRenderer.IsRunning
                && !BattleUtility.IsShaderAlphaZero(monster.characterSR)
        );
    }

    /// <summary>Several conditions may move one figure.</summary>
    [Fact]
    public void Offsets_add_up_and_go_without_a_trace()
    {
        // Each kind of move keeps its own offset, and their sum goes on top of the place: -60 + 3
        // = -57 and 10 + 4 = 14. Setting a kind to default takes away its share alone, and Pass(0)
        // lets the change be seen.
        var monster = figures.Monster(new(-60, 10, 0));
        monster.UpdateMovePos(MovePostionType.Rivodido, new(0, 4, 0));
        monster.UpdateMovePos(MovePostionType.Event, new(3, 0, 0));
        figures.Pass(0);
        Assert.Equal((-57, 14), ((int)monster.Node.Place.X, (int)monster.Node.Place.Y));
        monster.UpdateMovePos(MovePostionType.Rivodido, default);
        monster.UpdateMovePos(MovePostionType.Event, default);
        figures.Pass(0);
        Assert.Equal((-60, 10), ((int)monster.Node.Place.X, (int)monster.Node.Place.Y));
    }

    [Fact]
    public void Shaking_ends_after_its_swings_at_the_place_where_it_began()
    {
        // The node is not among the figures, so only the host's steps move it.
        var shake = new Node("shaken") { Place = new(5, 0, 0) }.Add<EntityShake>();
        // The first swing goes out by the second argument: 5 + 2 = 7. This shake ends by itself
        // within the .32 seconds that pass.
        shake.Play(.2f, 2, 999, 1);
        figures.Pass(.02);
        Assert.Equal(7, shake.Node.Place.X);
        figures.Pass(.3);
        Assert.Equal(5, shake.Node.Place.X);
        // With 0 as the last two arguments it still swings after more than a second, and only Stop
        // puts it back at 5.
        shake.Play(.2f, 1, 0, 0);
        figures.Pass(1.02);
        Assert.NotEqual(5, shake.Node.Place.X);
        shake.Stop();
        Assert.Equal(5, shake.Node.Place.X);
    }
}
