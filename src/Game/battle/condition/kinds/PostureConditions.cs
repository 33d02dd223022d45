/*
 * Changes how a unit looks and moves while a condition lasts, and for two of them also its
 * strength. PostureConditionFunction switches the motions to those of its condition type and back
 * to Non, so a subclass with its own Start has to call the base. Aging also lowers parameters by
 * the clock, and the zombie exchanges the act selection until it is removed.
 */
using Engine;
using Vorn.Data;
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>Its bearer looks like somebody else.</summary>
public abstract partial class PostureConditionFunction : SignConditionFunction
{
    protected override void Start()
    {
        base.Start();
        ChangeMotions(ConditionType);
    }

    public override void Remove()
    {
        base.Remove();
        ChangeMotions(ConditionType.Non);
    }
}

public partial class FrogConditionFunction : PostureConditionFunction;

public partial class ChildConditionFunction : PostureConditionFunction;

public sealed partial class PigConditionFunction : PostureConditionFunction;

/// <summary>Grows old while the others look on. Whoever is young again has lost nothing.</summary>
public sealed partial class AgingConditionFunction : PostureConditionFunction
{
    const float timerLimit = 1,
        stepTime = 0.16f;
    static readonly ParameterType[] weakening = [ParameterType.Power, ParameterType.Agility, ParameterType.Vitality, ParameterType.Magic];

    float currentTime,
        timeSpan;

    protected override void Update()
    {
        if (Has(ConditionType.Stop))
            return;
        currentTime += Clock.Delta;
        timeSpan += Clock.Delta;
        // A full second only resets currentTime. timeSpan runs on, so a step that is due in this
        // frame comes with the next one.
        if (currentTime >= timerLimit)
            currentTime = 0;
        else if (timeSpan >= stepTime)
        {
            timeSpan = 0;
            // Members lose a point in each of the four parameters, others a level.
            if (Parameter is PlayerCharacterParameter)
                foreach (var type in weakening)
                    Weaken(type);
            else if (Parameter.BaseLevel > 0)
                Weaken(ParameterType.Level);
        }
    }

    void Weaken(ParameterType type)
    {
        // Nothing falls below 1: a 2 becomes 1 and stays there.
        if (BattleUtility.GetParameterValue(Parameter, type) > 1)
            BattleUtility.ChangeTemporaryParameter(Parameter, type, -1);
    }
}

/// <summary>Dead, and fights on against whoever stands there.</summary>
public sealed partial class ZombieConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType.UnableFight);
        // Has to follow the removal, as the Remove of UnableFight can lift HP from 0 to 1.
        Parameter.CurrentHP = 0;
        SetAct(new ActSelectZombie());
        ChangeMotions(ConditionType);
    }

    public override void Remove()
    {
        SetDefaultAct();
        ChangeMotions(ConditionType.Non);
    }
}
