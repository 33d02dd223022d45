/*
 * Maps the names of scene instructions to the code that carries them out on the core's own figure.
 * PuppetCore asks this table when Internal's gives null; handlers use c.entity without a null
 * test, as Ready sets a core without a figure to kSleep. Show, Hide, Border and the translucent
 * body go through After and do not hold the script up, whereas PlayAnim may stay for many clocks
 * and keeps its state in c.i[6], c.i[7] and c.r[2].
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Map;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>What a figure does in a scene: it turns, gestures, comes and goes, and walks.</summary>
public static partial class Puppet
{
    public static readonly InstructionTable<PuppetCore> Table = new(Audio.Table.For<PuppetCore>())
    {
        ["Move"] = Move,
        ["MoveTo"] = MoveTo,
        ["MoveBirdView"] = MoveBirdView,
        ["Route"] = Route,
        ["Lerp"] = Lerp,
        ["SetPos"] = SetPos,

        ["PlayAnim"] = PlayAnim,
        ["CueAnim"] = c =>
        {
            c.entity!.CueAnimation(c.Text(0, ""), (float)c.Real(0));
            return Next;
        },
        ["LookAt"] = c =>
        {
            // The table of directions counts y downwards and LookAt takes it upwards, so north
            // turns from (0, -1) into (0, 1).
            c.entity!.LookAt(GetDirection(c.Int(0)) * new Vector2(1, -1), true);
            return Next;
        },
        ["Orient"] = c =>
        {
            c.entity!.LookAt(GetEntity(c.Int(0)).Node);
            return Next;
        },
        ["Show"] = c => After(c.Real(1, 0), c.entity!, (float)c.Real(0, 0), (e, seconds) => e.Show(seconds)),
        ["Hide"] = c => After(c.Real(1, 0), c.entity!, (float)c.Real(0, 0), (e, seconds) => e.Hide(seconds)),
        ["Alpha"] = _ => Next,
        ["Border"] = c =>
            After(Math.Max(0, c.Real(1, 0)), c.entity!, BorderLine((float)c.Real(0)), (e, line) => e.SetHorizontalBorderLine(line)),
        ["SetTranslucentAtEntityBody"] = c => After(c.Real(0, 0), c.entity!, c.Int(0), (e, on) =>
            {
                // Only a FieldCharaEntity reacts; for other figures the cast gives null and
                // nothing happens.
                if (on != 0)
                    (e as FieldCharaEntity)?.ConversionSemiTransparentBody();
                else
                    (e as FieldCharaEntity)?.ConversionOpaqueBody();
            }),
    };

    static FieldEntity GetEntity(int id)
    {
        // This number is replaced by the first party member's at the moment of the call.
        if (id == (int)FieldController.PuppetClones.kPartyPuppetClone1)
            id = Integrator.Instance!.GetEntityIdOfFirstMember();
        return Field.Entities.GetFieldEntity(id) ?? throw new WarningFactorBase($"Invalid Entity Assignment - entityID ({id}) is null");
    }

    /// <summary>
    /// The caller has worked out the value already; only its use waits. Delay 0 acts now, any other
    /// goes through a timer, and the script goes on in either case.
    /// </summary>
    static Result After<T>(double delay, FieldEntity entity, T value, Action<FieldEntity, T> change)
    {
        if (delay == 0)
            change(entity, value);
        else
            Later(delay, entity, value, change);
        return Next;
    }

    static void Later<T>(double delay, FieldEntity entity, T value, Action<FieldEntity, T> change) =>
        Integrator.Instance!.AddInstantTimer(delay, () =>
        {
            // The figure may have left the field by the time the timer fires.
            if (!entity.IsGone)
                change(entity, value);
        });

    /// <summary>Between body and head: -1 is the feet, 0 as usual, 1 the top; .5 is as usual, too.</summary>
    internal static float BorderLine(float at)
    {
        float usual = ProviderManager.Instance.Entity.DefaultBorderBodyHead();
        // Were the usual line .4, -.5 would give .2, 0 give .4 and 1 give 1; numbers beyond -1 and
        // 1 count as these.
        return at == .5f ? usual : usual + (at < 0 ? Math.Max(at, -1) * usual : Math.Min(at, 1) * (1 - usual));
    }

    /// <summary>
    /// Kept as a number in c.i[7] from clock to clock; LoopEnds is entered only from Time.
    /// </summary>
    enum Until
    {
        Plays,
        Time,
        LoopEnds,
        Never,
    }

    /// <summary>So many times, or for some time and to the end of that round, or on and on.</summary>
    static Result PlayAnim(PuppetCore c)
    {
        var entity = c.entity!;
        double slowness = c.Real(0, 0),
            time = c.Real(1, 0),
            delay = c.Real(2, 0);
        int count = c.Int(1, 1);
        var until = time > 0 ? Until.Time : Until.Plays;
        // A time above 0 outranks the count. Time 0 with count 2 plays twice; time 0 with count
        // -1, or a time below 0, has no end.
        if (time < 0 || time == 0 && count < 0)
            until = Until.Never;
        var animation = new Playing(
            c.Text(0),
            until == Until.Plays ? AnimationPlayMode.One : AnimationPlayMode.Loop,
            slowness > 0 ? (float)slowness : 1,
            c.Int(0, 0) switch
            {
                1 => true,
                2 => false,
                _ => null,
            }
        );
        if (c.IsFirstClock)
        {
            if (slowness < 0)
                Log.Error(
                    $"負の数のアニメーション速度は無効です。無視されます:track={c.trackID},entity={c.entityID} / A negative speed of animation is ignored"
                );
            // With a delay the script does not wait for the animation, so no state is stored.
            if (delay != 0)
            {
                Later(delay, entity, animation, static (e, a) => a.TryOn(e));
                return Next;
            }
            entity.CueAnimation(animation.Name, -1);
            try
            {
                animation.On(entity);
            }
            catch (SpriteAnimVornFieldEntity.InvalidAnimationAssignmentException)
            {
                throw new WarningFactorBase(
                    $"Invalid Animation Assignment <{animation.Name}> P{c.coreID}:trackID={c.trackID},entityID={c.entityID}"
                );
            }
            (c.i[7], c.i[6], c.r[2]) = ((int)until, Math.Max(1, count), c.EntryTime);
            // An endless animation keeps looping while the script goes on.
            return until == Until.Never ? Next : Blank;
        }
        switch ((Until)c.i[7])
        {
            case Until.Plays when !entity.IsPlayingAnim:
                // With count 2, the end of the first round leaves 1 and plays again, the end of
                // the second leaves 0.
                if (--c.i[6] < 1)
                    return Next;
                animation.On(entity);
                break;
            // Time being up does not cut the round short: the loop number is noted, and its next
            // change ends the instruction.
            case Until.Time when c.EntryTime - c.r[2] >= time:
                (c.i[7], c.i[6]) = ((int)Until.LoopEnds, entity.GetAnimLoopCount());
                break;
            case Until.LoopEnds when entity.GetAnimLoopCount() != c.i[6]:
                return Next;
        }
        return Blank;
    }

    /// <summary>
    /// Holds the arguments as read at the start, so a timer can use them after the core has gone
    /// on.
    /// </summary>
    readonly record struct Playing(string Name, AnimationPlayMode Mode, float Slowness, bool? Flip)
    {
        public void On(FieldEntity entity) => entity.PlayAnimation(Name, Mode, Slowness, Flip);

        /// <summary>The scene has gone on meanwhile: a fault is only a line in the log.</summary>
        public void TryOn(FieldEntity entity)
        {
            try
            {
                On(entity);
            }
            catch (SpriteAnimVornFieldEntity.InvalidAnimationAssignmentException fault)
            {
                Log.Warn(fault.Message);
            }
        }
    }
}
