/*
 * Plays the six special attack styles of a party member as coroutines. AddStyles ties four states
 * to each style; an attack state calls Begin, which notes the home place, picks the weapon and
 * starts the style, and Continue takes one step per update. A style hops forward, strikes and ends
 * with Return, which brings the figure home and lets the animation end. The phases share the field
 * time, and some go on from its last value instead of resetting it. Strike serves the ordinary
 * attacks without a coroutine.
 */
using System.Numerics;
using Engine;
using Vorn.Systems;
using static Vorn.Battle.CharacterMotionStructure;
using State = Vorn.Management.SpriteEntityState;

namespace Vorn.Battle;

// Six ways to strike. Each begins with a hop and ends with the way back; what lies between is its own.
partial class TiroBattlePlayerAnimatorBase
{
    const float hoppingWidth = 24,
        hoppingHeight = 8,
        hoppingTime = .5f,
        spinningTime = .5f,
        punchingTime = 1,
        thrustingTime = .3f,
        flightSpeed = 3,
        viewTime = .05f;
    const int thrownAtOnce = 3;
    const string first = "Default_00",
        second = "Default_01",
        third = "Default_02";

    // Which weapons strike how, by their battle equipment assets.
    public static readonly int[] DartsWeaponBattleEquipmentAssetIds = [70, 71],
        PunchWeaponBattleEquipmentAssetIds = [72, 73, 74, 76, 77, 78, 80],
        CardWeaponBattleEquipmentAssetIds = [68],
        ThrowingWeaponBattleEquipmentAssetIds = [63, 64],
        SpearWeaponBattleEquipmentAssetIds = [37, 38, 39, 40, 42, 43, 44, 45];

    /// <summary>A blow that is under way; its pose alone does not end it.</summary>
    bool cancelIsAnimEnd;
    /// <summary>
    /// Each yield only means waiting for the next update; the value itself is not read. Null while
    /// no style is under way.
    /// </summary>
    IEnumerator<bool>? blow;

    /// <summary>The weapon of this blow.</summary>
    partial BattleWeapon? held { get; set; }

    void AddStyles(StateMachine<State> states)
    {
        // The order must match that of the states, counted from ReadyHoppingRightAttack.
        Func<bool, IEnumerator<bool>>[] styles = [Hopping, Throwing, Spinning, DartsThrowing, Thrusting, Punching];
        for (int i = 0; i < styles.Length; i++)
        {
            // A style owns four consecutive states: ready right, ready left, attack right, attack
            // left. Spinning, at index 2, thus begins 8 after the first. The variables are
            // declared inside the loop, so each lambda keeps its own style.
            var (style, ready) = (styles[i], State.ReadyHoppingRightAttack + i * 4);
            states.Add(ready, PutWeaponsAway);
            states.Add(ready + 1, PutWeaponsAway);
            states.Add(ready + 2, () => Begin(style, true), Continue);
            states.Add(ready + 3, () => Begin(style, false), Continue);
        }
    }

    void Begin(Func<bool, IEnumerator<bool>> style, bool isRight)
    {
        // Holds back the end of the animation until Return clears it; otherwise a finished pose
        // could end the attack halfway.
        cancelIsAnimEnd = true;
        (startPos, time) = (Place, 0);
        // The home place is kept apart because Return overwrites startPos.
        currentPos = startPos;
        goalPos = startPos with { X = startPos.X - hoppingWidth };
        held = Weapon(isRight);
        blow = style(isRight);
        // Takes the first step at once, so the pose changes as the state begins and not one update
        // later.
        Continue();
    }

    void Continue()
    {
        // A finished style is dropped, so further updates in the same state do nothing.
        if (blow?.MoveNext() == false)
            blow = null;
    }

    /// <summary>Each attack hits once.</summary>
    void Hit()
    {
        var hit = HitEffectHandler;
        // Cleared before the call, so that neither a second Hit nor one from inside the handler
        // strikes again with it.
        HitEffectHandler = null;
        hit?.Invoke();
    }

    void PlayArm(bool isRight, bool isReady) =>
        Play(
            (isRight, isReady) switch
            {
                (true, true) => KeyReadyRightAttack,
                (true, false) => KeyRightAttack,
                (false, true) => KeyReadyLeftAttack,
                _ => KeyLeftAttack,
            }
        );

    static void Hold(BattleWeapon? weapon, int step)
    {
        weapon?.AttackMotion(step);
        weapon?.StartUseWeapon();
    }

    /// <summary>Without a style of its own.</summary>
    void Strike(bool isRight, bool isReady)
    {
        if (isReady)
            PutWeaponsAway();
        else
            Hit();
        var weapon = Weapon(isRight);
        Hold(weapon, isReady ? 1 : 2);
        // Motion types 1 and 2 and an empty hand go on; for other types the arm gets no pose here.
        if (weapon?.GetMotionType() is not (1 or 2) and not null)
            return;
        // Type 2 swaps the poses: getting ready shows the attack pose, and the attack shows the
        // ready pose. Type 1 and the empty hand keep the plain order.
        PlayArm(isRight, isReady == (weapon?.GetMotionType() != 2));
        Poses.AnimTime = briefly;
    }

