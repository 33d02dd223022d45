/*
 * Keeps magnetic force and healing while moving off until a subclass enables them.
 */
using Vorn.Data.User;

namespace Serial.Template.Management;

partial class SpcialFlagData
{
    public virtual bool IsExecutionMagneticForce(List<Corps> corps, List<OwnedCharacterData> ownedCharacterDataList) => false;

    public virtual bool IsMoveHealing() => false;
}
