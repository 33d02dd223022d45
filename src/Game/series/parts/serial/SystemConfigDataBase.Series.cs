/*
 * Holds the default answers to title-dependent questions about battle, equipment and menus. A
 * title overrides only what differs, so changing a value here changes each title that relies on
 * it.
 */
using Vorn.Defaine;

namespace Serial.Template.Management;

partial class SystemConfigDataBase
{
    /// <summary>Scripts that must not run.</summary>
    public virtual bool IsBlockedEvent(string? eventScriptName) => false;

    /// <summary>
    /// Must stay above zero if callers divide by it.
    /// </summary>
    public virtual int BattleCorpsColoumValue() => 3;

    public virtual bool IsUsableTargetSwitchInBattle() => true;

    /// <summary>What is compared before one puts something on.</summary>
    public virtual List<ParameterType> GetEquipmentParameterTypes() => [];

    public virtual bool IsEquipableJobName() => true;

    /// <summary>
    /// The three dominant-arm and corps hints start switched off, unlike the visibility settings
    /// below.
    /// </summary>
    public virtual bool IsIndicateDominantArmInEquipItemSelect() => false;

    public virtual bool IsIndicateDominantArmInBattleEquipSelect() => false;

    public virtual bool IsIndicateEnableCorpsCharaInEquipWindow() => false;

    public virtual bool IsVisibleEquipmentDetail() => true;

    public virtual bool IsVisibleJobText() => true;

    public virtual bool IsVisibleEntrustButton() => true;

    public virtual bool IsScrollMenuImportantItemList() => true;

    public virtual bool IsScrollAirShipSelectList() => true;
}
