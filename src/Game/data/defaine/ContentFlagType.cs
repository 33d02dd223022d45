namespace Vorn.Defaine;

/// <summary>What an ability does to the rules of its calculation.</summary>
public enum ContentFlagType
{
    Inevitable = 1,
    NoTotalDamageReduction = 2,
    IgnoreDefence = 5,
    Dance = 6,
    MultiplyHalf = 7,
    MultiplyDouble = 8,
    AttackDouble = 9,
    Defence = 10,
    NoDefence = 11,
    AttackHalfDouble = 12,
    NoCollectionBlindAccuracy = 13,
    EnableMagicSword = 14,
}
