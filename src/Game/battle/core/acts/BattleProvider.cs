using Vorn.Data.Master;
using Vorn.Interpreter;

namespace Vorn.Battle;

/// <summary>One function of an ability.</summary>
public readonly record struct FunctionData(int Id, int Value1, int Value2);

/// <summary>Small answers from tables and belongings that battles need everywhere.</summary>
public static partial class BattleProvider
{
    public static FunctionData[] GetFunctionDatumByAbility(Ability ability) =>
        MasterManager.GetData<FunctionGroup>(ability.BattleFunctionGroupId) is { } group
            ?
            [
                new(group.Function1Id, group.Function1Value1, group.Function1Value2),
                new(group.Function2Id, group.Function2Value1, group.Function2Value2),
            ]
            : throw new ErrorFactorBase(
                $"指定した　function_groupが存在しません。abilityId -> {ability.Id}　id->{ability.BattleFunctionGroupId} / The ability names a function_group that does not exist"
            );

    /// <summary>The plain blow.</summary>
    public static BattleActData CreateFightActData(BattleUnitData? unit, BattleUnitData target, BattleActData.ActType actType)
    {
        var command = MasterManager.GetData<Command>(Rows.Command.fight);
        return new(
            unit,
            [target],
            command,
            MasterManager.GetData<Ability>(command?.AbilityId ?? 0) is { } blow ? [blow] : [],
            actType,
            unit is BattlePlayerData ? BattleActData.TargetType.SingleEnemy : BattleActData.TargetType.SingleMember
        );
    }

    /// <summary>What the member holds up against blows, weapons first, then armour, and how much that is. There has to be room for two of each thing that he wears.</summary>
    public static int GetGuardIds(BattlePlayerData member, Span<int> ids)
    {
        int count = 0;
        if (member.ownedCharacterData?.EquipmentData is not { } worn)
            return 0;
        foreach (var (_, thing) in worn)
            if (thing.Weapon?.GuardIcon is not (null or 0) and { } icon)
                ids[count++] = icon;
        foreach (var (_, thing) in worn)
            if (thing.Armor?.GuardIcon is not (null or 0) and { } icon)
                ids[count++] = icon;
        return count;
    }
}