    IEnumerator<bool> Hopping(bool isRight)
    {
        PlayArm(isRight, isReady: true);
        Hold(held, 1);
        // Runs to the top of the hop, where the blow falls. The second loop goes on from the same
        // time down to the landing.
        while (Hop(.5f))
            yield return true;
        Hit();
        Hold(held, 2);
        PlayArm(isRight, isReady: false);
        while (Hop(1))
            yield return true;
        PutWeaponsAway();
        // Return is stepped by hand, each of its steps passed on as one of this style's, since
        // calling it alone would run nothing.
        for (var back = Return(); back.MoveNext(); )
            yield return true;
    }

    IEnumerator<bool> Throwing(bool isRight)
    {
        PlayArm(isRight, isReady: true);
        Hold(held, 1);
        while (Hop(.5f))
            yield return true;
        PlayArm(isRight, isReady: false);
        while (Hop(1))
            yield return true;
        if (held is { } thrown)
        {
            // The aim is taken in the space of the weapon's parent node, because Place is what
            // moves below. The weapon's own place is kept to put it back after the flight.
            var (home, aim, height) = (thrown.Node.Place, Aim(thrown, thrown.Node.Parent!), -HalfSize(thrown).Y);
            float spun = 0;
            foreach (bool isBack in (bool[])[false, true])
            {
                for (time = 0; time < 1; time += Clock.Delta * flightSpeed)
                {
                    // The way back runs the same line from 1 to 0 with the bow's sign turned, so
                    // the weapon returns on the other side. The factor 4 * (t - t * t) is 0 at
                    // both ends and 1 in the middle.
                    float t = isBack ? 1 - time : time;
                    held?.Node.Place = Vector3.Lerp(home, aim, t) + new Vector3(0, (isBack ? -4 : 4) * height * (t - t * t), 0);
                    // Turning ignores flightSpeed: one quarter every .05 seconds, and after the
                    // fourth from the beginning.
                    Tumble(held, (int)((spun += Clock.Delta) / viewTime) % 4);
                    yield return true;
                }
                // The blow falls at the far end, between the two legs.
                if (!isBack)
                    Hit();
            }
            held?.Node.Place = home;
            Tumble(held, 0);
        }
        PutWeaponsAway();
        for (var back = Return(); back.MoveNext(); )
            yield return true;
    }

    IEnumerator<bool> Spinning(bool isRight)
    {
        PlayArm(isRight, isReady: true);
        while (Hop(1))
            yield return true;
        Play(KeySpinningAttack, spinningTime);
        for (time = 0; time < spinningTime; time += Clock.Delta)
            yield return true;
        Hold(held, 1);
        PlayArm(isRight, isReady: false);
        // Hit is called from in there, by the first picture that lands.
        for (var thrown = ThrowSeveral(first, second); thrown.MoveNext(); )
            yield return true;
        for (var back = Return(); back.MoveNext(); )
            yield return true;
    }

    IEnumerator<bool> DartsThrowing(bool isRight)
    {
        PlayArm(isRight, isReady: true);
        Hold(held, 1);
        while (Hop(1))
            yield return true;
        Hold(held, 2);
        held?.Node.Turn = default;
        PlayArm(isRight, isReady: false);
        for (var thrown = ThrowSeveral(second, third); thrown.MoveNext(); )
            yield return true;
        for (var back = Return(); back.MoveNext(); )
            yield return true;
    }

    IEnumerator<bool> Thrusting(bool isRight)
    {
        PlayArm(isRight, isReady: false);
        while (Hop(1))
            yield return true;
        Hold(held, 1);
        held?.Node.Turn = default;
        held?.ChangeWeaponSprite(first);
        // A tenth of .3, so the blow falls after about .03 seconds. The loop after it does not
        // reset the time, so the whole thrust takes .3.
        for (time = 0; time < thrustingTime * .1f; time += Clock.Delta)
            yield return true;
        Hit();
        held?.ChangeWeaponSprite(second);
        for (; time < thrustingTime; time += Clock.Delta)
            yield return true;
        PutWeaponsAway();
        for (var back = Return(); back.MoveNext(); )
            yield return true;
    }

    IEnumerator<bool> Punching(bool isRight)
    {
        PlayArm(isRight, isReady: false);
        Hold(held, 1);
        while (Hop(1))
            yield return true;
        Hit();
        // The time is not reset and stands at about .5 when the hop lands, so the punches last
        // about half a second. The count for the pictures starts at 0 and changes them every .05
        // seconds.
        for (float viewed = 0; time < punchingTime; time += Clock.Delta, viewed += Clock.Delta)
        {
            held?.ChangeWeaponSprite((int)(viewed / viewTime) % 2 == 0 ? first : second);
            yield return true;
        }
        PutWeaponsAway();
        for (var back = Return(); back.MoveNext(); )
            yield return true;
    }

