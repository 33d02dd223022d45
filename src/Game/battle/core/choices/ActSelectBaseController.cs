namespace Vorn.Battle;

/// <summary>Asks a unit's present strategy whenever the battle wants to know what the unit does.</summary>
public abstract partial class ActSelectBaseController
{
    /// <summary>For its next choice.</summary>
    public virtual void SetAct(ActSelect strategy, bool isNotExit) { }
}

/// <summary>Chooses among these.</summary>
public sealed partial class ActSelectSelecting : ActSelect { public List<BattleUnitData> target = []; }
