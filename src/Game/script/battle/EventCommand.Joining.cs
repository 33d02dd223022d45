/*
 * Brings members and monsters into a running battle in two steps. InBattlePlayer and InBattleEnemy
 * check the request and leave the rest in endAction; UpdateJoin, called from Update, tries it each
 * frame once loading is done, until it returns true. InBattleActionIsOver tells a waiting script
 * that nothing is pending. endAction has room for one join, and a new one replaces it.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Interpreter;
using Vorn.Management;

namespace Vorn.Battle;

// Members and monsters who join a fight that has begun. Their figures have to be loaded first, and monsters wait for a quiet moment.
partial class EventCommand
{
    /// <summary>The rest of somebody's coming; true when it is done.</summary>
    Func<bool>? endAction;
    Action? callback;

    public bool InBattleActionIsOver() => endAction is null;

    public void SetInBattleCallBack(Action callback) => this.callback = callback;

    void UpdateJoin()
    {
        // A missing InstantiateManager gives null, which is not true either, so the join just
        // waits.
        if (endAction is not { } join || Battle.InstantiateManager?.UpdateLoad() != true)
            return;
        // The comparison keeps a new join that was set while this one ran.
        if (join() && endAction == join)
            endAction = null;
        (var call, callback) = (callback, null);
        // Taken out of the field before the call, so it runs once and may set a new callback
        // itself.
        call?.Invoke();
    }

    public void InBattlePlayer(int characterId)
    {
        if (UserDataManager.Instance.GetOwnedCharactersClone(true).Find(c => c.characterStatusId == characterId) is not { } owned)
        {
            Log.Error(
                $"In Battle Player Error:対象のキャラクターデータが存在しませんでした。　characterId={characterId} / Nobody of this number can join the battle"
            );
            return;
        }
        // A slot with CharacterId 0 is free: with 11, 12, 0, 0 the place is 2. FindIndex gives -1
        // when there is none, and the pattern refuses it.
        if (
            Battle.InstantiateManager?.battlePlayerInstanceData is not { } party
            || party.corpsList.FindIndex(c => c.CharacterId == 0) is not (>= 0 and var place)
        )
        {
            Log.Error("In Battle Player Error:出撃しているキャラクターが最大です。 / The party is full");
            return;
        }
        // The slot is taken before the figure is loaded, so it no longer counts as free.
        party.corpsList[place].CharacterId = owned.Id;
        endAction = () => EndLoadCreatePlayer(owned, party.corpsList[place], place);
    }

    bool EndLoadCreatePlayer(OwnedCharacterData owned, Corps corps, int place)
    {
        // The figure comes first because the battle data is built around it, and only then can
        // GetPlayerData find the member.
        var entity = Battle.InstantiateManager!.CreatePlayer(owned.characterStatusId, owned.JobId, place, PlayerTransform);
        Battle.BattleStatusControl.CreateBattlePlayerData(entity, owned, corps, place);
        GetPlayerData(owned.characterStatusId)?.SetStandingState(StandingState.InBattle);
        return true;
    }

    /// <param name="isDown">It takes the place of those who have fallen; until then the battle stands still.</param>
    public void InBattleEnemy(int monsterId, int uniqueId, bool isDown)
    {
        if (MasterManager.GetData<Monster>(monsterId) is not { } monster || Battle.InstantiateManager is not { } figures)
        {
            Log.Error(
                $"In Battle Enemy Error:対象のモンスターマスタの情報がありません。　monsterId={monsterId} / The table monster has no such row"
            );
            return;
        }
        figures.LoadEnemyAsset(monster);
        // Both states are read before they are changed, so that the join can restore them. Until
        // then the battle can't end for want of monsters.
        bool couldEnd = Battle.BattleEndJugment.GetEnabled(),
            ran = Battle.BattleProgress.isEnabled;
        SetEndEnable(false);
        if (isDown)
            SetBattleUpdateEnabled(false);
        endAction = () =>
        {
            // && binds tighter than ||: staging holds up every newcomer, monsters still standing
            // only one with isDown.
            if (IsNowAttackStaging() || isDown && Array.Exists(GetEnemyData(), u => !IsDown(u)))
                return false;
            if (GetEnemyData(uniqueId) is { } before)
            {
                if (!IsDown(before))
                    return false;
                Units.RemoveEnemyData(uniqueId);
            }
            // The unit must exist before its core is entered, and the end of battle is allowed
            // again only after that.
            Refresh(CreateEnemy(new(uniqueId, monster, figures.battleEnemyInstanceData!.GetEnemyPos(uniqueId))));
            Integrator.Instance?.BattleAICoreEntry(uniqueId);
            SetEndEnable(couldEnd);
            if (isDown)
                SetBattleUpdateEnabled(ran);
            return true;
        };
    }

    /// <summary>
    /// Goes by the animation, not by HP: a unit still in DownStart isn't down yet.
    /// </summary>
    static bool IsDown(BattleUnitData unit) => BattleUtility.GetAnimState(unit) == SpriteEntityState.Down;

    BattleEnemyData CreateEnemy(MonsterData monster)
    {
        var unit = Battle.BattleStatusControl.CreateBattleEnemyData(
            Battle.InstantiateManager!.CreateEnemy(monster.Monster, EnemyTransform),
            monster
        );
        // Start conditions are given here, so Refresh, which runs afterwards for a newcomer, can
        // take some of them away again. Monsters from CreateEnemies keep theirs.
        Battle.BattleConditionController.SetStartCondition(unit);
        unit.SetStandingState(StandingState.InBattle);
        return unit;
    }

    /// <summary>All monsters of a party come at once.</summary>
    internal void CreateEnemies(BattleEnemyInstanceData party)
    {
        foreach (var monster in party.GetMonsterDatum())
            CreateEnemy(monster);
    }

    /// <summary>Newcomers are whole, and nothing keeps them from fighting.</summary>
    static void Refresh(BattleEnemyData unit)
    {
        var parameter = unit.BattleUnitDataInfo.Parameter!;
        // One of the three marks is enough for a condition to go; the others stay.
        parameter.CurrentConditionList.RemoveAll(c =>
            c.SystemType == 1 || c.GameOverTarget == 1 || c.ConditionType == (int)ConditionType.Escape
        );
        (parameter.CurrentHP, parameter.CurrentMP) = (parameter.ConfirmedMaxHp(), parameter.ConfirmedMaxMp());
    }
}
