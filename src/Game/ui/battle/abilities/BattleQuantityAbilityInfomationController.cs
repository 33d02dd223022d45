/*
 * Lists the abilities that a member can cast with one command and reports the chosen one through a
 * callback. Inialize has to run first, since it builds the list and the pool of abilities that
 * ShowUseSelect draws on. ShowUseSelect then stores the member, the command and the callbacks,
 * filters and trims the abilities, fits the window's height and places the cursor. After that
 * UpdateController drives the list, which calls back into LookAt when the cursor moves and into
 * Choose when an ability is taken. The member and command stored last decide what can be chosen
 * and where the cursor is remembered.
 */
using System.Numerics;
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
    /// <summary>The command that casts twice takes from these groups, too, as far as the member has a command of theirs.</summary>
    const int JikuuAbilityGroupId = 3,
        MagicSwordAbilityGroupId = 4,
        SummonAbilityGroupId = 5;

    /// <summary>
    /// One list serves every choice: Choose clears and refills it, and both the callback and
    /// GetSelectedAbilityList hand out this same instance. Whoever needs a choice beyond the next
    /// one must copy it.
    /// </summary>
    readonly List<Ability> selectedAbilityList = [];
    static readonly ListKeys keys = new()
    {
        Columns = 3,
        LeastWidth = 300,
        Lines = Ends.Stop,
        Sides = Ends.Stop,
        PageLines = 4,
        EndsAtLast = false,
    };
    Choice<ListedAbility, BattleAbilityInfomationContentController> list = null!;
    /// <summary>
    /// Every ability of the master data, learned or not, so that unlearned ones can keep a place
    /// between the others. Whether the member has learned one is looked up later, by
    /// ListedAbility.Of.
    /// </summary>
    List<OwnedAbility> allOwnedAbilityList = [];
    BattlePlayerData? selectedBattlePlayerData;
    Command? selectedCommand;
    Action<IReadOnlyList<Ability>>? onSelected;
    Action? onCancel;
    InputGuard guard;

    /// <summary>Only as high as its lines, since whoever is meant stands behind it. For fingers it keeps its height, and has no name.</summary>
    partial Node? sheet { get; set; }
    partial CustomScrollView customScrollView { get; set; }
    partial BattleTale about { get; set; }
    partial Label noMagicText { get; set; }

    /// <summary>How many were chosen already for this command.</summary>
    public int SelectingCount { get; set; }

    /// <summary>The player came back from the choice of targets.</summary>
    public bool IsCanceledTargetSelect { get; set; }

    /// <summary>How much lower it is than when it is full.</summary>
    public float Spare { get; private set; }

    public IReadOnlyList<Ability> GetSelectedAbilityList() => selectedAbilityList;

    OwnedCharacterData? Character => selectedBattlePlayerData?.ownedCharacterData;

    /// <param name="isForFingers">The first tap looks, the second chooses.</param>
    public void Inialize(bool isForFingers)
    {
        UIResourceLoader.Create<BattleAbilityInfomationContentController>(
            UIResourceLoader.GroupName.Battle,
            "ability_content",
            customScrollView.Content.Node
        );
        // An unlearned ability is a gap and also not possible. IsPossible reads the stored
        // command, so it may be asked only after ShowUseSelect has set one.
        list = new(customScrollView, keys)
        {
            LooksFirst = isForFingers,
            Focused = LookAt,
            Chosen = Choose,
            IsGap = static a => a.Own is null,
            IsPossible = a => a.Own is { } own && CanUseAbility(Character, selectedCommand!, own),
        };
        allOwnedAbilityList = [.. MasterManager.GetList<Ability>().Select(a => new OwnedAbility(a, null, 0))];
        noMagicText.Text = MenuText.Of("MENU_ABILITY_UNUSABLE");
        Close();
    }

    /// <summary>
    /// Also clears the mark of a cancelled target choice, so that mark has to be set after closing
    /// and before ShowUseSelect to have an effect.
    /// </summary>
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
        List<ListedAbility> abilities =
        [
            .. GetAbilityListData(Character, command, allOwnedAbilityList).Select(a => ListedAbility.Of(a.Ability, Character)),
        ];
        // Only the blanks after the last learned ability go; those between stay. With the first
        // and third of five learned, known is 3 and two are removed. With none learned,
        // FindLastIndex gives -1, known is 0 and the list becomes empty, which shows the text
        // below.
        int known = abilities.FindLastIndex(static a => a.Own is not null) + 1;
        abilities.RemoveRange(known, abilities.Count - known); // nobody scrolls to empty places
        noMagicText.Node.Active = abilities.Count == 0;
        about.Tell("");
        list.Columns = abilities.Count > 2 ? keys.Columns : 2; // letters are larger where there is room
        // Divides rounding up: seven abilities in three columns give (7 + 2) / 3 = 3 lines, and
        // none give 0.
        Fit((abilities.Count + list.Columns - 1) / list.Columns);
        // For a further pick of the same command, or on the way back from the targets, the cursor
        // returns to the last ability even if the player has cursor memory switched off.
        bool isRemembered = SelectingCount > 0 || IsCanceledTargetSelect || UserDataManager.Instance.Config.IsCursorMemory;
        list.Show(
            abilities,
            isRemembered && Character?.BattleCommandHistory.CommandAbilityIds.TryGetValue(command.Id, out int last) == true
                ? abilities.FindIndex(a => a.Ability.Id == last)
                : 0
        );
        list.Turn = ListTurn.Keys;
    }

    /// <summary>
    /// Shrinks the window by the lines it doesn't need. Two lines of four leave Spare at 2 * 72 =
    /// 144; no lines are clamped to a Spare of 216, so one line's height remains; five or more
    /// lines give 0. Without a sheet Spare stays 0.
    /// </summary>
    void Fit(int lines)
    {
        const float line = 72;
        float before = Spare;
        Spare = sheet is null ? 0 : Math.Clamp(keys.PageLines - lines, 0, keys.PageLines - 1) * line;
        if (sheet?.Box is not { } box)
            return;
        // Applies only the difference from the last opening, since the size already contains the
        // old Spare. Going from 144 to 0 adds 144 again; subtracting Spare alone would shrink the
        // window further each time. The description moves by the same amount.
        box.Size = box.Size with { Y = box.Size.Y + before - Spare };
        about.Node.Box!.Offset += new Vector2(0, before - Spare);
    }

    /// <summary>The command's own group comes first; each is in the member's order.</summary>
    public static List<OwnedAbility> GetAbilityListData(
        OwnedCharacterData? characterData,
        Command command,
        IReadOnlyCollection<OwnedAbility> abilityList
    )
    {
        // Without a member there is no order of his and no other command to draw from, so the
        // group comes as the filter returns it.
        if (characterData is null)
            return AbilityFilter.GetAbilityListFromAbilityGroupId(command.AbilityGroupId, abilityList);
        var listed = Group(command.AbilityGroupId);
        if (command.Id != Rows.Command.both_pages)
            return listed;
        // Further groups follow in the order of the member's commands. The check by Id keeps an
        // ability from being listed twice, for instance when two of his commands share a group.
        foreach (var other in characterData.CommandList)
            if (other.AbilityGroupId is JikuuAbilityGroupId or MagicSwordAbilityGroupId or SummonAbilityGroupId)
                foreach (var ability in Group(other.AbilityGroupId))
                    if (!listed.Exists(a => a.Ability.Id == ability.Ability.Id))
                        listed.Add(ability);
        return listed;

        List<OwnedAbility> Group(int id) =>
            [.. AbilityFilter.GetAbilityListFromAbilityGroupId(id, abilityList).OrderBy(a => characterData.PlaceOf(a.Ability))];
    }

    /// <summary>Who casts twice is as good at each kind as with the command of its own.</summary>
    public static bool CanUseAbility(OwnedCharacterData? characterData, Command command, OwnedAbility ability)
    {
        if (characterData is null)
            return false;
        // Swaps in the member's command for the ability's group, so that the level and equipment
        // below are measured against that one. If he has none, the given command stays. An ability
        // of level 3 is refused when the swapped command is at level 2.
        if (command.Id == Rows.Command.both_pages)
            command = characterData.CommandList.Find(c => c.AbilityGroupId == ability.Ability.AbilityGroupId) ?? command;
        return AbilityUtility.CanUseBattleAbility(characterData, command, ability, false)
            && command.CommandLv >= ability.Ability.AbilityLv
            && (command.ReleaseType != (int)CommandReleaseType.Equipment || CommandUtility.HaveTargetEquipment(characterData, command));
    }

    void LookAt(ListedAbility entry)
    {
        about.Tell(
            MenuText.Named(entry.Own?.MesIdDescription),
            BattleDeedController.WhomText(
                (AbilityRangeType)entry.Ability.RengeId,
                (AbilitySystemType)entry.Ability.SystemId,
                selectedBattlePlayerData
            )
        );
        // Remembers by command where the cursor is, not only what was chosen, so leaving without a
        // choice also counts. ShowUseSelect reads it back.
        Character?.BattleCommandHistory.CommandAbilityIds[selectedCommand!.Id] = entry.Ability.Id;
    }

    void Choose(ListedAbility entry)
    {
        selectedAbilityList.Clear();
        selectedAbilityList.Add(entry.Ability);
        onSelected?.Invoke(selectedAbilityList);
    }

    public void UpdateController()
    {
        // ShowUseSelect starts the guard anew at each opening; until it lets input through,
        // neither the list nor Cancel is looked at.
        if (!guard.Update())
            return;
        list.Update();
        if (!MenuKeys.Take(Key.Cancel))
            return;
        MenuSound.Play(SystemSeDefine.CancelId);
        onCancel?.Invoke();
    }
}
