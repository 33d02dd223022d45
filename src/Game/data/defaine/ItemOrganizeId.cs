namespace Vorn.Defaine.Content;

/// <summary>The orders of item lists.</summary>
public enum ItemOrganizeId
{
    Non,
    Self,
    Auto,
    Item,
    Wepon,
    Armor,
    Name,
}