    /// <summary>True until this part of the hop is done.</summary>
    bool Hop(float until)
    {
        time += Clock.Delta * stepSpeed;
        float t = Math.Min(time / hoppingTime, 1);
        // The arc adds 6 at a quarter of the way, 8 in the middle and 0 at the end. As t is capped
        // at 1, he cannot overshoot the goal.
        Place = Vector3.Lerp(startPos, goalPos, t) + new Vector3(0, 4 * hoppingHeight * (t - t * t), 0);
        return t < until;
    }

    IEnumerator<bool> Return()
    {
        for (time = 0; time < BattleConstants.MoveBackWaitTime; time += Clock.Delta)
            yield return true;
        startPos = Place;
        Loop(KeyBackMove);
        for (time = 0; time < BattleConstants.MoveBackExecTime; time += Clock.Delta * stepSpeed)
        {
            Place = Vector3.Lerp(startPos, currentPos, time / BattleConstants.MoveBackExecTime);
            yield return true;
        }
        // The loop stops short of the full time, so the exact home place is set here.
        Place = startPos = goalPos = currentPos;
        // From here on the pose alone decides whether the animation has ended.
        cancelIsAnimEnd = false;
        Default();
        Poses.AnimTime = briefly;
    }

    /// <summary>Half of the target's picture and of the weapon's together.</summary>
    Vector2 HalfSize(BattleWeapon weapon) =>
        (
            (TargetSpriteEntity?.characterSR.bounds ?? default)
            + new Vector2(weapon.SpriteRenderer.Area.Width, weapon.SpriteRenderer.Area.Height)
        ) / 2;

    /// <summary>The target's near side, as it is seen from inside of a node.</summary>
    Vector3 Aim(BattleWeapon weapon, Node from)
    {
        // Without a target the aim is the weapon's own place.
        if (TargetSpriteEntity is not { } target)
            return weapon.Node.Place;
        var (place, half) = (from.ToLocal(target.Node.WorldPlace), HalfSize(weapon));
        return new(place.X - half.X, place.Y + half.Y, target.Node.Place.Z - 5);
    }

    /// <summary>Some have a picture for each side, all others turn by quarters.</summary>
    static void Tumble(BattleWeapon? weapon, int quarter)
    {
        if (weapon is null)
            return;
        // Assets 63 and 64 show the first and second picture for quarters 0 and 1, and the same
        // two mirrored for 2 and 3.
        if (!ThrowingWeaponBattleEquipmentAssetIds.Contains(weapon.Weapon?.BattleEquipmentAssetId ?? 0))
        {
            weapon.SpriteRenderer.Node.Turn = new(0, 0, -90 * quarter);
            return;
        }
        weapon.ChangeWeaponSprite(quarter % 2 == 0 ? first : second);
        weapon.SpriteRenderer.Node.Scale = quarter < 2 ? Vector3.One : new(-1, -1, 1);
    }

    /// <summary>The weapon and copies of it fly one after the other and stick for a moment. The first one hits.</summary>
    IEnumerator<bool> ThrowSeveral(string flying, string stuck)
    {
        if (held is not { } weapon)
            yield break;
        var (home, target) = (weapon.SpriteRenderer.Node.Place, TargetSpriteEntity?.characterSR.bounds ?? default);
        var thrown = new MultiThrowingWeapon[thrownAtOnce];
        for (int i = 0; i < thrown.Length; i++)
        {
            // The first throw uses the weapon's own view and the others use copies, which is why
            // only the copies are destroyed at the end.
            var view = i == 0 ? weapon.SpriteRenderer : weapon.SpriteRenderer.Node.Copy(weapon.Node).Get<SpriteView>()!;
            // The goal is scattered by up to a quarter of the target's size: with a width of 40, X
            // shifts by 40 and up to 10 either way.
            var aim =
                Aim(weapon, weapon.Node)
                + new Vector3(
                    target.X + CommonUtility.GetRand(-target.X / 4, target.X / 4),
                    CommonUtility.GetRand(-target.Y / 4, target.Y / 4),
                    0
                );
            thrown[i] = new(view, weapon.GetSprite(flying), weapon.GetSprite(stuck), i == 0 ? Hit : null);
            // The starts lie .1 apart, which flightSpeed 3 shortens to about .03 seconds.
            thrown[i].Init(home, aim, i * .1f);
        }
        while (true)
        {
            foreach (var one in thrown)
                one.Update(flightSpeed);
            if (!Array.Exists(thrown, one => one.IsRunning))
                break;
            yield return true;
        }
        for (int i = 0; i < thrown.Length; i++)
            thrown[i].Delete(i > 0);
        // The flight moved the weapon's own view, so it is put back for the next use.
        held?.SpriteRenderer.Node.Place = home;
    }
}
