namespace Vorn.Battle;

/// <summary>Decides what a unit does.</summary>
public abstract partial class ActSelect;

/// <summary>The undead strike at anybody.</summary>
public sealed partial class ActSelectZombie : ActSelect;

public enum ConfusionActionType { Member, Monster }

/// <summary>The confused turn against their own side.</summary>
public sealed partial class QeltActSelectConfusion(ConfusionActionType confusionActionType) : ActSelect
{
    public ConfusionActionType ConfusionActionType { get; } = confusionActionType;
}

/// <summary>The furious strike and do nothing else.</summary>
public sealed partial class ActSelectBersak : ActSelect;

/// <summary>Acts twice while time stands still for all others.</summary>
public sealed partial class ActSelectQuick : ActSelect;

/// <summary>Strikes back.</summary>
public abstract partial class CounterActAction;

/// <summary>The counter of members of the party.</summary>
public sealed partial class ActSelectPlayerInCounter : CounterActAction;
