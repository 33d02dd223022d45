using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Conditions that belong to somebody from the start of every battle: by birth, trade or equipment.</summary>
public static class BattleConditionUtility
{
    static readonly MasterCache<HashSet<int>> ofTrades = new(() =>
        [.. MasterManager.GetList<Job>().SelectMany(j => GroupMasterUtility.GetConditions(j.InitialCondition))]
    );

    /// <summary>Those of these rows that belong to the unit. What a member has from trades goes first, so that a former trade leaves nothing behind: the caller gives back what belongs to him now.</summary>
    public static Condition[] GetStartCondition(BattleUnitData? unit, IEnumerable<Condition> rows)
    {
        IEnumerable<int> ids = unit switch
        {
            BattlePlayerData member => OfMember(member),
            { } => GroupMasterUtility.GetConditions(unit.GetMonster()?.InitialCondition ?? 0),
            _ => [],
        };
        HashSet<int> mine = [.. ids];
        return [.. rows.Where(c => mine.Contains(c.Id))];
    }

    static IEnumerable<int> OfMember(BattlePlayerData member)
    {
        if (member.ownedCharacterData is not { } owner)
            return [];
        member.BattleUnitDataInfo.Parameter?.CurrentConditionList.RemoveAll(c => ofTrades.Value.Contains(c.Id));
        return
        [
            .. GroupMasterUtility.GetConditions(owner.CharacterStatus.InitialConditionGroup),
            .. GroupMasterUtility.GetConditions(MasterManager.GetData<Job>(owner.JobId)?.InitialCondition ?? 0),
            .. PassiveContentManagement.Instance.GetPassiveCondiiton(owner),
            .. (member.BattleUnitDataInfo.Parameter as PlayerCharacterParameter)?.EquipConditionList.Select(c => c.Id) ?? [],
        ];
    }
}
