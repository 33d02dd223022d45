/*
 * Runs the battle by gauges: while nothing holds the battle, units able to act gain in each frame
 * until MaxATBGauge, and a full gauge lets its unit choose. Init sets the starting values, with a
 * lead that depends on how the sides met; Update then moves conditions, the order of waiting
 * members, gauges, preparation and escape, in that order. A gauge stays full while the act is
 * prepared and carried out, and ActExectionEndDelegate empties it afterwards. The state shared by
 * all this is gaugeStatusDictionary, which Register keeps in step with the units in battle. The
 * concrete class at the end supplies the monsters' pace.
 */
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Everybody's gauge fills by itself, and whose is full may choose. What was chosen is prepared for a while. All of it stands still while somebody acts.</summary>
public abstract partial class BattleProgressATB : BattleProgress
{
    public const float MaxATBGauge = 100;
    /// <summary>
    /// ATBCalc counts in steps of a thirtieth of a second: a frame of 1/60 second is 1/60 * 30 =
    /// half a step.
    /// </summary>
    const float fps = 30;

    /// <summary>
    /// A unit without an entry reads as 0, and ChangeATBGaugeByUnitData passes it over, so emptying
    /// the gauge after RemoveData doesn't bring the unit back.
    /// </summary>
    readonly Dictionary<BattleUnitData, float> gaugeStatusDictionary = [];

    /// <summary>Whose gauges are held, as often as somebody holds them.</summary>
    readonly List<BattleUnitData> notUpdateATBGaugeUnit = [];
    protected readonly BattleATBOrderUiStack battleATBOrderUiStack = new();

    protected float ATBCalcCoefficient { get; private set; } = 1;
    protected static SerialBattleUtilityBase Rules => BattleProviderManager.GetSerialBattleUtility();

    public override void Init()
    {
        gaugeStatusDictionary.Clear();
        Register();
        // Needs the gauges registered at 0 beforehand, as Accumulate leaves them alone when both
        // its constants are 0.
        SetPreeMptive();
        foreach (var member in Battle.GetPlayerUnits())
            BattleUIManager.UpdateATBView(member, 0);
        escapeCoolTime = 0;
        // At least 1, since ATBCalc divides by it.
        ATBCalcCoefficient = Math.Max(1, GameConstantIntUtility.GetValue1ByKey("ATP_COEFFICIENT"));
    }

    public override void Update()
    {
        if (IsStandingStill())
            return;
        Battle.BattleConditionController.Update();
        battleATBOrderUiStack.Update();
        Register();
        UpdateATBGauge();
        // After the gauges, so a member whose gauge fills in this frame can already lead the
        // escape.
        UpdateEscape();
    }

    /// <summary>An act is shown, the player looks for somebody or something, or scripts hold the battle.</summary>
    protected virtual bool IsStandingStill() => IsHeldByPlayer() || Execution.GetStatingAct() || !BattleUtility.IsStagingEnd();

    /// <summary>Whoever wants to get away no longer looks for anything.</summary>
    protected bool IsHeldByPlayer() =>
        !isEnabled
        || SystemConfig.Instance.ATBBattleType == ATBBattleType.Wait && BattleUIManager.IsWaiting() && !BattleUIManager.IsEscape()
        || BattleUIManager.IsForceWaiting();

    void Register()
    {
        // TryAdd leaves running gauges alone and starts units that have joined since at 0.
        foreach (var unit in Battle.GetUnits())
            gaugeStatusDictionary.TryAdd(unit, 0);
    }

    void UpdateATBGauge()
    {
        ClearUnableFight();
        // A gauge may run past the top, as 99 + 3 = 102, and then stops; that is why full is
        // tested with >=. Warning.IsDue fills it at once, whatever the unit's speed.
        foreach (var unit in Battle.GetUnits())
            if (unit.IsActable() && !IsNotUpdateATBGageUnit(unit) && GetAtbGaugeByUnitData(unit) is < MaxATBGauge and var gauge)
                gaugeStatusDictionary[unit] = Warning.IsDue(unit) ? MaxATBGauge : gauge + ATBCalc(unit);
        UpdateChanting();
    }

