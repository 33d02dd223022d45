/*
 * Lists the kinds of facts a bestiary entry can have, as nested enums without any logic;
 * SightingFacts imports them statically and hands DropType to the rule that limits how many things
 * are told.
 */
namespace Vorn.UI.Common.Library;

/// <summary>All that the bestiary tells about a monster.</summary>
public partial class LibraryInfoContent
{
    public enum MonsterDataType
    {
        DownCount,
        MonsterRank,
        Level,
    }

    public enum StatusType
    {
        Hp,
        Mp,
        Atk,
        Def,
        Hit,
        Speed,
        Strength,
        Vitality,
        Int,
        Spirit,
        Evasion,
        Mdef,
        Matk,
        MaEvasion,
    }

    public enum OptionType
    {
        Gil,
        Exp,
    }

    public enum DropType
    {
        Steal,
        Drop,
    }

    public enum HierarchyType
    {
        Race,
        Weakness,
        Resistance,
        Absorption,
        Disabled,
        Habitat,
    }
}
