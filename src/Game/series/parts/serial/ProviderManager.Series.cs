/*
 * Gives typed access to the rule objects of battle and management. Each property asks Rules for
 * its type on every read, so nothing is held here that could go stale.
 */
using Serial.Template.Battle;
using Serial.Template.Management;

namespace Serial;

partial class ProviderManager
{
    public StatusDetailsData StatusDetailsProvider => Rules<StatusDetailsData>();

    public EquipmentMagicData EquipmentMagicProvider => Rules<EquipmentMagicData>();

    public KillingSwordData KillingSwordProvider => Rules<KillingSwordData>();

    public BlockMagicSwordData BlockMagicSwordProvider => Rules<BlockMagicSwordData>();

    public RecoveryFunctionSerial RecoveryFunctionProvider => Rules<RecoveryFunctionSerial>();

    public AddConditionFunctionSerial AddConditionFunctionProvider => Rules<AddConditionFunctionSerial>();
}
