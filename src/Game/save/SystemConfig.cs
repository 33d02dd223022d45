using System.Input;
using Engine;
using Serial;
using Serial.Template.Management;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data;
using Vorn.Data.Parameters;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>The settings of this device, and what the running title answers to questions about shared rules.</summary>
public sealed partial class SystemConfig
{
    static readonly Kept<SystemConfig> own = new(static () => new());
    public static SystemConfig Instance => own.Value;

    static SystemConfigDataBase Title => ProviderManager.Instance.SystemConfigData;

    /// <summary>Whether pad and keyboard are in use, not the touch variant of the screens.</summary>
    public bool IsTouchGamepadEnabled { get; set; } = true;
    public Language Language { get; set; } = Language.En;

    /// <summary>The letters of all texts: Font01 are the modern ones, Font08 the classic ones.</summary>
    public FontManager.FontType FontType { get; set; }

    /// <summary>Of the game's picture, 0 to 100; the middle is as it was painted.</summary>
    public int Brightness { get; set; } = PostProcessLite.kBrightnessDefault;

    /// <summary>0 to 100.</summary>
    public float MasterVolume { get; set; } = AudioManager.DefaultMasterVolume;

    /// <summary>Of music and of effects, 0 to 10.</summary>
    public float BgmVolume { get; set; } = AudioManager.DefaultVolume;
    public float SeVolume { get; set; } = AudioManager.DefaultVolume;

    /// <summary>Which version of the music is played.</summary>
    public AudioManager.BgmType BgmType { get; set; }

    /// <summary>The title has been on the screen since the start.</summary>
    public bool IsReturnTitle { get; set; }

    /// <summary>What the player has put on his keys; on pads for each family.</summary>
    public Dictionary<GameKey, List<KeyValue>> KeyboardKeySettings { get; set; } = [];
    public Dictionary<GameKey, List<KeyValue>> MouseKeySettings { get; set; } = [];
    public Dictionary<GamePadType, Dictionary<GameKey, InputActionType>> GamePadKeySettings { get; } = [];
    public ReequipMode ReequipMode { get; set; } = ReequipMode.MostPowerful;

    /// <summary>What holds before any settings are read.</summary>
    public void Initialize()
    {
        Language = LangugeUtility.GetLanguageType();
        FontType = FontManager.FontType.Font01;
        IsTouchGamepadEnabled = Preferences.Get("TouchVersionGamepad", true);
        IsReturnTitle = false;
        (KeyboardKeySettings, MouseKeySettings) = ([], []);
        GamePadKeySettings.Clear();
    }

    /// <summary>Remembers the kind of screens for the next start, too.</summary>
    public void SetTouchGamepadState(bool isTouchGamepad)
    {
        IsTouchGamepadEnabled = InputSettingUtility.IsTouchGamepadEnabledAfterLoad = isTouchGamepad;
        Preferences.Set("TouchVersionGamepad", isTouchGamepad);
        Preferences.Save();
    }

    public bool IsTouchOperation() => !IsTouchGamepadEnabled;

    public int GetItemMaxCount() => GameConstantIntUtility.GetValue1ByKey(GameConstants.MAX_ITEM);

    public int GetGilMaxCount() => GameConstantIntUtility.GetValue1ByKey(GameConstants.MAX_GIL);

    public int GetSerialType() => SerialTypeManager.Instance.GetSerialType();

    /// <summary>The title's own to begin with.</summary>
    public ATBBattleType ATBBattleType { get; set; }

    public BattleType BattleType => Title.GetBattleType();

    public int BattleCorpsRawValue() => Title.BattleCorpsRawValue();

    public IEnumerable<KeyHelpIconManager.KeyHelpIconData> GetBattlePauseKeyHelps(BattlePopPlug.PreeMptiveState state) =>
        Title.GetBattlePauseKeyHelps(state);

    public bool IsIndicateSpecialHelpInBattle() => Title.IsIndicateSpecialHelpInBattle();

    public bool IsDisplayBattleResultJobLevelUp() => Title.IsDisplayBattleResultJobLevelUp();

    public List<EquipSlotType> GetEquipSlot() => Title.GetEquipSlot();

    public bool IsIndicateDominantArm() => Title.IsIndicateDominantArm();

    public bool IsDisplayBothHandsInEquipWindow() => Title.IsDisplayBothHandsInEquipWindow();

    public bool IsAbilityInterChange() => Title.IsAbilityInterChange();

    public bool IsLearningErrorPopup() => Title.IsLearningErrorPopup();

    public bool IsDisplayAbilityWindowAfterJobChanged() => Title.IsDisplayAbilityWindowAfterJobChanged();

    public CommandMenuData GetCommandMenuData() => Title.GetCommandMenuData();

    public List<ConditionType> GetMenuConditionTypes() => Title.GetMenuConditionTypes();

    public bool IsFaceImage() => Title.IsFaceImage();

    public int MemberMaxCount => Title.GetMemberMaxCount();
    public NumericalDisplayType AbilityConsumptionType => Title.GetNumericalDisplayType();

    public List<EquipSlotType> GetBattleChanegSlot() => Title.GetBattleChanegEquipSlot();

    public IEnumerable<SkillLevelTarget> GetSkillLevelTargetCategory() => Title.GetSkillLevelTargetCategory();

    public bool IsTransferSkillLevel() => Title.IsTransferSkillLevel();

    public bool IsAbilityGroupCheck() => Title.IsAbilityGroupCheck();

    public bool IsAddMagicFromHistry() => Title.IsAddMagicFromHistry();

    public bool IsShopToSelectAbilityTarget() => Title.IsShopToSelectAbilityTarget();

    public bool IsVisibleAbilityDefencePercent() => Title.IsVisibleAbilityDefencePercent();

    public bool IsVisibleEvasionRatePercent() => Title.IsVisibleEvasionRatePercent();

    public bool IsDisplayPhantomBeastInBattleMagic() => Title.IsDisplayPhantomBeastInBattleMagic();

    public bool CanEquipTwoHandedShields() => Title.CanEquipTwoHandedShields();

    public bool CanClickEquipItem() => Title.CanClickEquipItem();

    public bool IsVisibleItemEquipmentDetail() => Title.IsVisibleItemEquipmentDetail();
}
