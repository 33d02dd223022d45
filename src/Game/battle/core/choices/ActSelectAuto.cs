using Serial;
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;
using UseType = Vorn.Battle.BattleActData.UseType;

namespace Vorn.Battle;

/// <summary>
/// Plays like a careful beginner. He braces when warned until the blow has fallen, and looks after friends; else he does again what he did last.
/// What can't be done again becomes a plain blow, or weather that the enemy can't stand. Whoever has left the stage comes back.
/// </summary>
public sealed partial class ActSelectAuto : ActSelect
{
    /// <summary>What it decided last.</summary>
    public List<BattleActData> AutoBattleDatum { get; private set; } = [];
    OwnedCharacterData Owner => BattleUnitData.GetOwnedCharacterData()!;

    public override bool IsCounterAction() => true;

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        SetActData(ActUtility.GetBlackBeltCounterAct(users, BattleUnitData));

    public override void ActSelectNormal()
    {
        if (!TakesOver())
            return;
        if (
            BattleUtility.CheckEnableFieldCondition(FieldConditionType.Quick)
            && !BattlePlugManager.Instance.BattleFieldConditionController.IsUser(FieldConditionType.Quick, BattleUnitData)
        )
            return;
        CreateActDataAuto();
    }

    public void CreateActDataAuto()
    {
        var first =
            LeadsMonster() ? Drive()
            : IsWarned ? Brace()
            : BattleUnitData.HasCondition(ConditionType.Hide) ? OnSelf(Rows.Ability.encore)
            : null;
        if (first != null)
        {
            Decide([first]);
            return;
        }
        if (IsLured)
        {
            var rest = Care() ?? Restore() ?? Drink() ?? Brace();
            rest.IsOnlyNow = true;
            Decide([rest]);
            return;
        }
        var history = Owner.CommandHistoryData;
        bool onlyStrikes = history.ActDataList.TrueForAll(static a => a is null or { Command.Id: Rows.Command.fight });
        if ((Care() ?? Restore() ?? Drink() ?? (onlyStrikes ? Steel() ?? Weather() : null)) is { } better)
        {
            better.IsOnlyNow = true;
            Decide([better]);
            return;
        }
        var blow =
            Foe(Striking) is not { } enemy ? null
            : !CanStrike ? Tend() ?? Brace()
            : BattleUtility.HealsByBlow(Owner) ? Feed()
            : IsBeyondHarm(enemy) || Gain(enemy, Striking, null) > 0
                ? BattleProvider.CreateFightActData(BattleUnitData, enemy, ActType.Normal)
            : Brace();
        if (Recall(history) is not { Count: > 0 } recorded)
        {
            Decide(blow is null ? [] : [blow]);
            return;
        }
        List<BattleActData> acts = [];
        foreach (var act in recorded)
        {
            if (Repeat(act) is { } again)
                acts.Add(again);
            else if (recorded.Count == 1 && Weather() is { } weather)
            {
                weather.IsOnlyNow = true;
                acts.Add(weather);
            }
            else
            {
                if (blow != null)
                    acts.Add(blow);
                if (act.Command?.Id == Rows.Command.both_pages)
                    break;
            }
        }
        Decide(acts);
    }

    /// <summary>Whatever he decides now, the monster does: so he tells it the one thing that it can be told.</summary>
    BattleActData? Drive()
    {
        var command = MasterManager.GetData<Command>(Rows.Command.prod)!;
        var ability = MasterManager.GetData<Ability>(command.AbilityId)!;
        return Foe(ability) is { } enemy
            ? new(BattleUnitData, [enemy], command, [ability], ActType.Normal, TargetType.SingleEnemy) { IsOnlyNow = true }
            : null;
    }

    /// <summary>As his coat does it, if it has a way of its own.</summary>
    BattleActData Brace()
    {
        foreach (var command in Owner.CommandList)
        {
            bool isStance = MasterManager.GetData<Ability>(command.AbilityId) is { TypeId: (int)AbilityType.Defend };
            if (isStance && ActUtility.IsUsableCommand(BattleUnitData, command))
                return OnSelf(command.AbilityId);
        }
        return OnSelf(Rows.Ability.brace);
    }

    /// <summary>Without its command it is not remembered: afterwards the member goes on with what he did before.</summary>
    BattleActData OnSelf(int ability) =>
        new(BattleUnitData, [BattleUnitData], null, [MasterManager.GetData<Ability>(ability)!], ActType.Normal, TargetType.SingleMember);

    /// <summary>A blow of somebody whose command was crossed out would come to nothing.</summary>
    bool CanStrike =>
        CommandUtility.IsAvailable(BattleUnitData.BattleUnitDataInfo.Parameter!, MasterManager.GetData<Command>(Rows.Command.fight)!);

    /// <summary>A monster has announced something, and has not acted since, but for answers to blows.</summary>
    bool IsWarned =>
        Array.Exists(BattleStatusControlInfo.BattleEnemyDatas, enemy =>
            enemy.IsActable() && enemy.BattleUnitDataInfo.Parameter is { CurrentHP: > 0 } && Warning.Of(enemy) >= 0
        );

    /// <summary>Whatever hits one of them now comes back.</summary>
    bool IsLured =>
        Array.Exists(BattleStatusControlInfo.BattleEnemyDatas, static enemy =>
            enemy.BattleUnitDataInfo.Parameter is { CurrentHP: > 0 } && Warning.IsLuring(enemy)
        );

