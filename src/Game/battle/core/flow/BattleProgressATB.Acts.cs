/*
 * Carries a decision through to the moment its act is handed out. SetActData puts the act into
 * chantingInfo with its preparation time, UpdateChanting runs the times down along with the
 * gauges, and GetStackBattleActDatas moves what is due into readyAct, from which ActLimitEnemey
 * takes monsters' acts beyond the limit. An entry in chantingInfo also keeps its unit from
 * choosing again, so taking one out lifts that bar. Skips are not put into the list: they change
 * the order of those waiting. The escape key feeds the same path through UpdateEscape.
 */
using Engine;
using Serial;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

// From the decision to the act.
partial class BattleProgressATB
{
    /// <summary>An act that is being prepared, and for how much longer.</summary>
    record struct ChantingInfo(BattleActData actData, float time);

    readonly List<ChantingInfo> chantingInfo = [];
    readonly List<BattleActData> readyAct = [];

    /// <summary>Monsters that acted since the last member could.</summary>
    int limitUnit;
    /// <summary>
    /// Both are handed to CancelAct, which has no parameters of its own. They keep their last
    /// values until the next skip.
    /// </summary>
    AbilityType skipTypeValue;
    BattleUnitData? nextUnitData;

    /// <summary>Seconds until the party tries to get away again.</summary>
    float escapeCoolTime;

    static bool IsQuickActive => BattleUtility.CheckEnableFieldCondition(FieldConditionType.Quick);

    /// <summary>Time stands still for all others.</summary>
    static bool IsQuick(BattleUnitData? unit) =>
        unit != null && IsQuickActive && Battle.BattleFieldConditionController.IsUser(FieldConditionType.Quick, unit);

    public bool IsChantTimeActDataByUnit(BattleUnitData unit)
    {
        foreach (var (act, _) in chantingInfo)
            if (act.AttackUnitData == unit)
                return true;
        return false;
    }

    public List<BattleActData> GetChantingActDataList() => chantingInfo.ConvertAll(c => c.actData);

    public override void SetActData(BattleActData act)
    {
        foreach (var ability in act.abilityList)
            BattleProvider.GetFunctionDatumByAbility(ability); // an act without functions is refused here
        if (
            act.abilityList.Find(a =>
                (AbilityType)a.TypeId is AbilityType.Skip or AbilityType.ReverseSkip or AbilityType.TargetCharacterSkip
            ) is
            { } skip
        )
        {
            if (IsQuick(act.AttackUnitData))
                return;
            skipTypeValue = (AbilityType)skip.TypeId;
            nextUnitData = skipTypeValue == AbilityType.TargetCharacterSkip ? act.TargetUnitDatas.FirstOrDefault() : null;
            CancelAct();
            return;
        }
        // Where the rules let conditions act on it, a wait of 2 becomes 1 under Heist and 4 under
        // Slow. A wait of 0 is due at the next GetStackBattleActDatas.
        chantingInfo.Add(new(act, GetChantingTime(act) * GetChantMagnification(act.AttackUnitData)));
        if (TakesStance(act))
        {
            SetReadyAnimState(act);
            act.GetAttackData()?.SetIdleAnimState(IdleAnimState.Ready);
        }
        SetHistoryActData(act);
        if (act.AttackUnitData is not { } unit || !EndsTurn(act))
            return;
        // Before Brace, because SetNextTurn lifts what lasts until the next turn and could take
        // the new stance away with it.
        SetNextTurn(unit);
        if (act.Ability?.TypeId == (int)AbilityType.Defend)
            BattleFunction15.Brace(unit); // at once: the stroke may come first
    }

    static float GetChantMagnification(BattleUnitData? unit)
    {
        if (!Rules.IsChantingHastened)
            return 1;
        float haste = BattleUtility.CheckHaveConditions(unit, ConditionType.Heist) ? 0.5f : 1,
            sloth = BattleUtility.CheckHaveConditions(unit, ConditionType.Slow) ? 2 : 1;
        return haste * sloth;
    }

    static bool TakesStance(BattleActData act)
    {
        if (act.AttackUnitData is not BattlePlayerData member)
            return true;
        if (member.HasCondition(ConditionType.Manipulate))
            return false;
        return ProviderManager.Instance.CommandProvider.IsBlueMagicCommand(act.Command)
            || !act.abilityList.Exists(static a => a.TypeId == (int)AbilityType.BlueMagic);
    }

