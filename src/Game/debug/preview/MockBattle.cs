using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.User;

namespace Vorn.Battle;

/// <summary>
/// A battle that is only reckoned, without figures: it takes place within <see cref="BattlePlugManager.Aside"/>. Everybody in it is a copy, so the next one begins like the
/// first.
/// </summary>
sealed class MockBattle
{
    /// <summary>Nobody is here to count MP.</summary>
    const int enough = 999;

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static BattleStatusControlInfo All => Battle.BattleStatusControl.BattleStatusControlInfo;

    public static BattlePlayerData[] Party => All.BattlePlayerDatas;
    public static BattleEnemyData[] Monsters => All.BattleEnemyDatas;

    /// <param name="monsters">Each with its place, 1 to 9.</param>
    public static void Begin(IEnumerable<OwnedCharacterData> party, IEnumerable<(int Place, Monster Monster)> monsters)
    {
        BattlePlugManager.Renew();
        Battle.isBattle = true;
        foreach (var member in party)
            Join(new(member), All.BattlePlayerDatasList.Count);
        foreach (var (place, monster) in monsters)
        {
            var unit = new BattleEnemyData { MonsterMaster = monster, UniqueId = place };
            unit.BattleUnitDataInfo.Parameter = new EnemyCharacterParameter(monster);
            All.BattleEnemyDatasList.Add(unit);
        }
    }

    static void Join(OwnedCharacterData member, int index)
    {
        var unit = new BattlePlayerData
        {
            ownedCharacterData = member,
            corpsIndex = index,
            corps = new() { Id = CorpsId.Front, CharacterId = member.Id },
        };
        unit.BattleUnitDataInfo.Parameter = member.Parameter;
        member.Parameter.CurrentConditionList.Clear();
        member.Parameter.TemporaryMaxMp += enough;
        (member.Parameter.CurrentHP, member.Parameter.CurrentMP) = (member.Parameter.ConfirmedMaxHp(), member.Parameter.ConfirmedMaxMp());
        All.BattlePlayerDatasList.Add(unit);
    }

    /// <summary>Those with whom the monster is met first; alone if it is met nowhere.</summary>
    public static (int Place, Monster Monster)[] CompanyOf(Monster monster) =>
        MasterManager
            .GetList<MonsterParty>()
            .Select(p => new BattleEnemyInstanceData(p).GetMonsterDatum())
            .FirstOrDefault(p => Array.Exists(p, m => m.Monster == monster))
            ?.Select(m => (m.UniqueId, m.Monster))
            .ToArray()
        ?? [(1, monster)];
}
