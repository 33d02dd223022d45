using Vorn.Battle;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Management;

namespace Serial.Template.Management;

/// <summary>Switches and small tables that shape the shared rules and screens.</summary>
public partial class SystemConfigDataBase
{
    public virtual int GetMemberMaxCount() => 4;

    public virtual NumericalDisplayType GetNumericalDisplayType() => NumericalDisplayType.QuantitySystem;

    /// <summary>The sound category that the title's music plays in; null for the usual one.</summary>
    public virtual string? GetSerialAudioBgmCategoryName() => null;

    /// <summary>Under which names the categories of sounds are mixed.</summary>
    public virtual void SetSerialAudioCategoryTable(IDictionary<AudioManager.KauvCategory, string> categoryTable)
    {
        if (GetSerialAudioBgmCategoryName() is { Length: > 0 } name)
            categoryTable[AudioManager.KauvCategory.BGM] = name;
    }

    // Battles.
    public virtual BattleType GetBattleType() => BattleType.Command;

    /// <summary>What a new player begins with.</summary>
    public virtual ATBBattleType GetATBBattleType() => ATBBattleType.Wait;

    /// <summary>The enemies stand in so many rows and columns.</summary>
    public virtual int BattleCorpsRawValue() => 3;

    public virtual IEnumerable<KeyHelpIconManager.KeyHelpIconData> GetBattlePauseKeyHelps(BattlePopPlug.PreeMptiveState state) =>
        GetBattlePauseKeyHelps();

    public virtual IEnumerable<KeyHelpIconManager.KeyHelpIconData> GetBattlePauseKeyHelps() => [];

    public virtual bool IsIndicateSpecialHelpInBattle() => false;

    /// <summary>Summons stand in the list of spells.</summary>
    public virtual bool IsDisplayPhantomBeastInBattleMagic() => false;

    public virtual bool IsDisplayBattleResultJobLevelUp() => false;

    // Equipment.
    public virtual List<EquipSlotType> GetEquipSlot() => [];

    public virtual List<EquipSlotType> GetBattleChanegEquipSlot() => [];

    public virtual bool IsIndicateDominantArm() => false;

    public virtual bool IsDisplayBothHandsInEquipWindow() => false;

    public virtual bool IsVisibleItemEquipmentDetail() => false;

    public virtual bool IsVisibleEvasionRatePercent() => true;

    public virtual bool CanEquipTwoHandedShields() => true;

    public virtual bool CanClickEquipItem() => true;

    // Abilities.
    public virtual IEnumerable<SkillLevelTarget> GetSkillLevelTargetCategory() => [];

    public virtual bool IsTransferSkillLevel() => false;

    public virtual bool IsAbilityInterChange() => false;

    public virtual bool IsAbilityGroupCheck() => false;

    public virtual bool IsLearningErrorPopup() => false;

    public virtual bool IsAddMagicFromHistry() => false;

    /// <summary>Who buys an ability says for whom.</summary>
    public virtual bool IsShopToSelectAbilityTarget() => false;

    public virtual bool IsVisibleAbilityDefencePercent() => false;

    public virtual bool IsDisplayAbilityWindowAfterJobChanged() => false;

    // Menus.
    public virtual CommandMenuData GetCommandMenuData() => new();

    public virtual List<ConditionType> GetMenuConditionTypes() => [];

    public virtual bool IsFaceImage() => false;

    public virtual bool UseGpsMagicAction() => true;
}