    /// <summary>Some acts let their user go on.</summary>
    bool EndsTurn(BattleActData act)
    {
        var acting = act.GetAttackData();
        if (acting is null || acting.SelectedCount >= BattleConstants.QuickSelectCount)
            return true;
        bool isOnSelf = acting == act.TargetUnitDatas.FirstOrDefault();
        // && binds before ||, so the act has to be aimed at its user for the first way only; the
        // chain and the Quick condition count whatever the target.
        bool goesOn =
            isOnSelf && GivesAnotherTurn(act)
            || Execution.GetChainActDatas().Exists(static a => a.Ability?.Id == Rows.Ability.two_bells)
            || BattleUtility.CheckHaveConditions(acting, ConditionType.Quick);
        return !goesOn;
    }

    /// <summary>One ability does, and so does repeating it.</summary>
    static bool GivesAnotherTurn(BattleActData act) =>
        act.abilityList.Exists(static a => a.Id == Rows.Ability.two_bells)
        || act.abilityList.Exists(static a => a.Id == Rows.Ability.likewise) && IsUsedTargetAbility(Rows.Ability.two_bells);

    /// <summary>The party's latest act was this ability, or one of its pair was.</summary>
    static bool IsUsedTargetAbility(int id)
    {
        // Looks at the latest act of the whole party, not of one user; monsters' acts in between
        // are passed over. If it belongs to a chain, the same unit's previous chain act is asked
        // as well.
        var log = BattleActLog.battleActLogDataList;
        if (log.FindLast(l => l.BattleActData.AttackUnitData is BattlePlayerData)?.BattleActData is not { } latest)
            return false;
        if (latest.abilityList.Exists(a => a.Id == id))
            return true;
        return latest.isChainAct
            && log.FindLast(l =>
                    l.BattleActData != latest && l.BattleActData.AttackUnitData == latest.AttackUnitData && l.BattleActData.isChainAct
                )
                ?.BattleActData.abilityList.Exists(a => a.Id == id) == true;
    }

    void UpdateChanting()
    {
        // The entries are structs, so each has to be written back. Times may fall below 0, as from
        // 0.02 by 0.05 to -0.03, and stay there until the act is fetched.
        float passed = Clock.Delta * Battle.ATBSpeed * Rules.ChantingSpeed;
        for (int i = 0; i < chantingInfo.Count; i++)
            chantingInfo[i] = chantingInfo[i] with { time = chantingInfo[i].time - passed };
    }

    public override List<BattleActData>? GetStackBattleActDatas()
    {
        if (chantingInfo.Count == 0)
            return null;
        readyAct.Clear();
        // Goes by the order of the list. Under Quick its user's acts alone come out, and others
        // wait though their time is up. Otherwise IsReadyAct looks at what this call has gathered
        // so far. RemoveAt moves the next entry to the same index, so i steps back before the loop
        // adds 1.
        for (int i = 0; i < chantingInfo.Count; i++)
        {
            if (chantingInfo[i] is not { time: <= 0, actData: var act } || !(IsQuickActive ? IsQuick(act.AttackUnitData) : IsReadyAct()))
                continue;
            chantingInfo.RemoveAt(i--);
            readyAct.Add(act);
        }
        // After the loop, since it may append to chantingInfo. It may also leave readyAct empty,
        // so callers can get an empty list as well as null.
        ActLimitEnemey();
        return readyAct;
    }

    /// <summary>What lets its user go on comes alone.</summary>
    bool IsReadyAct()
    {
        // Bars what follows, not what came before: of an ordinary act, two_bells and another act,
        // all due, the first two are returned and the third waits for a later call.
        foreach (var act in readyAct)
            if (
                act.Ability?.Id == Rows.Ability.two_bells
                || act.Ability?.Id == Rows.Ability.likewise && IsUsedTargetAbility(Rows.Ability.two_bells)
            )
                return false;
        return true;
    }

    public override void ActLimitEnemey()
    {
        // One member with a full gauge, or unable to act, is enough to begin the count anew.
        // Otherwise it runs on from call to call.
        foreach (var member in Battle.GetPlayerUnits())
            if (GetAtbGaugeByUnitData(member) >= MaxATBGauge || !member.IsActable())
                limitUnit = 0;
        if (readyAct.Count > 0)
            DropTooMany(
                GameConstantIntUtility.GetValue1ByKey(
                    $"ENEMY_CONTINUOUS_ACT_TIMES_LIMIT_{Battle.GetEnemyUnits().Count(e => e.IsActable())}"
                )
            );
    }

