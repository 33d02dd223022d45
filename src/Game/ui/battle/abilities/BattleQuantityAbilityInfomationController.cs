using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Serial.Qelt.UI.KeyInput;

/// <summary>What a member can cast with a command. Each ability has its place, also while he has not learned it.</summary>
public sealed partial class BattleQuantityAbilityInfomationController : Component
{
    const int Columns = 3;

    /// <summary>The command that casts twice takes from these groups, too, as far as the member has a command of theirs.</summary>
    const int JikuuAbilityGroupId = 3,
        MagicSwordAbilityGroupId = 4,
        SummonAbilityGroupId = 5;

    readonly List<Ability> selectedAbilityList = [];
    static readonly ListKeys keys = new()
    {
        Lines = Ends.Stop,
        Sides = Ends.Stop,
        PageLines = 4,
        EndsAtLast = false,
    };
    RowGrid<BattleAbilityInfomationContentController> list = null!;
    List<OwnedAbility> allOwnedAbilityList = [],
        dataList = [];
    BattlePlayerData? selectedBattlePlayerData;
    Command? selectedCommand;
    Action<IReadOnlyList<Ability>>? onSelected;
    Action? onCancel;
    InputGuard guard;

    partial CustomScrollView customScrollView { get; set; }
    partial BattleTale about { get; set; }
    partial Label noMagicText { get; set; }

    /// <summary>How many were chosen already for this command.</summary>
    public int SelectingCount { get; set; }

    /// <summary>The player came back from the choice of targets.</summary>
    public bool IsCanceledTargetSelect { get; set; }

    public IReadOnlyList<Ability> GetSelectedAbilityList() => selectedAbilityList;

    OwnedCharacterData? Character => selectedBattlePlayerData?.ownedCharacterData;

    /// <param name="isForFingers">The first tap looks, the second chooses.</param>
    public void Inialize(bool isForFingers)
    {
        list = new(
            customScrollView,
            parent =>
                UIResourceLoader.Create<BattleAbilityInfomationContentController>(
                    UIResourceLoader.GroupName.Battle,
                    "ability_content",
                    parent
                ),
            Fill,
            Select,
            _ => OnMagicAction(),
            keys
        )
        {
            IsForFingers = isForFingers,
        };
        allOwnedAbilityList = [.. MasterManager.GetList<Ability>().Select(a => new OwnedAbility(a, null, 0))];
        noMagicText.Text = MenuText.Of("MENU_ABILITY_UNUSABLE");
        Close();
    }

    public void Close() => Node.Active = IsCanceledTargetSelect = false;

    public void ShowUseSelect(
        BattlePlayerData usePlayer,
        Command command,
        Action<IReadOnlyList<Ability>> selectedCallback,
        Action cancelCallback
    )
    {
        (selectedBattlePlayerData, selectedCommand, onSelected, onCancel) = (usePlayer, command, selectedCallback, cancelCallback);
        Node.Active = true;
        guard.Begin();
        dataList = GetAbilityListData(Character, command, allOwnedAbilityList);
        noMagicText.Node.Active = dataList.Count == 0;
        bool isRemembered = SelectingCount > 0 || IsCanceledTargetSelect || UserDataManager.Instance.Config.IsCursorMemory;
        list.Show(
            dataList.Count,
            Columns,
            isRemembered && Character?.BattleCommandHistory.CommandAbilityIds.TryGetValue(command.Id, out int known) == true
                ? dataList.FindIndex(a => a.Ability.Id == known)
                : 0
        );
    }

    /// <summary>The command's own group comes first.</summary>
    public static List<OwnedAbility> GetAbilityListData(
        OwnedCharacterData? characterData,
        Command command,
        IReadOnlyCollection<OwnedAbility> abilityList
    )
    {
        var listed = AbilityFilter.GetAbilityListFromAbilityGroupId(command.AbilityGroupId, abilityList);
        if (command.Id != Rows.Command.both_pages || characterData is null)
            return listed;
        foreach (var other in characterData.CommandList)
            if (other.AbilityGroupId is JikuuAbilityGroupId or MagicSwordAbilityGroupId or SummonAbilityGroupId)
                foreach (var ability in AbilityFilter.GetAbilityListFromAbilityGroupId(other.AbilityGroupId, abilityList))
                    if (!listed.Exists(a => a.Ability.Id == ability.Ability.Id))
                        listed.Add(ability);
        return listed;
    }

    /// <summary>Who casts twice is as good at each kind as with the command of its own.</summary>
    public static bool CanUseAbility(OwnedCharacterData? characterData, Command command, OwnedAbility ability)
    {
        if (characterData is null)
            return false;
        if (command.Id == Rows.Command.both_pages)
            command = characterData.CommandList.Find(c => c.AbilityGroupId == ability.Ability.AbilityGroupId) ?? command;
        return AbilityUtility.CanUseBattleAbility(characterData, command, ability, false)
            && command.CommandLv >= ability.Ability.AbilityLv
            && (command.ReleaseType != (int)CommandReleaseType.Equipment || CommandUtility.HaveTargetEquipment(characterData, command));
    }

    OwnedAbility? Learned(int index) =>
        index < dataList.Count ? Character?.OwnedAbilityList.Find(a => a.Ability.Id == dataList[index].Ability.Id) : null;

    void Fill(BattleAbilityInfomationContentController row, int index, bool isFocus)
    {
        var own = Learned(index);
        row.UpdateView(own, Character, own is not null && CanUseAbility(Character, selectedCommand!, own), isFocus);
    }

    void Select(int index)
    {
        if (Learned(index) is { Ability: var ability } own)
            about.Tell(
                MenuText.Named(own.MesIdDescription),
                BattleDeedController.WhomText(
                    (AbilityRangeType)ability.RengeId,
                    (AbilitySystemType)ability.SystemId,
                    selectedBattlePlayerData
                )
            );
        else
            about.Tell("");
        if (selectedCommand is { } command)
            Character?.BattleCommandHistory.CommandAbilityIds[command.Id] = index < dataList.Count ? dataList[index].Ability.Id : 0;
    }

    public void UpdateController()
    {
        list.Update();
        if (!guard.Update())
            return;
        list.UpdateKeys();
        if (MenuKeys.Down(Key.Action))
            OnMagicAction();
        else if (MenuKeys.Down(Key.Cancel))
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            onCancel?.Invoke();
        }
    }

    void OnMagicAction()
    {
        if (list[list.Index] is not { Data: { } ability, IsEnable: true })
        {
            MenuSound.Play(SystemSeDefine.BeepId);
            return;
        }
        selectedAbilityList.Clear();
        selectedAbilityList.Add(ability.Ability);
        MenuSound.Play(SystemSeDefine.ChoiceId);
        onSelected?.Invoke(selectedAbilityList);
    }
}
