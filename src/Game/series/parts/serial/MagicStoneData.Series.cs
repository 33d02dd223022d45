/*
 * Describes magic stones that have no effect: no ids, no parameter type, no ability and no bonus.
 */
using Vorn.Defaine;

namespace Serial.Template.Management;

partial class MagicStoneData
{
    public virtual IEnumerable<int> GetAllIds() => [];

    public virtual ParameterType GetParameterType(int contentId) => ParameterType.Non;

    /// <summary>
    /// Passes the value through unchanged, so overrides need only handle the ids they alter.
    /// </summary>
    public virtual int GetParameterValue(int contentId, int value) => value;

    public virtual int GetAbilityId(int contentId) => 0;

    public virtual int GetBonusBaseValue(int contentId) => 0;

    public virtual string GetMagicBonusMessageId(int contentId) => "";
}
