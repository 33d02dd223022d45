/*
 * Handles changing equipment in battle, special abilities entered as a key sequence, and the
 * reels. Equipment goes from BeginSlots to BeginEquipment and back, and FixEquped applies the
 * change without ending the turn. A sequence is loaded by BeginSequence, then ReadSequence and
 * TakeStep move currentSpecialInputIndex through currentSpecialCommandIdList until Action submits
 * it, finished or not. The reels report their abilities through a callback. Sequence and reels
 * both end in CommandDone with freshly filled selectedBattleActData.
 */
using System.Input;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;
using static Vorn.Data.User.BattleCommandHistory;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

// What does not end in a choice of targets: other weapons in the middle of a fight, abilities that want quick fingers, and those that gamble.
partial class BattleInfomationController
{
    const int SpecialAbilityCommandNumberOfDisplay = 10;

    IReadOnlyList<SpecialAbilityCommandId> currentSpecialCommandIdList = [];
    int currentSpecialInputIndex;
    bool isNothingKeyDown = true;

    void BeginSlots()
    {
        Character.BattleCommandHistory.listModes[Command.Id] = ItemListMode.SlotSelect;
        equipInfomationConroller.ShowSelect(
            Member,
            () => stateMachine.Change(State.EquipChange),
            () => stateMachine.Change(State.CommandSelect),
            () => stateMachine.Change(State.UseItemSelect)
        );
        targetInfomationController.ShowWindow(true);
        targetInfomationController.SetData(Member, "MENU_COMMAND_EQUIPMENT");
    }

    void EndSlots() => equipInfomationConroller.Close();

    void BeginEquipment()
    {
        Character.BattleCommandHistory.listModes[Command.Id] = ItemListMode.EquipSelect;
        var slot = BattleEquipInfomationConroller.HandOf(Character);
        int worn = Character.EquipmentData.GetValueOrDefault(slot)?.ContentId ?? 0;
        // New objects are made for the list, so filtering and choosing do not work on the entries
        // of itemList; FixEquped then gives itemList itself to SetEquip.
        OwnedItemData[] copies = [.. itemList.Select(i => new OwnedItemData(i))];
        // Left out are the thing already worn in this hand and those whose every copy is in use:
        // Count 2 with EquipCount 1 is offered, Count 1 with EquipCount 1 is not.
        List<OwnedItemData> fitting =
        [
            .. ItemFilters.GetEquipItems(copies, slot, Character).Where(i => i.ContentId != worn && i.EquipCount != i.Count),
        ];
        var candidates = ItemUtility.GetSortedDataList(fitting, UserDataManager.Instance.NormalOwnedItemSortIdList);
        // The entry for wearing nothing goes in after the sorting, so that it stands first; where
        // GetNonEquipItem gives null, no such entry is offered.
        if (
            ItemFilters.GetNonEquipItem(
                itemList,
                slot,
                Character.GetDominantArm(),
                Character.GetEquipDominantArmType() == EquipDominantType.Ambidextrous
            ) is
            { } nothing
        )
            candidates.Insert(0, nothing);
        itemSelectController.SetData(candidates);
        itemSelectController.ShowEquipSelect(
            Member,
            Command,
            item =>
            {
                if (item is not null)
                    FixEquped(item, slot);
                stateMachine.Change(State.EquipSelect);
            },
            () => stateMachine.Change(State.EquipSelect)
        );
        targetInfomationController.ShowWindow(true);
        targetInfomationController.SetData(Member, "MENU_COMMAND_EQUIPMENT");
    }

    /// <summary>It takes no turn.</summary>
    void FixEquped(OwnedItemData item, EquipSlotType slot)
    {
        // SetEquip comes first, because the equip counts and the parameters have to follow from
        // the new equipment. The counts take in everybody in targets, as the party shares its
        // things. Listeners hear of it last, when all is settled.
        new OwnedCharacterClient().SetEquip(Character, itemList, slot, item);
        new OwnedItemClient().FiexedEquipCount(itemList, targets.Select(t => t.ownedCharacterData).OfType<OwnedCharacterData>());
        Character.UpdateParameter();
        onEquipChange?.Invoke();
    }

    void BeginSequence()
    {
        currentSpecialCommandIdList = ProviderManager.Instance.JobInfomationProvider.GetSpecialAbilityCommandList(
            abilityController.GetSelectedAbilityList().FirstOrDefault()?.Id ?? 0
        );
        BattleUIManager.SetImageListByCommandIdList(currentSpecialCommandIdList);
        BattleUIManager.SetActiveCommandInputWindow(true);
        BattleUIManager.SpecialAbilityHelpUpdateView(Character.OwnedAbilityList);
        // ReadSequence asks for the selected abilities after this, so the selection has to outlive
        // the closed list.
        abilityController.Close();
        targetInfomationController.ShowWindow(true);
        targetInfomationController.StartSpecialHelpGuideRoutine();
        Advance(0);
    }

    void Advance(int index) =>
        BattleUIManager.SetSectionCommandImageDisplay(currentSpecialInputIndex = index, SpecialAbilityCommandNumberOfDisplay);

    void EndSequence()
    {
        BattleUIManager.SetActiveCommandInputWindow(false);
        targetInfomationController.SetSpecialHelpGuideActive(false);
        targetInfomationController.ShowWindow(false);
    }

    /// <summary>A key counts only after all keys have been let go.</summary>
    void UpdateSequence()
    {
        // The flag is from the update before. A press counts once; while it is held the flag stays
        // false, and the update that sees the release only sets it, so the next press counts from
        // the one after.
        if (isNothingKeyDown)
            ReadSequence();
        isNothingKeyDown = InputListener.Instance?.AnyKey() != true;
    }

