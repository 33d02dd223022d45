namespace Vorn.UI;

/// <summary>The orders of ability lists.</summary>
public enum OrderlyType
{
    None,
    Self,
    LearningOrder,
    MpAscendingOrder,
    MpDescendingOrder,
    Name,
}
