using Engine;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Defaine.Master;
namespace Vorn.Battle;

/// <summary>Holds the parts of a battle. All who fight, reckon or draw find each other here.</summary>
public sealed partial class BattlePlugManager
{
    public static BattlePlugManager Instance { get; private set; } = new();

    /// <summary>Between the start of a battle and its end; menus reckon without one.</summary>
    public bool isBattle { get; set; }
    /// <summary>The slowing spell has been cast in this battle.</summary>
    public bool isSpeed { get; set; }
    public float ATBSpeed { get; set; } = 1;
    /// <summary>Seconds that the battle has run.</summary>
    public float elapsedTime { get; private set; }
    public bool isArBattle { get; set; }
    public bool useArBackGround { get; set; }
    public int ColosseumBetItemId { get; set; }
    public List<BattleFlagType> BattleFlagTypes { get; set; } = [];
    public MonsterPartyNotEscapeType escapeType { get; set; }
    /// <summary>Whose strength counts when nobody acts.</summary>
    public CharacterParameterBase? defaultParameter { get; set; }
    public partial Node? EnemyTransform { get; set; }

    public BattleOption? BattleOption { get; set; }
    public InstantiateManager? InstantiateManager { get; set; }
    public BattlePopPlug? BattlePopPlug { get; set; }
    public BattleStatusControl? BattleStatusControl { get; set; }
    public BattleProgress? BattleProgress { get; set; }
    public BattleConditionController? BattleConditionController { get; set; }
    public BattleFieldConditionController? BattleFieldConditionController { get; set; }
    public BattleExtraDescController? BattleExtraDescController { get; set; }
    public BattleActExection? BattleActExection { get; set; }
    public EffectEntityController? EffectEntityController { get; set; }
    public BattleEndJugment? BattleEndJugment { get; set; }
    public FixedStatusInfo? FixedStatusInfo { get; set; }
    public BattleItemDropPlug? BattleItemDropPlug { get; set; }
    public BattleAddExpPlug? BattleAddExpPlug { get; set; }
    public BattleStealItemPlug? BattleStealItemPlug { get; set; }
    public BattleNpcController? BattleNpcController { get; set; }
    public BattleWonderWandPlug? BattleWonderWandPlug { get; set; }
    public EventCommand? EventCommand { get; set; }

    public BattleUnitData[] GetUnits() => BattleStatusControl?.BattleStatusControlInfo.BattleUnitDataList.ToArray() ?? [];
    public BattlePlayerData[] GetPlayerUnits() => BattleStatusControl?.BattleStatusControlInfo.BattlePlayerDatas ?? [];
    public BattleEnemyData[] GetEnemyUnits() => BattleStatusControl?.BattleStatusControlInfo.BattleEnemyDatas ?? [];
    public BattleEnemyData[] GetDustEnemyUnits() => BattleStatusControl?.BattleStatusControlInfo.DustBattleEnemyDatum ?? [];
    public bool IsMatchBattleFlagTypes(BattleFlagType battleFlagType) => BattleFlagTypes.Contains(battleFlagType);
    public MonsterPartyNotEscapeType GetMonsterPartyNotEscapeType() => escapeType;
    public void SetElaptedTime(float value, bool addTime) => elapsedTime = addTime ? elapsedTime + value : value;
    public float GetElapsedTime() => elapsedTime;
    public void ElapsedTimeReset() => elapsedTime = 0;
    public bool IsBattle() => isBattle;
    /// <summary>A line for developers who watch the battle.</summary>
    public void Log(string log) { }
}
