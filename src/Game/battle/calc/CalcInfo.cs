using Vorn.Defaine.User;

namespace Vorn.Systems;

/// <summary>The act that is being reckoned, as far as rules ask for more than user and target.</summary>
public sealed partial record CalcInfo
{
    /// <summary>The act strikes with the hand that its user prefers.</summary>
    public bool isDominantArm { get; init; }

    /// <summary>For how many it is meant.</summary>
    public int targetSum { get; init; }
    public CorpsId userCorpsId { get; init; } = CorpsId.Front;
    public CorpsId targetCorpsId { get; init; } = CorpsId.Front;

    /// <summary>Somebody only wants to know what the act would do: nothing happens.</summary>
    public bool isHitTypeOnly { get; init; }
}
