/*
 * Gets the player or a companion past a person who stands in the way. Each HitPlayer adds frame
 * time to a timer, and ForgetOldPush, run from the controller's update, sets it back once a frame
 * passes without a push. When the time is full, GiveWay looks for a free neighbouring cell and
 * otherwise swaps the two; HitCompanion swaps without waiting. Both note the place he left if he
 * ends up outside his range, so that he walks back later.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// Whoever walks against somebody for a while gets past him.
partial class FieldNonPlayerController
{
    const int VerticalCost = 2,
        OutOfRangeCost = 1,
        kMostCost = VerticalCost + OutOfRangeCost;

    float hitMoveToWaitTimer,
        preHitMoveToWaitTimer;

    protected virtual float hitMoveToWaitSec => .35f;

    /// <summary>Who lets go begins anew.</summary>
    protected void ForgetOldPush()
    {
        // Equal timers mean that no push came since the last call. After one push of .02 they are
        // .02 and 0, so the time is kept; without another they are both .02, and it falls to 0.
        if (hitMoveToWaitTimer == preHitMoveToWaitTimer)
            hitMoveToWaitTimer = 0;
        preHitMoveToWaitTimer = hitMoveToWaitTimer;
    }

    /// <summary>The player wants to go to the place where he stands, or will stand.</summary>
    public virtual void HitPlayer(FieldPlayer player, Vector3 frontPos)
    {
        if (IsPushedLongEnough())
            GiveWay(player);
    }

    protected bool IsPushedLongEnough()
    {
        if (!isPushed || nonPlayerEntity is not { } person)
            return false;
        // With frames of .1 seconds, four calls bring the timer to .4 and the fifth succeeds.
        // While he is walking to a cell the answer stays false, however long the push.
        if (hitMoveToWaitTimer <= hitMoveToWaitSec || person.IsMovingDestPosition)
        {
            hitMoveToWaitTimer += Clock.Delta;
            return false;
        }
        hitMoveToWaitTimer = preHitMoveToWaitTimer = moveIntervalTimer = 0;
        return true;
    }

    /// <summary>Aside if he can, else back, best where he lives; and if there is no room, the two change places.</summary>
    void GiveWay(FieldPlayer player)
    {
        if (nonPlayerEntity is not { } person)
            return;
        Vector3 here = person.Node.WorldPlace,
            pusher = player.Node.WorldPlace;
        var facing = player.GetNormalizedDirectionVector();
        Span<int> order = [0, 1, 2, 3];
        for (int i = order.Length; i > 1; i--)
        {
            int other = Chance.Play.Int(0, i);
            (order[i - 1], order[other]) = (order[other], order[i - 1]);
        }

        // Cheapest first: 0 is aside within his range, 1 aside but outside, 2 along the player's
        // line within it, 3 along it and outside. The shuffle above decides between equal prices.
        for (int cost = 0; cost <= kMostCost; cost++)
            foreach (int side in order)
            {
                var way = candidateDirections[side];
                var place = here + new Vector3(way * MapConstants.DotPerCell, 0);
                bool isAlong = way.X == 0 == (facing.X == 0),
                    isHome = WithinRange(place);
                int price = (isAlong ? VerticalCost : 0) + (isHome ? 0 : OutOfRangeCost);
                if (price != cost || place.IsNear(pusher))
                    continue;
                var target = mapHandle.GetOnChangeLayerPosition(place);
                if (mapHandle.IsPlaceHiddenPassage(target))
                    continue;
                person.MoveTo(target, FieldSpriteSpeedID.FieldPlayer, keepMovingIfStop: IsIdling);
                // MoveTo can come to nothing, which shows just in his not moving; then the next
                // side is tried.
                if (!person.IsMovingDestPosition)
                    continue;
                NoteRange(here, target);
                return;
            }
        CrossOverEntity(player);
        NoteRange(here, person.DestPosition);
    }

    /// <summary>The two change places.</summary>
    protected void CrossOverEntity(FieldEntity other)
    {
        if (nonPlayerEntity is not { } person)
            return;
        var (here, there) = (person.Node.WorldPlace, other.Node.WorldPlace);
        // Each goes to the place where the other still stands, so collision must be off for both
        // before either moves.
        person.SetCollisionEnabled(false);
        other.SetCollisionEnabled(false);
        other.MoveTo(here);
        person.MoveTo(there);
        person.SetCollisionEnabled(true);
        other.SetCollisionEnabled(true);
    }

    /// <summary>The companion cannot get past him. True when he has made room.</summary>
    public virtual bool HitCompanion(FieldCompanionEntity companion, Vector3 destPos)
    {
        if (!IsMovingType || nonPlayerEntity is not { IsMovingDestPosition: false } person)
            return false;
        var here = person.Node.WorldPlace;
        CrossOverEntity(companion);
        companion.ShiftMovementList(destPos);
        NoteRange(here, person.DestPosition);
        return true;
    }
}
