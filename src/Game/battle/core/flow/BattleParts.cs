using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
namespace Vorn.Battle;

// The parts of a battle that have no file of their own yet. Whoever builds one takes it from here into his folder.

/// <summary>Speed and ground of the present battle.</summary>
public sealed partial class BattleOption
{
    public float timeScale { get; set; } = 1;
    public int nowBackGroundAssetId { get; set; }
}

/// <summary>Makes, lists and removes those who fight.</summary>
public sealed partial class BattleStatusControl
{
    public bool IsEnabled { get; set; } = true;
    public BattleStatusControlInfo BattleStatusControlInfo { get; } = new();
    /// <summary>Works out anew what conditions and the battle make of everybody.</summary>
    public void UpdateTempParamter()
    {
        foreach (var unit in BattleStatusControlInfo.BattleUnitDataList)
            if (unit.BattleUnitDataInfo is { Parameter: { } parameter } info) info.BattleTempParameter.UpdateParameter(parameter, info.BattleConditionFunction);
    }
}

/// <summary>Everybody in the present battle.</summary>
public sealed partial class BattleStatusControlInfo
{
    public List<BattlePlayerData> BattlePlayerDatasList { get; } = [];
    public List<BattleEnemyData> BattleEnemyDatasList { get; } = [];
    public List<BattleEnemyData> DustBattleEnemyDataList { get; } = [];
    public BattlePlayerData[] BattlePlayerDatas => [.. BattlePlayerDatasList];
    public BattleEnemyData[] BattleEnemyDatas => [.. BattleEnemyDatasList];
    public BattleEnemyData[] DustBattleEnemyDatum => [.. DustBattleEnemyDataList];
    public List<BattleUnitData> BattleUnitDataList => [.. BattlePlayerDatasList, .. BattleEnemyDatasList];
    public Action<BattleActData>? actDecisionDelegate { get; private set; }
    public void SetActDecisionDelegate(Action<BattleActData> receiver) => actDecisionDelegate = receiver;
    /// <summary>Every decided act goes this way.</summary>
    public void ActDecision(BattleActData battleActData) => actDecisionDelegate?.Invoke(battleActData);
}

/// <summary>Loads what the battle extra descriptions say.</summary>
public sealed partial class BattleExtraDescController { public BattleExtraDesc desc => BattleExtraDesc.Current; }

/// <summary>Writes what came of the battle into the game.</summary>
public sealed partial class FixedStatusInfo
{
    /// <summary>The party's things as they are in this battle.</summary>
    public List<OwnedItemData> haveItems { get; } = [];
    readonly Dictionary<OwnedItemData, int> usedItems = [];

    public OwnedItemData? GetItemData(int id) => haveItems.Find(i => i.Id == id);
    public void UseItem(OwnedItemData item) => usedItems[item] = usedItems.GetValueOrDefault(item) + 1;
    public bool IsMaxHaveItem(int contentId) => (haveItems.Find(i => i.ContentId == contentId)?.Count ?? 0) >= SystemConfig.Instance.GetItemMaxCount();
    public void AddItemData(int contentId, int count)
    {
        if (haveItems.Find(i => i.ContentId == contentId) is { } item) item.Count += count;
        else if (MasterManager.GetData<Content>(contentId) is { } content && new OwnedItemClient().CreateOwnedItem(content, count) is { } created) haveItems.Add(created);
    }
}

/// <summary>Draws what beaten monsters leave behind.</summary>
public sealed partial class BattleItemDropPlug { public void SetLotMonster(Monster monster) { } }

/// <summary>Sums up what a victory teaches and pays.</summary>
public sealed partial class BattleAddExpPlug
{
    /// <summary>Money that was thrown or taken in this battle.</summary>
    public int lostGil { get; private set; }
    public void SetLostGil(int amount) => lostGil += amount;
    public void SetExpditionMonsters(Monster monster, int gil, int lostGil) { }
}

/// <summary>People who stand by in a battle.</summary>
public sealed partial class BattleNpcController;

/// <summary>Which wonder the wand works next.</summary>
public sealed partial class BattleWonderWandPlug
{
    /// <summary>The wonder whose turn it is.</summary>
    public Data.Master.Ability? GetCurrentAbilityAndSetNext() => null;
}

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

/// <summary>How scripts reach into a battle.</summary>
public sealed partial class EventCommand;
