namespace Vorn.Battle;

/// <summary>Does again what the member did last.</summary>
public sealed partial class ActSelectAuto : ActSelect;

/// <summary>Fights for the crowd, without a player.</summary>
public sealed partial class ActSelectColosseum : ActSelect;

/// <summary>Acts twice while time stands still for all others.</summary>
public sealed partial class ActSelectQuick : ActSelect;

public enum ConfusionActionType { Member, Monster }

/// <summary>The confused turn against their own side.</summary>
public sealed partial class QeltActSelectConfusion(ConfusionActionType confusionActionType) : ActSelect
{
    public ConfusionActionType ConfusionActionType { get; } = confusionActionType;
}
