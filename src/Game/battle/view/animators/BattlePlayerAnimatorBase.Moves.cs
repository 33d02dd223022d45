/*
 * Walks a party member through battle: a state's enter method fixes startPos and goalPos, and
 * Move, run as that state's update, slides Place between them until Arrive sets the controller to
 * Idle. MoveSetting comes last in the enter methods, once both ends are known; InBattle does
 * without it and only sets time to 0. startPos outlives a step forward, because MoveBack takes it
 * as its goal. Smaller X is forward, larger X is back and away.
 */
using System.Numerics;
using Engine;
using Vorn.Defaine.User;
using static Vorn.Battle.CharacterMotionStructure;
using State = Vorn.Management.SpriteEntityState;

namespace Vorn.Battle;

// Steps: in from the side, forward to strike, back to the row, and away.
partial class BattlePlayerAnimatorBase
{
    protected const float stepSpeed = 4;
    const float stepWidth = 16,
        confusedStepWidth = 22;

    /// <summary>Stepped forward in confusion; where it stood before.</summary>
    bool isMoveFrontWithConfusion;
    Vector3 beforeStartPos,
        initPos,
        saveInBattlePos;

    public void SetIsMoveFrontWithConfusion(bool value) => isMoveFrontWithConfusion = value;

    public override void MoveSetting()
    {
        // A way without length is over at once, yet the base still gets its call.
        if (IsSamePlace(startPos, goalPos))
        {
            Place = goalPos;
            Arrive();
        }
        base.MoveSetting();
    }

    /// <summary>Along the ground, never up or down.</summary>
    protected void Move(float speed)
    {
        time += Clock.Delta * speed;
        float t = time / maxTime,
            y = Place.Y;
        // Both ends take the present height, so the Lerp leaves alone whatever else lifts or
        // lowers the figure meanwhile.
        startPos.Y = goalPos.Y = y;
        Place = Vector3.Lerp(startPos, goalPos, Math.Clamp(t, 0, 1));
        if (t < 1 && !IsSamePlace(startPos, goalPos))
            return;
        Place = goalPos;
        Arrive();
    }

    /// <summary>Whoever can't take another step is where he was going: the fight waits for everybody on his way.</summary>
    public void EndWay()
    {
        // Coming in and escaping are not cut short here. Only X jumps to the goal; height and
        // depth stay.
        if (
            GetState() is not (State.MoveFront or State.MoveBack or State.MoveCorpsFront or State.MoveCorpsBack or State.MoveCorpsConfusion)
        )
            return;
        Place = Place with { X = goalPos.X };
        Arrive();
    }

    /// <summary>
    /// Forgets where the step began: a MoveBack right after it finds no way to go.
    /// </summary>
    protected void EndMove() => startPos = Place;

    protected float HalfWidth => BattlePlayerEntity.characterSR.bounds.X / 2;

    void InBattle()
    {
        startPos = Place;
        // Zero means no saved place. With half a screen of 160, a HalfWidth of 16 and the first
        // front place at X 80, the shift is 96: who belongs at 80 starts at 176, just outside the
        // edge.
        if (saveInBattlePos == default)
        {
            goalPos = startPos;
            startPos.X += BattleUtility.GetScreenWidthHalf() + HalfWidth - BattleUtility.GetPositionPlayer(CorpsId.Front, 0).X;
        }
        else
            goalPos = saveInBattlePos;
        (Place, currentPos, initPos, time) = (startPos, goalPos, goalPos, 0);
        Loop(KeyMove);
    }

    void MoveFront()
    {
        Loop(KeyMove);
        startPos = Place;
        if (Controller?.IsConfusion() == true)
        {
            goalPos = startPos + BattlePlayerEntity.GetTotalMovePos() with { X = 0 };
            goalPos.X = BattleConstants.EndAttackPointConfusion + BattlePlayerEntity.GetTotalMovePos().X;
            if (IsSamePlace(startPos, goalPos))
                goalPos.X += stepWidth;
        }
        else
        {
            // With the front place at 80 the goal is 64. From 100 he goes there; from 70 that
            // would be only 6, so he goes a full 16, to 54.
            goalPos = BattleUtility.GetPositionPlayer(CorpsId.Front, positionIndex);
            goalPos.X -= stepWidth;
            if (startPos.X - goalPos.X < stepWidth)
                goalPos = startPos with { X = startPos.X - stepWidth };
        }
        MoveSetting();
    }

    void MoveBack()
    {
        Loop(KeyBackMove);
        if (isMoveFrontWithConfusion && beforeStartPos != default)
            (startPos, isMoveFrontWithConfusion, beforeStartPos) = (beforeStartPos, false, default);
        (goalPos, startPos) = (startPos, Place);
        MoveSetting();
    }

    void MoveCorps(string pose, CorpsId row)
    {
        Loop(pose);
        // Must come before startPos is overwritten: MoveBack later returns to this place.
        if (isMoveFrontWithConfusion && Place.X != initPos.X)
            beforeStartPos = startPos;
        startPos = Place;
        goalPos = currentPos = BattleUtility.GetPositionPlayer(row, positionIndex) + BattlePlayerEntity.GetTotalMovePos();
        MoveSetting();
    }

    void ExitMoveBack()
    {
        Poses.SetIsAppear(false);
        EndMove();
    }

    void MoveCorpsConfusion()
    {
        isMoveFrontWithConfusion = true;
        startPos = Place;
        goalPos = currentPos = startPos with { X = startPos.X - confusedStepWidth };
        // Emptied, so that MoveBack ignores it until MoveCorps has stored a new one.
        beforeStartPos = default;
        MoveSetting();
    }

    void Escape()
    {
        Loop(KeyBackMove);
        startPos = Place;
        goalPos = saveInBattlePos = startPos with { X = BattleUtility.GetScreenWidthHalf() + HalfWidth };
        MoveSetting();
    }
}
