/*
 * Moves one thrown picture from a start to a goal and reports when it hits. Init begins a flight,
 * Update must then be called each frame until IsRunning is false, and Delete lets go of the view.
 * The states run Wait, Throw, Stick, and the time starts from zero at each change. The speed given
 * to Update scales all three, so at speed 3 the flight takes a third of a second.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle;

/// <summary>One of several things that are thrown at once: it waits, flies and sticks.</summary>
public sealed partial class MultiThrowingWeapon
{
    const float throwingTime = 1,
        waitDissaperTime = .2f;

    enum ThrowingState
    {
        Wait,
        Throw,
        Stick,
    }

    readonly Action? hitEffectHandler;
    Vector3 startPos,
        goalPos;
    float time,
        waitStartTime;
    ThrowingState throwingState;

    partial SpriteView? spriteRenderer { get; set; }
    partial Sprite? spriteThrowing { get; set; }
    partial Sprite? spriteStick { get; set; }
    public bool IsRunning { get; private set; }

    public MultiThrowingWeapon(SpriteView spriteRenderer, Sprite? spriteThrowing, Sprite? spriteStick, Action? hitEffectHandler) =>
        (this.spriteRenderer, this.spriteThrowing, this.spriteStick, this.hitEffectHandler) = (
            spriteRenderer,
            spriteThrowing,
            spriteStick,
            hitEffectHandler
        );

    public void Init(Vector3 start, Vector3 goal, float waitStartTime)
    {
        (startPos, goalPos, this.waitStartTime, time, IsRunning) = (start, goal, waitStartTime, 0, true);
        // Without a wait it is seen at once; otherwise it stays hidden at the start until its turn
        // comes.
        throwingState = waitStartTime == 0 ? ThrowingState.Throw : ThrowingState.Wait;
        Show(spriteThrowing, start, throwingState == ThrowingState.Throw);
    }

    public void Update(float speed)
    {
        if (!IsRunning)
            return;
        time += Clock.Delta * speed;
        switch (throwingState)
        {
            case ThrowingState.Wait when time >= waitStartTime:
                Next(ThrowingState.Throw, spriteThrowing, startPos, true);
                break;
            case ThrowingState.Throw when time < throwingTime:
                spriteRenderer?.Node.Place = Vector3.Lerp(startPos, goalPos, time / throwingTime);
                break;
            // Reached once time is 1 or more. The picture is put exactly on the goal, so a long
            // frame cannot carry it past.
            case ThrowingState.Throw:
                Next(ThrowingState.Stick, spriteStick, goalPos, true);
                // Runs once in a flight, since the state has already left Throw.
                hitEffectHandler?.Invoke();
                break;
            case ThrowingState.Stick when time >= waitDissaperTime:
                Show(spriteStick, goalPos, false);
                IsRunning = false;
                break;
        }
    }

    void Next(ThrowingState state, Sprite? picture, Vector3 place, bool isSeen)
    {
        (throwingState, time) = (state, 0);
        Show(picture, place, isSeen);
    }

    void Show(Sprite? picture, Vector3 place, bool isSeen)
    {
        if (spriteRenderer is not { } view)
            return;
        (view.Sprite, view.Node.Place, view.Node.Active) = (picture, place, isSeen);
    }

    /// <summary>
    /// Destroying the node is left to the caller's choice, since the view may be needed after the
    /// flight. Later calls to Show find no view and do nothing.
    /// </summary>
    public void Delete(bool isDeleteObject)
    {
        if (isDeleteObject)
            spriteRenderer?.Node.Destroy();
        spriteRenderer = null;
    }
}
