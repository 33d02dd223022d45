/*
 * Runs the item and ability lists of a command and the target choice that follows each. BeginItems
 * and BeginAbilities open a list whose callbacks change the state; that leads to BeginItemTargets
 * or BeginAbilityTargets, where the confirmed units become acts for CommandDone. Picks gather in
 * selectedItemList, selectedBattleActData and selectCount, so a command that needs several can go
 * round its list again before it ends. WhomToHelp proposes the friend for healing acts in both
 * paths.
 */
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;
using static Vorn.Data.User.BattleCommandHistory;

namespace Vorn.UI.KeyInput;

// What the member does it with: things, or what he has learnt.
partial class BattleInfomationController
{
    void BeginItems()
    {
        // StateOf reads this mode when cursor memory is on, so that the command opens again in
        // this list rather than in the equipment.
        Character.BattleCommandHistory.listModes[Command.Id] = ItemListMode.UseList;
        itemSelectController.SetData(
            ItemUtility.GetSortedDataList(
                [.. ItemFilters.GetBattleUseItems(Character, Command, itemList)],
                UserDataManager.Instance.NormalOwnedItemSortIdList
            )
        );
        itemSelectController.ShowUseSelect(
            Member,
            Command,
            ChooseItem,
            () => stateMachine.Change(State.CommandSelect),
            () => stateMachine.Change(State.EquipSelect)
        );
        targetInfomationController.ShowWindow(true);
        targetInfomationController.SetData(Member, Command);
    }

    void UpdateItems() => itemSelectController.UpdateController();

    void EndItems() => itemSelectController.Close();

    /// <summary>A mixture needs several things.</summary>
    void ChooseItem(OwnedItemData? item)
    {
        if (item is null)
            return;
        selectedItemList.Add(item);
        bool isMixture = MasterManager.GetData<Ability>(Command.AbilityId)?.TypeId == (int)AbilityType.Formulation;
        if (isMixture)
            item.FormulationSelectedCount++;
        // selectCount grows only for a mixture, as && skips the increment otherwise. With
        // NumberSelect 2 the first thing gives 1 < 2 and asks for another; the second gives 2 and
        // goes on to the targets.
        stateMachine.Change(isMixture && ++selectCount < Command.NumberSelect ? State.UseItemSelect : State.UseItemTargetSelect);
    }

    void BeginItemTargets()
    {
        // A mixture reaches whom it reaches, whatever its things would do by themselves.
        var mixture = selectedItemList is [var one, var other] ? BattleItemInfomationController.MixtureOf(one, other) : null;
        if (mixture is null)
            targetSelectController.SetCommandData(Command, selectedItemList[^1]);
        else
            targetSelectController.SetCommandData(Command, mixture);
        // A trial act on one member, for Needs to judge what it would do; the act that is carried
        // out is built below from the confirmed units.
        BattleActData Give(BattlePlayerData member) =>
            mixture is null
                ? CreateBattleActData([member], selectedItemList, TargetType.SingleMember)
                : CreateBattleActData([member], [mixture], TargetType.SingleMember);
        // WhomToHelp compares tuples in which false sorts before true: first those not being
        // called yet, then those asked for, then the smallest Needs.Left. A cursed member with 80
        // left thus comes before another with 30 if the act calls him by name. The result is null
        // when the act is no recovery or helps nobody.
        targetSelectController.FirstFriend = WhomToHelp(Give);
        if (Command.Id == Rows.Command.items && selectedItemList is [{ SystemType: AbilitySystemType.Recovery }])
            targetSelectController.HasUse = m => Needs.Helps(Give(m), m);
        OpenTargets(
            (units, type) =>
            {
                foreach (var item in selectedItemList)
                    item.FormulationSelectedCount = 0;
                CommandDone([CreateBattleActData(units, selectedItemList, type)]);
            },
            () =>
            {
                // Going back drops all the things picked, so a mixture starts again from its
                // first.
                Forget();
                itemSelectController.IsCanceledTargetSelect = true;
                stateMachine.Change(State.UseItemSelect);
            }
        );
    }

    /// <summary>What mends is meant for whoever is worst off, not for whoever stands first, nor for somebody whom a friend is calling already.</summary>
    BattlePlayerData? WhomToHelp(Func<BattlePlayerData, BattleActData> act) =>
        targets.Count > 0 && Needs.IsRecovery(act(targets[0]))
            ? targets.Where(m => Needs.Helps(act(m), m)).MinBy(m => (IsBeingCalled(m), !IsAskedFor(m, act(m)), Needs.Left(act(m), m)))
            : null;

    static bool IsBeingCalled(BattlePlayerData member) =>
        Needs.IsHelpComing(member, static a => a.Item?.ContentId == Rows.Content.name_tag);

    /// <summary>He is crossed out, and this calls him by name. Who has fallen can wait: no stroke follows from that.</summary>
    static bool IsAskedFor(BattlePlayerData member, BattleActData act) =>
        member.HasCondition(ConditionType.Curse)
        && (act.Item?.ContentId == Rows.Content.name_tag || act.Ability?.Traits.BringsBack == true);

    void EndItemTargets()
    {
        targetSelectController.SetPrevUseItem();
        CloseTargets();
    }

    // Some commands do several things that one can learn, each with targets of its own.
    void BeginAbilities()
    {
        abilityController.SelectingCount = selectCount;
        // Only the first chosen ability decides the way: a special one leads to the key sequence,
        // everything else to the targets.
        abilityController.ShowUseSelect(
            Member,
            Command,
            abilities =>
                stateMachine.Change(
                    abilities is [{ TypeId: (int)AbilityType.SpecialAbility }, ..] ? State.SpecialAbilityInput : State.AbilityTargetSelect
                ),
            () => stateMachine.Change(State.CommandSelect)
        );
        targetInfomationController.ShowWindow(true, abilityController.Spare);
        targetInfomationController.SetData(Member, Command);
        ShowPanels(abilityController.Spare == 0);
    }

    /// <summary>A low list doesn't cover them.</summary>
    void ShowPanels(bool isShown) => enemyInfoController.Node.Active = commandPlace.Active = isShown;

    void UpdateAbilities() => abilityController.UpdateController();

    void EndAbilities()
    {
        abilityController.Close();
        targetInfomationController.ShowWindow(false);
        // BeginAbilities hides these panels when Spare is not 0, so leaving has to bring them
        // back.
        ShowPanels(true);
    }

    void BeginAbilityTargets()
    {
        targetSelectController.SetCommandData(Command, abilityController.GetSelectedAbilityList().FirstOrDefault());
        targetSelectController.FirstFriend = WhomToHelp(m =>
            CreateBattleActData([m], abilityController.GetSelectedAbilityList(), TargetType.SingleMember)
        );
        OpenTargets(
            (units, type) =>
            {
                selectedBattleActData.Add(CreateBattleActData(units, abilityController.GetSelectedAbilityList(), type));
                // With NumberSelect 2 the first act makes selectCount 1 and returns to the list;
                // the second makes it 2, and both acts go out together.
                if (++selectCount >= Command.NumberSelect)
                    CommandDone(selectedBattleActData);
                else
                    stateMachine.Change(State.AbilitySelect);
            },
            () =>
            {
                // Only the present ability is taken back: acts decided earlier and selectCount
                // stay until Forget runs on the return to the commands.
                abilityController.Close();
                abilityController.IsCanceledTargetSelect = true;
                stateMachine.Change(State.AbilitySelect);
            }
        );
    }

    void EndAbilityTargets()
    {
        CloseTargets();
        targetSelectController.Reset();
    }
}
