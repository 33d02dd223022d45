/*
 * Answers questions about menus, equipment slots and battle by overriding a base class with this
 * title's fixed values. No answer depends on state, so the methods can be called in any order. The
 * two slot lists and the pause helps are built once and handed out as the same objects, so whoever
 * changed a returned slot list would change it for later callers too.
 */
using System.Input;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;

namespace Serial.Qelt.Management;

/// <summary>The switches of this title.</summary>
public sealed partial class SystemConfigData : Template.Management.SystemConfigDataBase, IQeltProvider
{
    /// <summary>
    /// Callers get this order as it stands, and it does not follow the numbers in the names: Slot4
    /// is second, before Slot2 and Slot3, and Non closes the list as its sixth entry.
    /// </summary>
    static readonly List<EquipSlotType> equipSlot =
    [
        EquipSlotType.Slot1,
        EquipSlotType.Slot4,
        EquipSlotType.Slot2,
        EquipSlotType.Slot3,
        EquipSlotType.Slot5,
        EquipSlotType.Non,
    ];

    /// <summary>The hands.</summary>
    static readonly List<EquipSlotType> battleChanegEquipSlot = [EquipSlotType.Slot1, EquipSlotType.Slot2];

    /// <summary>
    /// Only the pair SwitchLeft and SwitchRight is marked AreTogether. The last entry names three
    /// keys but keeps what CreateIconData gave it.
    /// </summary>
    static readonly KeyHelpIconData[] pauseKeyHelpList =
    [
        CreateIconData("CS_MENU_PAUSE_00", false, Key.Start),
        CreateIconData("MENU_BATTLE_POSE_SCREEN_HELP_KEY2", false, Key.SwitchLeft, Key.SwitchRight) with
        {
            AreTogether = true,
        },
        CreateIconData("MENU_BATTLE_POSE_SCREEN_HELP_KEY3", "MENU_BATTLE_POSE_SCREEN_HELP_KEY5", false, Key.PageUp),
        CreateIconData("MENU_BATTLE_POSE_SCREEN_HELP_KEY4", "MENU_BATTLE_POSE_SCREEN_HELP_KEY6", false, Key.PageDown),
        CreateIconData("MENU_BATTLE_POSE_SCREEN_HELP_TAP1", false, Key.Shortcut),
        CreateIconData("MENU_BATTLE_POSE_SCREEN_HELP_KEY7", false, Key.Menu, Key.PageUp, Key.PageDown),
    ];

    public override BattleType GetBattleType() => BattleType.ATB;

    public override List<EquipSlotType> GetEquipSlot() => equipSlot;

    public override List<EquipSlotType> GetBattleChanegEquipSlot() => battleChanegEquipSlot;

    /// <summary>
    /// Each call builds a new list, so changing the result does not reach later callers.
    /// </summary>
    public override List<ConditionType> GetMenuConditionTypes() => [ConditionType.Mineralization];

    public override IEnumerable<KeyHelpIconData> GetBattlePauseKeyHelps() => pauseKeyHelpList;

    public override string GetSerialAudioBgmCategoryName() => "Music_Qelt";

    public override bool IsIndicateDominantArm() => true;

    public override bool IsAbilityGroupCheck() => true;

    public override bool IsAddMagicFromHistry() => true;

    public override bool UseGpsMagicAction() => false;

    public override bool IsDisplayAbilityWindowAfterJobChanged() => true;

    public override bool CanEquipTwoHandedShields() => false;

    public override bool IsDisplayBothHandsInEquipWindow() => true;

    /// <summary>
    /// Go by the id and not by the label: Magic is shown with the ability text, while Ability has
    /// the text of true abilities.
    /// </summary>
    public override CommandMenuData GetCommandMenuData() =>
        new(
            (MenuCommandId.Equipment, "MENU_COMMAND_EQUIPMENT"),
            (MenuCommandId.Item, "MENU_COMMAND_ITEM"),
            (MenuCommandId.Magic, "MENU_COMMAND_ABILITY"),
            (MenuCommandId.Job, "MENU_COMMAND_JOB"),
            (MenuCommandId.Ability, "MENU_COMMAND_TRUE_ABILITY"),
            (MenuCommandId.Status, "MENU_COMMAND_STATUS"),
            (MenuCommandId.Sort, "MENU_COMMAND_FORMATION"),
            (MenuCommandId.Config, "MENU_COMMAND_CONFIG"),
            (MenuCommandId.Interruption, "MENU_COMMAND_REST"),
            (MenuCommandId.Save, "MENU_COMMAND_SAVE"),
            (MenuCommandId.Load, "MENU_COMMAND_LOAD"),
            (MenuCommandId.Back, "MENU_COMMAND_BACK")
        );
}