    void ReadSequence()
    {
        // Menu, Action and Cancel are taken before the general key test, so that none of them
        // counts as a wrong step.
        if (MenuKeys.Take(Key.Menu))
            BattleUIManager.SetIsSpecialHelpPause(true);
        else if (MenuKeys.Take(Key.Action))
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // Acts decided earlier in the same command are dropped: a special ability goes out
            // alone.
            selectedBattleActData.Clear();
            // With four steps ending in ActionKey, index 3 is enough, as this press is the fourth;
            // an empty list counts as entered at once. An unfinished sequence is spent on the
            // member himself, with no ability at all if FailedSpecialAbility finds none.
            selectedBattleActData.Add(
                IsSequenceEntered
                    ? CreateBattleActData([], abilityController.GetSelectedAbilityList(), TargetType.Non)
                    : CreateBattleActData([Member], FailedSpecialAbility() is { } failed ? [failed] : [], TargetType.Self)
            );
            CommandDone(selectedBattleActData);
        }
        else if (MenuKeys.Take(Key.Cancel))
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            stateMachine.Change(State.AbilitySelect);
        }
        else if (InputListener.Instance?.AnyKeyDown() == true)
            TakeStep(
                currentSpecialInputIndex < currentSpecialCommandIdList.Count
                    && IsCommandInputSuccess(currentSpecialCommandIdList[currentSpecialInputIndex])
            );
    }

    /// <summary>The last step may be the key that says so.</summary>
    bool IsSequenceEntered =>
        currentSpecialInputIndex >= currentSpecialCommandIdList.Count
        || currentSpecialInputIndex == currentSpecialCommandIdList.Count - 1
            && currentSpecialCommandIdList[^1] == SpecialAbilityCommandId.ActionKey;

    /// <summary>A wrong one begins the sequence anew.</summary>
    void TakeStep(bool isRight)
    {
        // The wrong key is not tried as a first step: if the steps are left, then up, pressing
        // left twice leads to 0, not to 1. Once the last step is done a further key is wrong too,
        // and loses the finished sequence.
        Advance(isRight ? currentSpecialInputIndex + 1 : 0);
        MenuSound.Play(isRight ? SystemSeDefine.ChoiceId : SystemSeDefine.BeepId);
    }

    /// <summary>An arrow under the thumb: it means just one direction.</summary>
    public void TouchStep(SpecialAbilityCommandId step)
    {
        // Unlike a key, a touch has to match the step exactly and does not wait for
        // isNothingKeyDown; outside the sequence it is ignored.
        if (stateMachine.Current == State.SpecialAbilityInput)
            TakeStep(
                currentSpecialInputIndex < currentSpecialCommandIdList.Count
                    && currentSpecialCommandIdList[currentSpecialInputIndex] == step
            );
    }

    /// <summary>A diagonal takes either of its two directions.</summary>
    static bool IsCommandInputSuccess(SpecialAbilityCommandId step) =>
        step switch
        {
            SpecialAbilityCommandId.ActionKey => false,
            SpecialAbilityCommandId.SwitchLeft => MenuKeys.Down(Key.SwitchLeft),
            SpecialAbilityCommandId.SwitchRight => MenuKeys.Down(Key.SwitchRight),
            _ => IsSideways(step) || IsUpright(step),
        };

    /// <summary>
    /// The ranges here and in IsUpright rest on the order of the enum's values, so inserting or
    /// moving one changes which keys fit. LeftUpArrow is met by Left here and by Up there, and one
    /// of them is enough.
    /// </summary>
    static bool IsSideways(SpecialAbilityCommandId step) =>
        step switch
        {
            <= SpecialAbilityCommandId.LeftUpArrow or SpecialAbilityCommandId.LeftDownArrow => MenuKeys.Down(Key.Left),
            >= SpecialAbilityCommandId.RightUpArrow and <= SpecialAbilityCommandId.RightDownArrow => MenuKeys.Down(Key.Right),
            _ => false,
        };

    static bool IsUpright(SpecialAbilityCommandId step) =>
        step switch
        {
            >= SpecialAbilityCommandId.LeftUpArrow and <= SpecialAbilityCommandId.RightUpArrow => MenuKeys.Down(Key.Up),
            >= SpecialAbilityCommandId.RightDownArrow and <= SpecialAbilityCommandId.LeftDownArrow => MenuKeys.Down(Key.Down),
            _ => false,
        };

    /// <summary>What comes of a sequence that was not finished: nothing much.</summary>
    static Ability? FailedSpecialAbility() =>
        MasterManager
            .GetList<Ability>()
            .LastOrDefault(a =>
                a.TypeId == (int)AbilityType.SpecialAbility
                && MasterManager.GetData<FunctionGroup>(a.BattleFunctionGroupId) is { } group
                && (group.Function1Id == (int)FunctionType.Non || group.Function2Id == (int)FunctionType.Non)
            );

    void BeginReels()
    {
        targetInfomationController.ShowWindow(true);
        targetInfomationController.SetData(Member, Command);
        slotController.Show(abilities =>
        {
            selectedBattleActData.Clear();
            selectedBattleActData.Add(CreateBattleActData([], abilities, TargetType.Non));
            CommandDone(selectedBattleActData);
        });
    }

    void UpdateReels()
    {
        // This may finish the reels and leave the state through the callback. Cancel is therefore
        // taken only if the state is still Slot; otherwise the key is left unread.
        slotController.UpdateController();
        if (stateMachine.Current != State.Slot || !MenuKeys.Take(Key.Cancel))
            return;
        if (slotController.CanCancelInput)
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            stateMachine.Change(State.CommandSelect);
        }
        else if (IsForFingers)
            QuitQuestion.Instance?.Open(null); // the device's own key: only out of the game is a way left
        else
            MenuSound.Play(SystemSeDefine.BeepId);
    }
}
