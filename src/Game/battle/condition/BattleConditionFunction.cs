using Vorn.Data.Master;
namespace Vorn.Battle;

/// <summary>What a condition does to its bearer; one for each condition row that he has.</summary>
public abstract partial class BattleConditionFunction
{
    public Condition? Condition { get; set; }
}

/// <summary>A condition that gives the bearer's acts another effect.</summary>
public interface ChangeEffect { int GetId(); }

/// <summary>Keeps everybody's conditions.</summary>
public sealed partial class BattleConditionController;

/// <summary>Keeps the conditions that lie over the whole battle.</summary>
public sealed partial class BattleFieldConditionController;
