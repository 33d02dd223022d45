namespace Vorn.Defaine.Content;

/// <summary>What a content is; its row's type value is the id in the table of that kind.</summary>
public enum ContentType
{
    None,
    Item,
    Weapon,
    Armor,
    Ability,
    Gil,
    Keyword,
    Command,
    MagicItem,
    MagicStone,
}
