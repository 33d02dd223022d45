/*
 * Starts a battle's scripts and turns their orders into deeds in the running battle. Init binds
 * this object to the Integrator as its three accessors and runs the battle's script; if that
 * reports an error, GoOnAsUsual restores normal play and starts the usual script. Orders name
 * units by number: selectors turn targets into arrays, Attacker finds who acts, and CreateActData
 * joins both with an ability and passes them to ActDecision.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;

namespace Vorn.Battle;

/// <summary>The battle's own side of its scripts: it starts them and does in battle what they say.</summary>
public sealed partial class EventCommand : IBattleAccessor, IBattleEntityAccessor, IBattleAIAccessor
{
    /// <summary>All wait for the end of the battle; nobody has to hear how its script ended, unless that broke off.</summary>
    sealed class EventCallBacks(Action? failed) : ICallbacks
    {
        public void End(EndCondition end, long frames, long clocks) { }

        /// <summary>
        /// The one callback that leads anywhere: a script that breaks off runs the fallback it was
        /// started with, if it has one.
        /// </summary>
        public void Error(ErrorFactorBase e) => failed?.Invoke();

        public void Warning(WarningFactorBase e) { }
    }

    /// <summary>How the battle ended, as far as it has.</summary>
    public ResultType resultType { get; set; } = ResultType.Win;

    /// <summary>Scripts keep a side from choosing.</summary>
    public bool prevPlayerNonAct { get; private set; }
    /// <summary>
    /// Like its twin for the players, it holds the value now in force in spite of its name; the
    /// former one is only returned by the setter.
    /// </summary>
    public bool prevEnemyNonAct { get; private set; }
    public bool isBattlePlay { get; private set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static BattleStatusControlInfo Units => Battle.BattleStatusControl.BattleStatusControlInfo;
    static BattleActExection Acts => Battle.BattleActExection;

    /// <summary>From now on scripts reach this battle. Its own begins.</summary>
    public void Init()
    {
        if (Integrator.Instance is not { } machine)
            return;
        // Binding comes before running, because the script's instructions reach the battle through
        // battleAccessor and throw while it is null.
        Bind(machine);
        Run(Battle.InstantiateManager?.GetScript(), GoOnAsUsual);
    }

    static void Run(TextAsset? script, Action? failed)
    {
        // With no script or no machine nothing starts, and failed is not called either; only an
        // error reported by a run leads there.
        if (script is null || Integrator.Instance is not { } machine)
            return;
        machine.SetScriptName(script.Name);
        machine.Execute(script.Text, new EventCallBacks(failed), isField: false);
    }

    /// <summary>Without its script it is a fight like any other: time goes on, and everybody may act.</summary>
    void GoOnAsUsual()
    {
        // The script may have broken off after stopping time, barring a side or forbidding the
        // end, so each of these switches is set back here before the usual script starts.
        MessageWindowClient.Instance.Stop();
        SetBattleUpdateEnabled(true);
        SetNoActPlayer(false);
        SetNoActEnemy(false);
        SetEndEnable(true);
        // No fallback is passed: an error in the usual script must not lead back into this method,
        // which would start it again and again.
        Run(Battle.InstantiateManager?.GetUsualScript(), failed: null);
    }

    internal void Bind(Integrator machine) =>
        (machine.battleAccessor, machine.battleEntityAccessor, machine.battleAIAccessor) = (this, this, this);

    /// <summary>
    /// The instruction HideBattleUI holds its script until this flag is true.
    /// </summary>
    public void SetIsBattlePlay(bool flag) => isBattlePlay = flag;

    // ---- who is there

    public BattlePlayerData[] GetPlayerData() => Battle.GetPlayerUnits();

    public BattleEnemyData[] GetEnemyData() => Battle.GetEnemyUnits();

    public BattlePlayerData? GetPlayerData(int characterId)
    {
        // A unit without ownedCharacterData never matches, since null does not equal a number.
        foreach (var unit in Units.BattlePlayerDatasList)
            if (unit.ownedCharacterData?.characterStatusId == characterId)
                return unit;
        return null;
    }

    public BattleEnemyData? GetEnemyData(int uniqueId)
    {
        foreach (var unit in Units.BattleEnemyDatasList)
            if (unit.UniqueId == uniqueId)
                return unit;
        return null;
    }

    public CharacterParameterBase? GetPlayerParameter(int characterId) => GetPlayerData(characterId)?.BattleUnitDataInfo.Parameter;

    public CharacterParameterBase? GetEnemyParameter(int uniqueId) => GetEnemyData(uniqueId)?.BattleUnitDataInfo.Parameter;

    /// <summary>One member, or all for numbers below 1.</summary>
    BattlePlayerData[] GetPlayerDataByCharacterId(int characterId) =>
        Found<BattlePlayerData>(
            characterId < 1 ? GetPlayerData()
                : GetPlayerData(characterId) is { } one ? [one]
                : [],
            "スクリプトでプレイヤー選択時存在しない値を参照しました。 / A script of a battle chose a member who is not there"
        );

    /// <summary>One monster, or all that can act.</summary>
    BattleEnemyData[] GetEnemyDataByUnique(int uniqueId) =>
        Found<BattleEnemyData>(
            uniqueId < 1 ? [.. GetEnemyData().Where(u => u.IsActable())]
                : GetEnemyData(uniqueId) is { } one ? [one]
                : [],
            "スクリプトで敵選択時存在しない値を参照しました。 / A script of a battle chose a monster that is not there"
        );

    /// <summary>
    /// An empty choice is logged but still returned, never null, so callers can loop over it or
    /// test its length.
    /// </summary>
    static T[] Found<T>(T[] units, string missing)
    {
        if (units.Length == 0)
            LogManager.Instance.LogError(LogManager.Tag.General, missing);
        return units;
    }

    public BattleSpriteEntity? GetEnemyEntity(int uniqueId) => GetEnemyData(uniqueId)?.BattleUnitDataInfo.BattleSpriteEntity;

    /// <summary>
    /// Goes from the place to the monster's master row and from there to the script of that row; a
    /// gap anywhere on the way gives null.
    /// </summary>
    public string? GetEnemyAIScript(int uniqueId) =>
        GetEnemyData(uniqueId)?.MonsterMaster is { } monster ? Battle.InstantiateManager?.GetEnemyAIScript(monster.Id)?.Text : null;

    // ---- acts of the script

    public void EnemyAttackToPlayer(int uniqueId, int characterId, int abilityId) =>
        CreateActData(Attacker(uniqueId, isMember: false), GetPlayerDataByCharacterId(characterId), abilityId);

    /// <summary>
    /// With (3, 0, 12) monster 3 uses ability 12 on all monsters that can act, itself included if
    /// it can. Below 1 means all only for targets, not for the attacker.
    /// </summary>
    public void EnemyAttackToEnemy(int attackUniqueId, int targetUniqueId, int abilityId) =>
        CreateActData(Attacker(attackUniqueId, isMember: false), GetEnemyDataByUnique(targetUniqueId), abilityId);

    public void PlayerAttackToEnemy(int characterId, int uniqueId, int abilityId) =>
        CreateActData(Attacker(characterId, isMember: true), GetEnemyDataByUnique(uniqueId), abilityId);

    public void PlayerAttackToPlayer(int attackCharacterId, int targetCharacterId, int abilityId) =>
        CreateActData(Attacker(attackCharacterId, isMember: true), GetPlayerDataByCharacterId(targetCharacterId), abilityId);

    /// <summary>A negative number lends the act that one's strength; nobody is seen to do it.</summary>
    BattleUnitData? Attacker(int id, bool isMember)
    {
        // For id -3 the sign is dropped: a member is looked up as character 3 among the owned
        // characters, so he need not be in this battle, while a monster must be on place 3. The
        // parameters found go to Battle.defaultParameter, and null is returned as the attacker.
        if (id < 0)
        {
            var parameter = isMember
                ? UserDataManager.Instance.GetOwnedCharactersClone(true).Find(c => c.characterStatusId == -id)?.Parameter
                : GetEnemyParameter(-id);
            // When nobody is found, defaultParameter keeps the value it had.
            if (parameter != null)
                Battle.defaultParameter = parameter;
            return null;
        }
        BattleUnitData? unit = isMember ? GetPlayerData(id) : GetEnemyData(id);
        if (unit is null)
            LogManager.Instance.LogError(
                LogManager.Tag.General,
                isMember
                    ? $"スクリプトでプレイヤーが存在しない値を参照しました。charaId={id} / A script of a battle names a member who is not there"
                    : $"エネミーデータが取れませんでした。uniqueIdを確認してください→{id} / A script of a battle names a monster that is not there"
            );
        return unit;
    }

    void CreateActData(BattleUnitData? attacker, BattleUnitData[] targets, int abilityId)
    {
        // Found has already logged the empty choice, so this leaves quietly.
        if (targets.Length == 0)
            return;
        // The act is marked as Event, which tells it apart from other kinds such as Interrupt.
        if (MasterManager.GetData<Ability>(abilityId) is { } ability)
            Units.ActDecision(new(attacker, targets, null, [ability], BattleActData.ActType.Event));
        else
            Log.Error(
                $"CreateActData Error: 以下のアビリティIDをもつ情報がありませんでした。abilityマスタの情報を確認してください。 abilityID->{abilityId} / The table ability has no such row"
            );
    }

    public bool IsNowAttackStaging() => Acts.IsStackActInterrupt();

    public bool IsEndAct() => Acts.IsEmptyActStack();

    public void SetActEventDelegate(Action actEndEventDelegate) => Acts.SetEventEndDelegate(actEndEventDelegate);

    /// <summary>
    /// Counted afresh from the battle's log at each call. If the log holds three acts of this unit
    /// and one of them is an interrupt, the result is 2.
    /// </summary>
    public int GetActCounter(BattleUnitData attackUnitData)
    {
        int count = 0;
        foreach (var entry in BattleActLog.battleActLogDataList)
            if (
                entry.BattleActData.GetAttackData() == attackUnitData
                && entry.BattleActData.CurrentActType != BattleActData.ActType.Interrupt
            )
                count++;
        return count;
    }
}