    /// <summary>The fallen begin anew when they get up.</summary>
    void ClearUnableFight()
    {
        foreach (var unit in Battle.GetUnits())
        {
            if (!IsUnableFight(unit))
                continue;
            gaugeStatusDictionary[unit] = 0;
            if (unit is BattlePlayerData member)
            {
                member.GetAnimStateController()?.SetAttackAnimState(AttackState.Other);
                battleATBOrderUiStack.Remove(member);
            }
            DropChanting(unit);
        }
    }

    /// <summary>
    /// Where HasZombiesReady is set, a zombie doesn't count as fallen and keeps its gauge and its
    /// act.
    /// </summary>
    static bool IsUnableFight(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.Parameter is { } parameter
        && ConditionUtility.IsGameOverByUnit(parameter)
        && !(Rules.HasZombiesReady && unit.HasCondition(ConditionType.Zombie));

    /// <summary>What the gauge gains in this frame.</summary>
    public virtual float ATBCalc(BattleUnitData unit)
    {
        var parameter = unit.BattleUnitDataInfo.Parameter!;
        // With agility 50, weight 10 and a coefficient of 20 this is 40 / 20 + 1 = 3; for a member
        // at normal speed the gauge is then full after 34 steps, a little over a second. The 1
        // keeps a unit moving whose weight equals its agility.
        float steps = (parameter.ConfirmedAgility() - parameter.ConfirmedWeight()) / ATBCalcCoefficient + 1;
        if (parameter is Data.EnemyCharacterParameter)
            steps *= EnemyFactor(unit);
        int percent = 100;
        foreach (var condition in unit.BattleUnitDataInfo.BattleConditionFunction)
            if (condition is IATBSpeedDiameter speed)
                percent += speed.GetSpeedDiameter();
        // The percentages of several conditions are added, then held within both limits: with
        // MAX_HIGH_SPEED at 50, a sum of 180 counts as 150.
        percent = Math.Max(
            Math.Min(percent, 100 + GameConstantIntUtility.GetValue1ByKey("MAX_HIGH_SPEED")),
            100 - GameConstantIntUtility.GetValue1ByKey("MAX_LOW_SPEED")
        );
        return percent / 100f * (steps * (Clock.Delta * fps) * Battle.ATBSpeed);
    }

    protected abstract float EnemyFactor(BattleUnitData unit);

    public void ChangeATBGaugeByUnitData(BattleUnitData unit, float gauge)
    {
        if (gaugeStatusDictionary.ContainsKey(unit))
            gaugeStatusDictionary[unit] = gauge;
    }

    public float GetAtbGaugeByUnitData(BattleUnitData unit) => gaugeStatusDictionary.GetValueOrDefault(unit);

    public bool IsMaxATBgage(BattleUnitData unit) => !IsNotUpdateATBGageUnit(unit) && GetAtbGaugeByUnitData(unit) >= MaxATBGauge;

    // Holding a gauge, once for each who wants it held.
    public bool IsNotUpdateATBGageUnit(BattleUnitData unit) => notUpdateATBGaugeUnit.Contains(unit);

    public void SetNotUpdateATBGaugeUnit(BattleUnitData unit) => notUpdateATBGaugeUnit.Add(unit);

    public void RemoveNotUpdateATBGaugeUnit(BattleUnitData unit) => notUpdateATBGaugeUnit.Remove(unit);

    public override bool IsActSelectCheck(BattleUnitData unit)
    {
        if (isEnabled)
            return gaugeStatusDictionary.TryGetValue(unit, out float gauge)
                && gauge >= MaxATBGauge
                && unit.IsActable()
                && !IsUnableFight(unit)
                && !IsChantTimeActDataByUnit(unit);
        // While the battle is disabled, a check for whichever unit closes the player's menu.
        BattleUIManager.ForceExit();
        return false;
    }

    public override void PrePlayerOrder(BattlePlayerData player) => battleATBOrderUiStack.Add(player);

    public override bool IsOrder(BattlePlayerData player) => battleATBOrderUiStack.IsFirst(player);

    public override bool IsAnotherAsked => battleATBOrderUiStack.Count > 1;

    /// <summary>Whoever has braced for what was announced stands so until it comes, even if he is quick enough for another turn before.</summary>
    public override void SetNextTurn(BattleUnitData unit)
    {
        // Read before Recovery, which may lift Defend; afterwards it would be too late to know
        // that he had braced.
        bool staysBraced = unit is BattlePlayerData && unit.HasCondition(ConditionType.Defend) && Warning.IsAnsweredBy(unit);
        Battle.BattleConditionController.Recovery(unit, ConditionUntilType.NextTurn);
        if (staysBraced)
            BattleFunction15.Brace(unit);
        if (unit is BattlePlayerData member)
            battleATBOrderUiStack.Remove(member);
    }

    /// <summary>The next turn has to be waited for, unless more is to come of this one. Who strikes back loses nothing.</summary>
    public override void ActExectionEndDelegate(BattleUnitData unit)
    {
        // Leaves the gauge full if the unit has another act in preparation or on the stack, or is
        // the user of Quick.
        if (IsChantTimeActDataByUnit(unit) || Execution.IsStackActNormal(unit) || IsQuick(unit))
            return;
        if (Execution.GetActData(unit) is { isCounter: true })
            return;
        ChangeATBGaugeByUnitData(unit, 0);
        UpdateUI();
    }

    public override void UpdateUI()
    {
        // First, so that a fallen member is shown at 0. Held gauges are not redrawn.
        ClearUnableFight();
        Register();
        foreach (var member in Battle.GetPlayerUnits())
            if (!IsNotUpdateATBGageUnit(member))
                BattleUIManager.UpdateATBView(member, GetAtbGaugeByUnitData(member));
    }

    /// <summary>A lead for whoever surprises the others.</summary>
    public override void SetPreeMptive()
    {
        var (members, enemies) = (Battle.GetPlayerUnits(), Battle.GetEnemyUnits());
        string key = Battle.BattlePopPlug.Calculation(Battle.InstantiateManager?.GetMonsterParty(), members, enemies) switch
        {
            BattlePopPlug.PreeMptiveState.Normal => "ACCUMULATION_ATB_NORMAL",
            BattlePopPlug.PreeMptiveState.PreeMptive or BattlePopPlug.PreeMptiveState.SideAttack => "ACCUMULATION_ATB_PREEMPTIVE_ATTACK",
            BattlePopPlug.PreeMptiveState.BackAttack => "ACCUMULATION_ATB_BACK_ATTACK",
            BattlePopPlug.PreeMptiveState.EnemyPreeMptive or BattlePopPlug.PreeMptiveState.EnemySideAttack =>
                "ACCUMULATION_ATB_ENEMY_PREEMPTIVE_ATTACK",
            _ => "",
        };
        Accumulate(key, members);
        // Monsters have constants of their own under the same name: a back attack reads
        // ENEMY_ACCUMULATION_ATB_BACK_ATTACK.
        Accumulate("ENEMY_" + key, enemies);
    }

    void Accumulate(string key, BattleUnitData[] units)
    {
        // Both bounds at 0 leave the gauges as they are. Otherwise each unit draws its own start,
        // and one able to act with early_riser equipped starts full instead.
        var (low, high) = (GameConstantIntUtility.GetValue1ByKey(key), GameConstantIntUtility.GetValue2ByKey(key));
        if ((low, high) == (0, 0))
            return;
        foreach (var unit in units)
        {
            int drawn = CommonUtility.GetRandPlus(low, high);
            bool isFirst =
                unit.IsActable()
                && unit.GetOwnedCharacterData()?.EquipmentData.Values.Any(i => i.ContentId == Rows.Content.early_riser) == true;
            gaugeStatusDictionary[unit] = isFirst ? MaxATBGauge : drawn;
        }
    }

    /// <summary>Nobody asks for the unit any more.</summary>
    public override void RemoveData(BattleUnitData unit)
    {
        // Battle.GetUnits must no longer name the unit, or the next Register puts it back at 0.
        gaugeStatusDictionary.Remove(unit);
        RemoveChantData(unit);
    }
}

/// <summary>The gauges of this title.</summary>
public class BattleProgressATBZuno : BattleProgressATB
{
    int ordinary,
        boss;

    public override void Init()
    {
        base.Init();
        ordinary = GameConstantIntUtility.GetValue1ByKey("ENEMY_ATP_COEFFICIENT");
        boss = GameConstantIntUtility.GetValue1ByKey("ENEMY_ATP_COEFFICIENT_BOSS");
    }

    /// <summary>
    /// Both are percentages: 80 makes a monster fill at 0.8 of the pace reckoned from its agility.
    /// </summary>
    protected override float EnemyFactor(BattleUnitData unit) => (unit.GetMonster()?.IsBoss() == true ? boss : ordinary) * 0.01f;
}
