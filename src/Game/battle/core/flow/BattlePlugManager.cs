using Engine;
using Vorn.Battle.Effect;
using Vorn.Data;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Holds the parts of one battle. All who fight, reckon or draw find each other here. The next battle gets new ones.</summary>
public sealed partial class BattlePlugManager : ICurrentBattle
{
    static readonly Kept<BattlePlugManager> keptInstance = new(static () => new(), endsWithGame: true);
    public static BattlePlugManager Instance
    {
        get => keptInstance.Value;
        private set => keptInstance.Value = value;
    }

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

    /// <summary>For makers who want to know which rule of a blow has changed what.</summary>
    public Action<string, Calc.Sum>? RuleFollowed { get; set; }

    /// <summary>Whose strength counts when nobody acts.</summary>
    public CharacterParameterBase? defaultParameter { get; set; }

    /// <summary>Whoever joins the fight stands below these.</summary>
    public partial Node? PlayerTransform { get; set; }
    public partial Node? EnemyTransform { get; set; }

    /// <summary>None where a battle is only reckoned and nobody sees it.</summary>
    public InstantiateManager? InstantiateManager { get; private set; }

    public BattleOption BattleOption { get; } = new();
    public BattlePopPlug BattlePopPlug { get; } = new();
    public BattleStatusControl BattleStatusControl { get; } = new();

    /// <summary>By the rules of the title, which may be there later than the first of these objects.</summary>
    public BattleProgress BattleProgress => field ??= BattleProviderManager.GetSerialBattleUtility().GetProgress();
    public BattleConditionController BattleConditionController { get; } = new();
    public BattleFieldConditionController BattleFieldConditionController { get; } = new();
    public BattleActExection BattleActExection { get; } = new();
    public EffectEntityController EffectEntityController { get; }
    public BattleEndJugment BattleEndJugment { get; } = new();
    public FixedStatusInfo FixedStatusInfo { get; } = new();
    public BattleItemDropPlug BattleItemDropPlug { get; } = new();
    public BattleAddExpPlug BattleAddExpPlug { get; } = new();
    public BattleStealItemPlug BattleStealItemPlug { get; } = new();
    public BattleNpcController BattleNpcController { get; }
    public BattleWonderWandPlug BattleWonderWandPlug { get; } = new();
    public EventCommand EventCommand { get; } = new();

    BattlePlugManager(EffectController? effects = null, Node? players = null, Node? enemies = null)
    {
        (PlayerTransform, EnemyTransform) = (players, enemies);
        EffectEntityController = new(effects);
        BattleNpcController = new(enemies);
    }

    /// <summary>The next battle takes place here; or nowhere, when it is only reckoned.</summary>
    public static void Renew(EffectController? effects = null, Node? players = null, Node? enemies = null) =>
        Instance = new(effects, players, enemies);

    /// <summary>Reckons a battle of its own beside the present one, which knows nothing of it.</summary>
    public static T Aside<T>(Func<T> reckon)
    {
        var present = Instance;
        try
        {
            Renew();
            return reckon();
        }
        finally
        {
            Instance = present;
        }
    }

    /// <summary>The parts belong to this battle from now on.</summary>
    public void Start(InstantiateManager instantiateManager, bool isArBattle, bool useArBackGround)
    {
        InstantiateManager = instantiateManager;
        var party = instantiateManager.GetMonsterParty();
        BattleFlagTypes = GroupMasterUtility.GetBattleFlagGroupList(party?.BattleFlagGroupId ?? 0);
        escapeType = (MonsterPartyNotEscapeType)(party?.NotEscape ?? 0);
        (this.isArBattle, this.useArBackGround, isBattle) = (isArBattle, useArBackGround, true);
        BattleUtility.Current = this;
    }

    /// <summary>The battle is over: what it has put on the scene goes, and the next one begins with new parts.</summary>
    public void Clear()
    {
        BattleActExection.Clear();
        InstantiateManager?.DestroySceneObject();
        BattleNpcController.Clear();
        EffectEntityController.Clear();
        EventCommand.SetIsBattlePlay(false); // scripts still ask it how the battle went
        UI.DamageViewUIManager.Instance?.Clear();
        if (BattleUtility.Current == this)
            BattleUtility.Current = null;
        Renew(EffectEntityController.EffectController, PlayerTransform, EnemyTransform);
    }

    public BattleUnitData[] GetUnits() => BattleStatusControl.BattleStatusControlInfo.BattleUnitDatas;

    /// <summary>Who has these parameters.</summary>
    public BattleUnitData? GetUnit(CharacterParameterBase parameter)
    {
        var all = BattleStatusControl.BattleStatusControlInfo;
        foreach (var unit in all.BattlePlayerDatasList)
            if (unit.BattleUnitDataInfo.Parameter == parameter)
                return unit;
        foreach (var unit in all.BattleEnemyDatasList)
            if (unit.BattleUnitDataInfo.Parameter == parameter)
                return unit;
        return null;
    }

    public BattlePlayerData[] GetPlayerUnits() => BattleStatusControl.BattleStatusControlInfo.BattlePlayerDatas;

    public BattleEnemyData[] GetEnemyUnits() => BattleStatusControl.BattleStatusControlInfo.BattleEnemyDatas;

    /// <summary>Those who were taken out of the battle.</summary>
    public BattleEnemyData[] GetDustEnemyUnits() => BattleStatusControl.BattleStatusControlInfo.DustBattleEnemyDatum;

    public bool IsMatchBattleFlagTypes(BattleFlagType battleFlagType) => BattleFlagTypes.Contains(battleFlagType);

    public void SetATBSpeed(float speed) => ATBSpeed = speed;

    public void SetElaptedTime(float value, bool addTime) => elapsedTime = addTime ? elapsedTime + value : value;

    public float GetElapsedTime() => elapsedTime;

    public void ElapsedTimeReset() => elapsedTime = 0;

    /// <summary>A line for developers who watch the battle.</summary>
    public void Log(string log)
    {
        if (BattleUtility.Current == this)
            VornDebug.FightFlag.Listener?.Invoke(log);
    }

    IReadOnlyCollection<CharacterParameterBase> IFight.Players => Parameters(GetPlayerUnits());
    IReadOnlyCollection<CharacterParameterBase> IFight.Enemies => Parameters(GetEnemyUnits());

    bool ICurrentBattle.IsUser(FieldConditionType type, BattleUnitData unit) => BattleFieldConditionController.IsUser(type, unit);

    BattleActData? ICurrentBattle.StagingAct => BattleActExection.inStagingBattleActData;
    IReadOnlyCollection<OwnedItemData> ICurrentBattle.HaveItems => FixedStatusInfo.haveItems;

    void ICurrentBattle.UseItem(OwnedItemData item) => FixedStatusInfo.UseItem(item);

    static List<CharacterParameterBase> Parameters(BattleUnitData[] units) =>
        [.. units.Select(u => u.BattleUnitDataInfo.Parameter).OfType<CharacterParameterBase>()];
}
