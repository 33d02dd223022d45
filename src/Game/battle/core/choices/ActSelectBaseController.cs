namespace Vorn.Battle;

/// <summary>Asks a unit's present strategy whenever the battle wants to know what the unit does.</summary>
public abstract partial class ActSelectBaseController;
