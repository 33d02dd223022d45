using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What a thing gives to whoever wears it: its values, and what it does to the elements. What it doesn't change is left out.</summary>
public sealed partial class ItemWorth : Component
{
    readonly LiveList<EquipmentStatusContentController> values = new();
    readonly LiveList<ElementStrip> elements = new();

    public void Show(OwnedItemData item)
    {
        foreach (var value in values)
            value.Show(OwnedItemClient.GetToldValue(item, value.parameterType));
        foreach (var strip in elements)
            strip.Show(item);
    }
}

/// <summary>Elements that a weapon strikes with, or that something worn takes in one way: only those are seen.</summary>
public sealed partial class ElementStrip : Component
{
    /// <summary>Weak, Half, Invalid, Absorption; Active for weapons.</summary>
    public ResistanceAttributeType type;

    /// <summary>In the order of the elements' numbers.</summary>
    readonly LiveList<Picture> icons = new();

    public void Show(OwnedItemData item)
    {
        bool isAny = false;
        for (int i = 0; i < icons.Count; i++)
        {
            bool isMeant = Means(item, i + 1);
            icons[i]?.Node.Active = isMeant;
            isAny |= isMeant;
        }
        Node.Active = isAny;
    }

    bool Means(OwnedItemData item, int element)
    {
        if (item.Weapon is { } weapon)
            return type == ResistanceAttributeType.Active && weapon.AttributeId == element;
        if (item.Armor is not { } armor)
            return false;
        foreach (var row in MasterManager.GetList<AttributeGroup>())
            if (row.GroupId == armor.ResistanceAttribute && row.AttributeId == element && row.TypeId == (int)type)
                return true;
        return false;
    }
}
