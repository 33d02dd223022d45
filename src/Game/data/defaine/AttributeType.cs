/*
 * Numbers single elements, not bits: Flame | Cold would give 3, which is Thunder.
 */
namespace Vorn.Defaine;

/// <summary>The elements.</summary>
public enum AttributeType
{
    Non = 0,
    Flame = 1,
    Cold = 2,
    Thunder = 3,
    Earth = 4,
    Ice = 5,
    Poison = 6,
    Ground = 7,
    holy = 8,
    Water = 9,
    Wind = 10,
}
