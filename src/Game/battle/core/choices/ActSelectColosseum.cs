using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Fights for the crowd, without a player: any command that the fighter can use, at anybody whom it suits.</summary>
public sealed class ActSelectColosseum : ActSelect
{
    const int magic = 7,
        hissatsu = 12,
        tools = 14,
        special = 15,
        own = 16,
        blue = 17,
        dance = 22,
        rampage = 23,
        waits = 25,
        magicTwice = 31;
    static readonly int[] SelectCommandIds =
        [1, magic, 30, magicTwice, 8, 10, 11, hissatsu, tools, special, own, blue, 18, 21, dance, rampage, waits],
        ExcludeAbilitySortIds = [82, 138, 141, 158, 163];

    static List<OwnedItemData> Items => BattlePlugManager.Instance.FixedStatusInfo.haveItems;

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        SetActData(ActUtility.GetBlackBeltCounterAct(users, BattleUnitData));

    public override void ActSelectNormal()
    {
        if (!BattleUIManager.IsAvailable)
            return;
        if (BattleUIManager.GetSelectedTarget() != null)
            BattleUIManager.ForceExit();
        CreateActDataAuto();
    }

    public void CreateActDataAuto()
    {
        var owner = BattleUnitData.GetOwnedCharacterData()!;
        var command = Any(owner.CommandList.FindAll(c => SelectCommandIds.Contains(c.Id) && ActUtility.IsUsableCommand(BattleUnitData, c)));
        if (command is null)
            SetActData(GetFightActData());
        else if (command.Id == tools)
            SetActData(Any(Items.FindAll(i => i.IsMachine)) is { } item ? GetItemActData(command, item) : GetFightActData());
        else if (GetAutoSelectAbility(owner, command) is { } ability)
        {
            var act = CreateActData(
                ability,
                GetRandomAttackTargetDecision((AbilitySystemType)ability.SystemId, (AbilityRangeType)ability.RengeId),
                ActType.Normal,
                command
            );
            for (int times = command.Id == magicTwice && ability.Id != 1 ? 2 : 1; times > 0; times--)
                SetActData(act);
        }
    }

    static T? Any<T>(IReadOnlyList<T> list)
        where T : class => list.Count > 0 ? list[CommonUtility.GetRand(list.Count)] : null;

    /// <summary>The plain blow where nothing else is left.</summary>
    Ability? GetAutoSelectAbility(OwnedCharacterData owner, Command command)
    {
        return command.Id switch
        {
            waits => null,
            magic or magicTwice => Of(a =>
                (AbilityType)a.TypeId is AbilityType.White or AbilityType.Black && IsAffordable(a) && !IsExcluded(a)
            ),
            blue => Of(a => a.TypeId == (int)AbilityType.BlueMagic && IsAffordable(a) && !IsExcluded(a)),
            special => Of(a => a.TypeId == (int)AbilityType.SpecialAbility && !IsExcluded(a)),
            hissatsu => Of(a => a.TypeId == (int)AbilityType.Hissatsu),
            dance => Of(a => a.TypeId == (int)AbilityType.Dance),
            rampage => Of(a => a.TypeId == (int)AbilityType.Rampage),
            _ => MasterManager.GetData<Ability>(command.AbilityId),
        } ?? MasterManager.GetData<Ability>(1);

        Ability? Of(Predicate<Ability> fits) => Any(owner.OwnedAbilityList.ConvertAll(a => a.Ability).FindAll(fits));
        bool IsAffordable(Ability a) => a.UseValue <= BattleUnitData.BattleUnitDataInfo.Parameter!.CurrentMP;
        static bool IsExcluded(Ability a) => ExcludeAbilitySortIds.Contains(a.SortId);
    }

    BattleActData GetItemActData(Command command, OwnedItemData item) =>
        new(
            BattleUnitData,
            GetRandomAttackTargetDecision(item.SystemType, item.BattleRengeId),
            command,
            [item],
            ActType.Normal,
            TargetType.Non,
            ArmType.Non
        );

    BattleActData? GetFightActData() =>
        DrawTarget(isMember: false) is { } enemy ? BattleProvider.CreateFightActData(BattleUnitData, enemy, ActType.Normal) : null;

    BattleUnitData[] GetRandomAttackTargetDecision(AbilitySystemType system, AbilityRangeType range)
    {
        BattleUnitData[] party = BattleStatusControlInfo.BattlePlayerDatas,
            enemies = BattleStatusControlInfo.BattleEnemyDatas;
        if (system == AbilitySystemType.Attack)
            (party, enemies) = ([.. IsTargetUnits(party)], [.. IsTargetUnits(enemies)]);
        BattleUnitData[] pool = CheckSupportAbilitySystemType(system) ? party : enemies;
        return range switch
        {
            AbilityRangeType.SingleMember => One(party),
            AbilityRangeType.AllMember => party,
            AbilityRangeType.SingleEnemy => One(enemies),
            AbilityRangeType.AllEnemy => enemies,
            AbilityRangeType.Self => [BattleUnitData],
            AbilityRangeType.OneSideAll => pool,
            AbilityRangeType.All => [.. party, .. enemies],
            AbilityRangeType.AllOtherSelf => [.. party.Where(u => u != BattleUnitData)],
            _ => One(pool),
        };
        static BattleUnitData[] One(BattleUnitData[] units) => Any(units) is { } one ? [one] : [];
    }
}
