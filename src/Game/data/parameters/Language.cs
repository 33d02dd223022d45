namespace Vorn.Data.Parameters;

/// <summary>The languages of the game. In lower case a name is the tag in file names; the numbers stand in saved settings.</summary>
public enum Language
{
    Ja = 1,
    En,
    Fr,
    It,
    De,
    Es,
    Ko,
    Zht,
    Zhc,
    Ru,
    Th,
    Pt,
}
