namespace ContentBuilder.Pictures.Figures;

enum Cut
{
    Tunic,
    Coat,
    Robe,
    Dress,
    Armour,
}

/// <summary>Clothes. Who wears them keeps face, hair and mark.</summary>
/// <param name="Sleeve">Nothing for bare arms; so with legs.</param>
/// <param name="Chest">The front, set by hand; the trunk is shaded without it.</param>
sealed record Outfit(
    Cut Cut,
    Material Body,
    Material? Sleeve,
    Material? Legs,
    Material Boots,
    Material Trim,
    Material? Cuff,
    Material? Cape,
    string Hat,
    Material? HatTone,
    Material? HatTrim,
    Picture? Chest
);

/// <summary>Who somebody is in any clothes.</summary>
/// <param name="Girth">Widens the shoulders by so many pixels.</param>
/// <param name="Height">Pixels more than others have; children have less.</param>
/// <param name="Mark">A colour of his own, by which he is known in the clothes of every trade.</param>
sealed record Person(
    string Name,
    Material Skin,
    Material Hair,
    string Style,
    string Beard,
    Material? Eye,
    int Girth,
    int Height,
    Material? Scarf,
    bool HasLongScarf,
    Material? Mark,
    Outfit Own
);
