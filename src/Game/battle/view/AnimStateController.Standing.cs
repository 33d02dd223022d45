/*
 * Decides whether a unit may begin a new movement, and starts it on the animator. SetStandingState
 * turns away requests that clash with isStop or isEscape, treats Idle as an arrival, and otherwise
 * records the state and looks up its SpriteEntityState in movements. The selected state outlives
 * the return to Idle, so Wait, Idle, Wait begins one movement unless SetSelectedStandingState
 * changes it in between.
 */
using Vorn.Management;
namespace Vorn.Battle;

// Where a unit stands, or goes.
partial class AnimStateController
{
    static readonly Dictionary<StandingState, SpriteEntityState> movements = new()
    {
        [StandingState.Wait] = SpriteEntityState.MoveBack,
        [StandingState.Attack] = SpriteEntityState.MoveFront,
        [StandingState.InBattle] = SpriteEntityState.InBattle,
        [StandingState.Escape] = SpriteEntityState.Escape,
        [StandingState.CorpsFront] = SpriteEntityState.MoveCorpsFront,
        [StandingState.CorpsBack] = SpriteEntityState.MoveCorpsBack,
        [StandingState.Emergence] = SpriteEntityState.Emergence,
        [StandingState.EmergenceBoss] = SpriteEntityState.EmergenceBoss,
        [StandingState.ChangeSprite] = SpriteEntityState.ChangeSprite,
        [StandingState.CorpsConfusion] = SpriteEntityState.MoveCorpsConfusion,
    };

    public StandingState currentStandingState { get; private set; }
    /// <summary>The last movement that was begun; the same one does not begin twice.</summary>
    public StandingState selectedStandingState { get; private set; }
    /// <summary>Time stands still for the unit, or it is on its way out.</summary>
    public bool isStop { get; set; }
    public bool isEscape { get; set; }
    public bool isPlayer { get; set; }

    public void SetSelectedStandingState(StandingState state) => selectedStandingState = state;
    public void SetStandingState(StandingState state)
    {
        bool arrives = state is StandingState.Idle or StandingState.Emergence or StandingState.EmergenceBoss;
        // While stopped, a player's unit takes just the three arriving states; any other unit may
        // also enter InBattle or Escape.
        if (isStop && !arrives && (isPlayer || state is not (StandingState.InBattle or StandingState.Escape))) return;
        if (isEscape && state is not (StandingState.Escape or StandingState.Idle)) return;
        if (state == StandingState.Idle) { currentStandingState = state; SetAnimState(currentAnimState); return; }
        if (state == selectedStandingState) return;
        currentStandingState = selectedStandingState = state;
        // The confused walk drops a pending act pose, so that none is left over afterwards.
        if (state == StandingState.CorpsConfusion) currentActAnimState = ActAnimState.Idle;
        // Idle has no entry and has returned above; without an animator the state is still
        // recorded, but nothing is shown.
        if (movements.TryGetValue(state, out var movement)) GetAnimator()?.ChangeState(movement);
    }
}
