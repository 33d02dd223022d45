using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Moves a unit's figure, state by state. States that an animator does not fill leave the figure as it is.</summary>
public abstract partial class BattleAnimatorBase
{
    const float sameness = 1e-5f;

    /// <summary>Where a movement began and where it leads; where the unit belongs, and where it covers somebody.</summary>
    protected Vector3 startPos,
        goalPos,
        currentPos,
        protectedPos,
        defaultPos,
        basePos;
    protected float time,
        maxTime = .375f,
        waitTime;
    protected bool isStopWaitTime;
    protected int positionIndex;
    public partial BattleSpriteEntity? TargetSpriteEntity { get; set; }
    public StateMachine<SpriteEntityState>? StateMachine { get; protected set; }
    public SpriteEntityState PreviousState => StateMachine?.Previous ?? default;

    public abstract int GetSerialType();
    public abstract void Init(BattleSpriteEntity battleSpriteEntity, Node transform);

    public void CreateInstance()
    {
        if (StateMachine != null)
            return;
        var states = StateMachine = new();
        CreateStateMachine(states);
        foreach (var state in Enum.GetValues<SpriteEntityState>())
            states.TryAdd(state);
        states.Change(SpriteEntityState.Default);
    }

    /// <summary>Adds the states that it knows.</summary>
    protected abstract void CreateStateMachine(StateMachine<SpriteEntityState> states);

    public void UpdateState() => StateMachine?.Update();

    public SpriteEntityState GetState() => StateMachine?.Current ?? default;

    /// <summary>The present state does not begin anew.</summary>
    public virtual void ChangeState(SpriteEntityState state)
    {
        if (StateMachine is { } states && states.Current != state)
            states.Change(state);
    }

    /// <summary>Lets the present state begin anew.</summary>
    public void Reset() => StateMachine?.Change(GetState());

    public virtual void MoveSetting() => time = 0;

    public virtual bool IsAnimEnd() => true;

    /// <summary>The act that is shown holds the unit back.</summary>
    public virtual void SetIsWaitStaging(bool isWait) { }

    public virtual void OnDestroy() { }

    // Somebody else's shield, which a golem holds before the unit.
    public virtual void Golem() { }

    public virtual void UpdateGolem() { }

    public virtual void ExitGolem() { }

    public void SetIndex(int value) => positionIndex = value;

    public void SetStartPos(Vector3 pos) => currentPos = pos;

    public void SetProtectedPos(Vector3 pos) => protectedPos = pos;

    public void SetDefaultPos(Vector3 pos) => defaultPos = pos;

    public Vector3 GetDefaultPos() => defaultPos;

    public void SetIsStopWaitTime(bool isStop) => isStopWaitTime = isStop;

    /// <summary>The acting member is seen from its other side, so it strikes with what looks like the other arm.</summary>
    public bool IsChangeAttackArm(EntityMeshRenderer? attack)
    {
        if (BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.AttackUnitData is not BattlePlayerData attacker)
            return false;
        if (attack is null || attacker.BattleUnitDataInfo.BattleSpriteEntity?.characterSR != attack)
            return false;
        return BattleUtility.IsBackAttack() != attacker.HasCondition(Defaine.ConditionType.Confusion);
    }

    /// <summary>Drawn into the middle of the picture, where the unit vanishes.</summary>
    protected void BeginVanishing(Node unit)
    {
        startPos = unit.Place;
        goalPos = default;
        for (var up = unit.Parent; up != null; up = up.Parent)
            goalPos.X -= up.Place.X;
        startScale = unit.Scale;
        MoveSetting();
        waitTime = 0;
    }

    /// <summary>True in the frame in which it has vanished.</summary>
    protected bool Vanish(Node unit, bool canWait)
    {
        if (waitTime < BattleConstants.MoveDejongWaitTime)
        {
            if (!canWait || !isStopWaitTime)
                waitTime += Clock.Delta;
            return false;
        }
        time += Clock.Delta;
        float t = Math.Clamp(time / maxTime, 0, 1);
        (unit.Place, unit.Scale) = (Vector3.Lerp(startPos, goalPos, t), startScale * (1 - t));
        return t >= 1;
    }

    Vector3 startScale;

    protected static bool IsSamePlace(Vector3 a, Vector3 b) => MathF.Abs(a.X - b.X) < sameness && MathF.Abs(a.Y - b.Y) < sameness;
}
