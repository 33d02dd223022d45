/*
 * Puts title-dependent settings behind one object by forwarding each question to Title. Nothing is
 * cached or checked on the way, so an answer changes as soon as Title gives another one. A new
 * title-dependent rule needs its forwarder here as well as its answer in the type behind Title.
 */
using Vorn.Defaine;

namespace Vorn.Management;

partial class SystemConfig
{
    public int BattleCorpsColoumValue() => Title.BattleCorpsColoumValue();

    public bool IsUsableTargetSwitchInBattle() => Title.IsUsableTargetSwitchInBattle();

    public List<ParameterType> GetEquipmentParameterTypes() => Title.GetEquipmentParameterTypes();

    public bool IsEquipableJobName() => Title.IsEquipableJobName();

    public bool IsIndicateDominantArmInEquipItemSelect() => Title.IsIndicateDominantArmInEquipItemSelect();

    public bool IsIndicateDominantArmInBattleEquipSelect() => Title.IsIndicateDominantArmInBattleEquipSelect();

    public bool IsIndicateEnableCorpsCharaInEquipWindow() => Title.IsIndicateEnableCorpsCharaInEquipWindow();

    public bool IsVisibleEquipmentDetail() => Title.IsVisibleEquipmentDetail();

    public bool IsVisibleJobText() => Title.IsVisibleJobText();

    public bool IsVisibleEntrustButton() => Title.IsVisibleEntrustButton();

    public bool IsBlockedEvent(string? eventScriptName) => Title.IsBlockedEvent(eventScriptName);
}
