/*
 * Repeats a condition sign from another entity on this one's node, with the same effect id and
 * condition type.
 */
using Vorn.Defaine;

namespace Vorn.Battle;

partial class ConditionEffectEntityController
{
    /// <summary>The same sign as over somebody else.</summary>
    public ConditionEffectEntity? CopyConditionEffectEntity(ConditionEffectEntity source)
    {
        var type = (ConditionType)source.conditionType;
        // The copy is made just for a type that IsNew accepts; otherwise the entity already held
        // for it is returned.
        if (IsNew(type))
            Begin(source.Node.Copy(Node), source.EffectId, source.conditionType);
        return GetConditionEffectEntity(type);
    }
}