    void DropTooMany(int limit)
    {
        // With a limit of 2 and a count of 1, the first monster's act makes 2 and stays, the next
        // makes 3 and goes. Members' acts end the test before the count is raised; dropped ones do
        // raise it.
        readyAct.RemoveAll(act =>
        {
            if (act.GetAttackData() is not BattleEnemyData enemy || ++limitUnit <= limit)
                return false;
            // A listed act goes back into preparation and is counted again when due. For others
            // the gauge is emptied, because a unit with a full gauge and nothing in chantingInfo
            // could choose again at once.
            if (
                Misc.MiscAssetDescAccessor.Desc?.ability_no_continuous_act_times_limit is { } patient
                && act.Ability is { } ability
                && (patient.type_ids.Contains(ability.TypeId) || patient.ability_ids.Contains(ability.Id))
            )
                chantingInfo.Add(new(act, patient.retry_ability_wait));
            else
                ChangeATBGaugeByUnitData(enemy, 0);
            return true;
        });
    }

    public override void CancelAct() => battleATBOrderUiStack.Swap(skipTypeValue, nextUnitData);

    // The way out, for as long as the player holds its key.
    public override void UpdateAlways()
    {
        // An act that has not reached its finishing state keeps the party from starting to escape;
        // letting go of the key takes effect even then.
        bool escapes = BattleUIManager.IsEscape();
        if (escapes && Execution.GetActFunction()?.IsEndFinishingState() == false)
            return;
        foreach (var member in Battle.GetPlayerUnits())
        {
            if (member.HasCondition(ConditionType.Escaping) == escapes)
                continue;
            if (!escapes)
                Battle.BattleConditionController.InterruptRemoveCondition(member, ConditionType.Escaping);
            else if (!BattleProviderManager.GetSerialBattleUtility().CheckConfusionEscape(member))
                Battle.BattleConditionController.InterruptAddCondition(member, ConditionType.Escaping);
        }
    }

    void UpdateEscape()
    {
        if (escapeCoolTime > 0)
            escapeCoolTime -= Clock.Delta * Battle.ATBSpeed;
        if (escapeCoolTime > 0 || !BattleUIManager.IsEscape())
            return;
        var members = Battle.GetPlayerUnits();
        // The first member who is free acts for all, with the whole party as targets. If he is
        // confused nobody tries, even when another is free.
        var first = Array.Find(members, IsFree);
        if (first is null || first.HasCondition(ConditionType.Confusion))
            return;
        if (MasterManager.GetList<Ability>().FirstOrDefault(a => a.TypeId == (int)AbilityType.Escape) is not { } escape)
            return;
        SetActData(new(first, members, null, [escape], BattleActData.ActType.Escape));
        if (BattleUIManager.GetSelectedTarget() == first)
            BattleUIManager.ForceExit();
        // The constant is in thousandths: 3000 gives 3 seconds at an ATBSpeed of 1.
        escapeCoolTime = Math.Max(0, GameConstantIntUtility.GetValue1ByKey("BATTLE_ESCAPE_COOL_TIME") / 1000f);
    }

    /// <summary>It is his turn, and he has not begun anything yet.</summary>
    bool IsFree(BattleUnitData unit) =>
        GetAtbGaugeByUnitData(unit) >= MaxATBGauge
        && unit.IsActable()
        && !IsChantTimeActDataByUnit(unit)
        && !Execution.IsStackActNormal(unit);

    // Acts of those who can't carry them out any more. What must happen stays.
    int Waiting(BattleUnitData unit)
    {
        for (int i = 0; i < chantingInfo.Count; i++)
            if (chantingInfo[i].actData is { CurrentActType: not BattleActData.ActType.NotDelete } act && act.AttackUnitData == unit)
                return i;
        return -1;
    }

    /// <summary>The party gets back what the act would have used up.</summary>
    static void ReleaseItems(BattleActData act)
    {
        // Clearing the flag keeps a second call from giving the things back twice.
        if (!act.IsUsedItem)
            return;
        foreach (var item in act.itemList)
            item.Count++;
        act.IsUsedItem = false;
    }

    /// <summary>
    /// Takes out one act per call, the first that isn't marked NotDelete. ClearUnableFight calls it
    /// on each pass while the unit is down, so further ones follow.
    /// </summary>
    void DropChanting(BattleUnitData unit)
    {
        if (Waiting(unit) is not (>= 0 and var place))
            return;
        ReleaseItems(chantingInfo[place].actData);
        chantingInfo.RemoveAt(place);
    }

    public void RemoveChantData(BattleUnitData unit)
    {
        if (Waiting(unit) < 0)
            return;
        unit.GetAnimStateController()?.SetAttackAnimState(AttackState.Other);
        DropChanting(unit);
    }

    public override void Remove(BattlePlayerData player)
    {
        battleATBOrderUiStack.Remove(player); // what he has decided stays, with its things
        base.Remove(player);
    }
}
