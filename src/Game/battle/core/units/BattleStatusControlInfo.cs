namespace Vorn.Battle;

/// <summary>Everybody in the present battle.</summary>
public sealed partial class BattleStatusControlInfo
{
    /// <summary>In the order of the party's places.</summary>
    public List<BattlePlayerData> BattlePlayerDatasList { get; } = [];
    public List<BattleEnemyData> BattleEnemyDatasList { get; } = [];

    /// <summary>Those who were taken out of the battle.</summary>
    public List<BattleEnemyData> DustBattleEnemyDataList { get; } = [];
    BattlePlayerData[] players = [];
    BattleEnemyData[] enemies = [];
    BattleUnitData[] units = [];

    /// <summary>As it is now, and the same array until somebody comes or goes: nobody may change it.</summary>
    public BattlePlayerData[] BattlePlayerDatas => Renew(ref players, BattlePlayerDatasList);
    public BattleEnemyData[] BattleEnemyDatas => Renew(ref enemies, BattleEnemyDatasList);
    public BattleEnemyData[] DustBattleEnemyDatum => [.. DustBattleEnemyDataList];

    /// <summary>The party, then the monsters.</summary>
    public BattleUnitData[] BattleUnitDatas
    {
        get
        {
            var (party, others) = (BattlePlayerDatas, BattleEnemyDatas);
            bool isSame = units.Length == party.Length + others.Length;
            for (int i = 0; isSame && i < units.Length; i++)
                isSame = units[i] == (i < party.Length ? (BattleUnitData)party[i] : others[i - party.Length]);
            return isSame ? units : units = [.. party, .. others];
        }
    }

    static T[] Renew<T>(ref T[] known, List<T> now)
        where T : BattleUnitData
    {
        bool isSame = known.Length == now.Count;
        for (int i = 0; isSame && i < known.Length; i++)
            isSame = known[i] == now[i];
        return isSame ? known : known = [.. now];
    }

    /// <summary>A new list with each call: the party, then the monsters.</summary>
    public List<BattleUnitData> BattleUnitDataList => [.. BattlePlayerDatasList, .. BattleEnemyDatasList];
    public Action<BattleActData>? actDecisionDelegate { get; private set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public void SetActDecisionDelegate(Action<BattleActData> receiver) => actDecisionDelegate = receiver;

    /// <summary>Every decided act goes this way.</summary>
    public void ActDecision(BattleActData battleActData) => actDecisionDelegate?.Invoke(battleActData);

    public void AddPlayer(BattlePlayerData player)
    {
        int after = BattlePlayerDatasList.FindIndex(p => p.corpsIndex > player.corpsIndex);
        BattlePlayerDatasList.Insert(after < 0 ? BattlePlayerDatasList.Count : after, player);
    }

    public void RemoveEnemyData(int uniqueId)
    {
        if (BattleEnemyDatasList.Find(e => e.UniqueId == uniqueId) is { } enemy)
            RemoveEnemyData(enemy);
    }

    /// <summary>Takes it off the field. If it has fallen without anybody's notice, it counts as beaten.</summary>
    public void RemoveEnemyData(BattleEnemyData enemy)
    {
        if (
            enemy is { BattleUnitDataInfo.Parameter.CurrentHP: < 1, MonsterMaster: { } monster }
            && !enemy.HasCondition(Defaine.ConditionType.UnableFight)
        )
            Battle.BattleAddExpPlug.SetExpditionMonsters(monster, 0, 0);
        Dismiss(enemy);
        enemy.BattleUnitDataInfo.BattleSpriteEntity?.Node.Destroy();
        DustBattleEnemyDataList.Add(enemy);
        BattleEnemyDatasList.Remove(enemy);
    }

    /// <summary>All leave the field for others. Their figures stay where they are.</summary>
    public void ClearEnemy()
    {
        DustBattleEnemyDataList.AddRange(BattleEnemyDatasList);
        ClearEnemyNotAddDustEnemy();
    }

    public void ClearEnemyNotAddDustEnemy()
    {
        BattleEnemyDatasList.ForEach(Dismiss);
        BattleEnemyDatasList.Clear();
    }

    static void Dismiss(BattleEnemyData enemy)
    {
        Battle.BattleActExection.RemoveAct(enemy);
        Battle.BattleProgress.RemoveData(enemy);
        enemy.SetIsRemove();
    }
}
