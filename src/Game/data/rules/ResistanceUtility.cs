using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Systems;

/// <summary>How armour changes the way its wearer takes elements and conditions, and how several such changes add up.</summary>
public static class ResistanceUtility
{
    public enum ResistanceType
    {
        Attribute,
        Condition,
    }

    /// <summary>Of two resistances the one that stands first here counts.</summary>
    static readonly ResistanceAttributeType[] ResistanceAttributePriority =
    [
        ResistanceAttributeType.Absorption,
        ResistanceAttributeType.Invalid,
        ResistanceAttributeType.DoubleHalf,
        ResistanceAttributeType.AbsorptionWeakPhysics,
        ResistanceAttributeType.Half,
        ResistanceAttributeType.DoubleWeak,
        ResistanceAttributeType.Weak,
    ];

    public static IReadOnlyDictionary<int, int> GetResistance(OwnedItemData data, ResistanceType target) =>
        data.Armor is { } armor ? GetResistanceAttribute(armor, target) : GroupMasterUtility.EmptyResistance;

    public static IReadOnlyDictionary<int, int> GetResistanceAttribute(Armor armor, ResistanceType resistanceType) =>
        resistanceType == ResistanceType.Condition
            ? GroupMasterUtility.GetResistanceConditionDic(armor.ResistanceCondition)
            : GroupMasterUtility.GetResistanceAttributeDic(armor.ResistanceAttribute);

    /// <summary>A value outside the order of priority, "normal" for example, replaces any other and is replaced by none.</summary>
    public static void InsertResistanceAttribute(OrderedMap<int, int> dest, IReadOnlyDictionary<int, int> source)
    {
        foreach (var (key, value) in source)
            if (!dest.TryGetValue(key, out int old) || Rank(value) < Rank(old))
                dest[key] = value;
    }

    public static OrderedMap<int, int> MargedResistanceAttribute(IReadOnlyDictionary<int, int> a, IReadOnlyDictionary<int, int> b)
    {
        var result = new OrderedMap<int, int>(a);
        InsertResistanceAttribute(result, b);
        return result;
    }

    static int Rank(int resistance) => Array.IndexOf(ResistanceAttributePriority, (ResistanceAttributeType)resistance);
}