    void Decide(List<BattleActData> acts)
    {
        if (acts.Count == 0)
            return;
        AutoBattleDatum = acts;
        foreach (var act in acts)
        {
            act.isAuto = true;
            SetActData(act);
        }
    }

    /// <summary>The last acts; null when their things or their magic have run out.</summary>
    List<BattleActData>? Recall(CommandHistoryData history)
    {
        List<BattleActData> acts = [.. history.ActDataList.OfType<BattleActData>()];
        if (acts.Exists(a => a.Command?.Id == Rows.Command.brew))
            return Own(Rows.Command.brew) is not { } mixed || MixAgain(mixed, history) ? acts : null;
        if (
            Own(Rows.Command.both_pages) is not { } cast
            || history.dualcastActDataList is not [BattleActData first, .., BattleActData last]
        )
            return acts;
        if (first.Ability?.UseValue > BattleUnitData.BattleUnitDataInfo.Parameter!.CurrentMP)
            return null;
        if (!FindsUse(first) && !FindsUse(last))
            return null;
        acts.Remove(cast);
        return [.. acts, first, last];

        BattleActData? Own(int command) =>
            acts.Find(a =>
                a.Command?.Id == command
                && a.AttackUnitData is BattlePlayerData user
                && user.corpsIndex == (BattleUnitData as BattlePlayerData)?.corpsIndex
            );
    }

    /// <summary>The same two things once more, if the party has them.</summary>
    static bool MixAgain(BattleActData act, CommandHistoryData history)
    {
        if (GetNowItemData(act.itemList.Count == 2 ? act.itemList : history.formulationItemDataList, all: true) is not [var one, var other])
            return false;
        if (one.ContentId == other.ContentId ? one.Count <= 2 : one.Count < 1 || other.Count < 1)
            return false;
        if (BattleExtraDesc.Current.MixtureOf(one, other) is not { } ability)
            return false;
        act.SetChangeAbility(ability, true);
        act.ChangeUseType(UseType.Ability);
        act.itemList = [];
        return act.isFormulation = true;
    }

    /// <summary>Nobody's marks are spent unasked, and nobody's life. Whoever ran would run from every fight, or leave the stage and come back for ever.</summary>
    public static bool IsLeftToPlayer(Ability? ability) =>
        ability
            is { Id: Rows.Ability.settle_up }
                or { Traits.IsFusion: true }
                or { RengeId: (int)AbilityRangeType.RouletteOfDeath }
                or { SystemId: (int)AbilitySystemType.Movement };

    /// <summary>The recorded act as it can be done now; null when it can't.</summary>
    BattleActData? Repeat(BattleActData act)
    {
        if (IsLeftToPlayer(act.Ability))
            return null;
        if (act.Command?.Id == Rows.Command.fight && BattleUtility.HealsByBlow(Owner))
            return null; // whoever is worst off now is fed
        if (act.CurrentUseType == UseType.Item && act.Item is { } thing && (IsForeignWeapon(thing) || thing.EquipCount > 0))
            return null;
        int job = act.AttackUnitData?.GetOwnedCharacterData()?.JobId ?? 0;
        if (Array.Exists(act.TargetUnitDatas, t => t.BattleUnitDataInfo.BattleSpriteEntity is null))
            act = Renew(act);
        act = AbilitySubstitutionConfirmation(act);
        bool has = act.isCopiedAct || Owner.CommandList.Exists(c => c.Id == act.Command?.Id && CommandUtility.IsRelease(Owner, c));
        if (
            !has
            || act.AttackUnitData?.GetOwnedCharacterData()?.JobId != job
            || !(IsUseAbility(act) || act.isFormulation || act.Command?.Id == Rows.Command.both_pages)
            || !IsUsableItem(act)
        )
            return null;
        var again = Retarget(act);
        bool isPage = act.Command?.Id == Rows.Command.both_pages; // one of two, which were looked at together
        if (!isPage && !FindsUse(again) || IsDone(again) || CanStrike && IsFeeble(again))
            return null;
        if (again.TargetUnitDatas is [BattleEnemyData enemy] && Gain(enemy, again.Ability, again.Item) <= 0)
            return null;
        (again.isChainAct, again.isCopiedAct) = (act.isChainAct, act.isCopiedAct);
        again.isQuick = act.isQuick && BattleUtility.CheckEnableFieldCondition(FieldConditionType.Quick);
        return again;
    }

    bool IsForeignWeapon(OwnedItemData item) =>
        item.Weapon != null
        && !EquipUtility.CanEquipped(item, Owner.JobId)
        && !ProviderManager.Instance.JobInfomationProvider.CanEquipped(Owner, item.ContentId);

    /// <summary>An act of an earlier battle: its targets are gone, its side counts.</summary>
    BattleActData Renew(BattleActData act)
    {
        var copy = new BattleActData(
            BattleUnitData,
            act.TargetUnitDatas,
            act.Command,
            act.abilityList,
            GetNowItemData(act.itemList, all: false),
            act.CurrentActType,
            act.CurrentTargetType,
            act.CurrentUseType,
            ArmType.Non,
            act.isFormulation,
            act.isChainAct
        )
        {
            isAuto = true,
        };
        PrevTargetChange(copy);
        return copy;
    }

    /// <summary>What the party still has of these things.</summary>
    static List<OwnedItemData> GetNowItemData(List<OwnedItemData> before, bool all) =>
        [
            .. (all ? before : before.Take(1))
                .Select(i => BattlePlugManager.Instance.FixedStatusInfo.GetItemData(i.Id))
                .OfType<OwnedItemData>(),
        ];
}
