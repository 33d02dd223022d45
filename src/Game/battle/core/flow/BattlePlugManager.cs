using Engine;
using Vorn.Battle.Effect;
using Vorn.Data;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Holds the parts of a battle. All who fight, reckon or draw find each other here. The parts are made once and serve every battle of the scene.</summary>
public sealed partial class BattlePlugManager : ICurrentBattle
{
    public static BattlePlugManager Instance { get; private set; } = new();

    /// <summary>Between the start of a battle and its end; menus reckon without one.</summary>
    public bool isBattle { get; set; }

    /// <summary>The slowing spell has been cast in this battle.</summary>
    public bool isSpeed { get; set; }
    public float ATBSpeed { get; set; } = 1;

    /// <summary>Seconds that the battle has run.</summary>
    public float elapsedTime { get; private set; }

    /// <summary>A battle over the picture of the library, and whether that picture is its ground.</summary>
    public bool isArBattle { get; set; }
    public bool useArBackGround { get; set; }
    public int ColosseumBetItemId { get; set; }
    public IReadOnlyList<BattleFlagType> BattleFlagTypes { get; set; } = [];
    public MonsterPartyNotEscapeType escapeType { get; set; }

    /// <summary>Whose strength counts when nobody acts.</summary>
    public CharacterParameterBase? defaultParameter { get; set; }

    /// <summary>Whoever joins the fight stands below these.</summary>
    public partial Node? PlayerTransform { get; set; }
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

    /// <summary>Makes all parts, once for a scene with battles.</summary>
    public void Init(EffectController effectController, Node playerTransform, Node enemyTransform)
    {
        (PlayerTransform, EnemyTransform) = (playerTransform, enemyTransform);
        BattleOption = new();
        BattlePopPlug = new();
        BattleStatusControl = new();
        BattleProgress = BattleProviderManager.GetSerialBattleUtility().GetProgress();
        BattleConditionController = new();
        BattleFieldConditionController = new();
        BattleExtraDescController = new();
        BattleActExection = new();
        effectController.Init();
        EffectEntityController = new(effectController);
        FixedStatusInfo = new();
        BattleItemDropPlug = new();
        BattleAddExpPlug = new();
        BattleStealItemPlug = new();
        BattleEndJugment = new();
        BattleNpcController = new(enemyTransform);
        BattleWonderWandPlug = new();
        EventCommand = new();
        ColosseumBetItemId = 0;
    }

    /// <summary>The parts belong to this battle from now on.</summary>
    public void Start(InstantiateManager? instantiateManager, bool isArBattle, bool useArBackGround)
    {
        InstantiateManager = instantiateManager;
        var party = instantiateManager?.GetMonsterParty();
        BattleFlagTypes = GroupMasterUtility.GetBattleFlagGroupList(party?.BattleFlagGroupId ?? 0);
        escapeType = (MonsterPartyNotEscapeType)(party?.NotEscape ?? 0);
        (this.isArBattle, this.useArBackGround, isBattle) = (isArBattle, useArBackGround, true);
        BattleUtility.Current = this;
    }

    /// <summary>Nothing of the battle is left but what the next one replaces.</summary>
    public void Clear()
    {
        InstantiateManager?.DestroySceneObject();
        BattlePopPlug?.Clear();
        BattleProgress?.Clear();
        BattleStatusControl?.Clear();
        BattleActExection?.Clear();
        BattleItemDropPlug?.Clear();
        BattleEndJugment?.Clear();
        FixedStatusInfo?.Clear();
        BattleStealItemPlug?.Clear();
        EventCommand?.Reset();
        BattleAddExpPlug?.Clear();
        EffectEntityController?.Clear();
        isBattle = isSpeed = false;
        BattleProgress?.isEnabled = true;
        BattleActExection?.isEnabled = true;
        UI.DamageViewUIManager.Instance?.Clear();
        if (BattleUtility.Current == this)
            BattleUtility.Current = null;
    }

    public BattleUnitData[] GetUnits() => BattleStatusControl?.BattleStatusControlInfo.BattleUnitDataList.ToArray() ?? [];

    public BattlePlayerData[] GetPlayerUnits() => BattleStatusControl?.BattleStatusControlInfo.BattlePlayerDatas ?? [];

    public BattleEnemyData[] GetEnemyUnits() => BattleStatusControl?.BattleStatusControlInfo.BattleEnemyDatas ?? [];

    /// <summary>Those who were taken out of the battle.</summary>
    public BattleEnemyData[] GetDustEnemyUnits() => BattleStatusControl?.BattleStatusControlInfo.DustBattleEnemyDatum ?? [];

    public bool IsMatchBattleFlagTypes(BattleFlagType battleFlagType) => BattleFlagTypes.Contains(battleFlagType);

    public MonsterPartyNotEscapeType GetMonsterPartyNotEscapeType() => escapeType;

    /// <summary>Nobody of the party decides anything.</summary>
    public bool IsNonActController() =>
        Array.TrueForAll(GetPlayerUnits(), p => p.BattleUnitDataInfo.ActSelectController?.GetAct() is ActSelectNon);

    public void SetATBSpeed(float speed) => ATBSpeed = speed;

    public float GetSpeed() => ATBSpeed;

    public void SetElaptedTime(float value, bool addTime) => elapsedTime = addTime ? elapsedTime + value : value;

    public float GetElapsedTime() => elapsedTime;

    public void ElapsedTimeReset() => elapsedTime = 0;

    public bool IsBattle() => isBattle;

    public bool IsArBattle() => isArBattle;

    public bool UseArBackGround() => useArBackGround;

    /// <summary>A line for developers who watch the battle.</summary>
    public void Log(string log) { }

    IReadOnlyCollection<CharacterParameterBase> ICurrentBattle.Players => Parameters(GetPlayerUnits());
    IReadOnlyCollection<CharacterParameterBase> ICurrentBattle.Enemies => Parameters(GetEnemyUnits());

    bool ICurrentBattle.IsUser(FieldConditionType type, BattleUnitData unit) => BattleFieldConditionController?.IsUser(type, unit) == true;

    BattleActData? ICurrentBattle.StagingAct => BattleActExection?.inStagingBattleActData;
    IReadOnlyCollection<OwnedItemData> ICurrentBattle.HaveItems => FixedStatusInfo?.haveItems ?? [];

    void ICurrentBattle.UseItem(OwnedItemData item) => FixedStatusInfo?.UseItem(item);

    static List<CharacterParameterBase> Parameters(BattleUnitData[] units) =>
        [.. units.Select(u => u.BattleUnitDataInfo.Parameter).OfType<CharacterParameterBase>()];
}
