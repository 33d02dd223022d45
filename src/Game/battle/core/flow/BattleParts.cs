using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
namespace Vorn.Battle;

// The parts of a battle that have no file of their own yet. Whoever builds one takes it from here into his folder.

/// <summary>Carries out one act after the other.</summary>
public sealed partial class BattleActExection
{
    /// <summary>The act that is being staged.</summary>
    public BattleActData? inStagingBattleActData { get; private set; }
    public bool isEnabled { get; set; } = true;
    /// <summary>What the act that is shown does to each unit.</summary>
    public Engine.OrderedMap<BattleUnitData, Systems.ICalcResult>? CalcResult { get; set; }
    public bool IsWonderWandFightMagic() => false;
    /// <summary>Puts an act into the queue of its kind.</summary>
    public void SetBattleActData(BattleActData act) { }
    /// <summary>Acts that come before everybody's turn.</summary>
    public List<BattleActData> battleActDataStackInterrupt { get; } = [];
    /// <summary>Before all that wait.</summary>
    public void SetInterruptFirstBattleActData(BattleActData act) { }
    /// <summary>The act that is prepared does not take place.</summary>
    public void SkipBattleAct() { }
    public bool IsStackActNormal(BattleUnitData unit) => false;
    public bool IsStackActFinalByUnit(BattleUnitData unit) => false;
    public void RemoveAct(BattleUnitData unit) { }
    /// <summary>What a member has decided to do.</summary>
    public BattleActData? GetActData(BattleUnitData unit) => null;
}

/// <summary>Decides who is ready.</summary>
public abstract partial class BattleProgress
{
    public bool isEnabled { get; set; } = true;
    /// <summary>Somebody has decided.</summary>
    public virtual void SetActData(BattleActData act) { }
    /// <summary>The unit's turn is over, and with it what lasts until then.</summary>
    public virtual void SetNextTurn(BattleUnitData unit) { }
    /// <summary>The member can't choose any more.</summary>
    public virtual void Remove(BattlePlayerData player) { }
}

/// <summary>Everybody acts when his gauge is full.</summary>
public partial class BattleProgressATB : BattleProgress
{
    public void ChangeATBGaugeByUnitData(BattleUnitData unit, float gauge) { }
    public bool IsChantTimeActDataByUnit(BattleUnitData unit) => false;
    public void RemoveChantData(BattleUnitData unit) { }
    public void SetNotUpdateATBGaugeUnit(BattleUnitData unit) { }
    public void RemoveNotUpdateATBGaugeUnit(BattleUnitData unit) { }
}
