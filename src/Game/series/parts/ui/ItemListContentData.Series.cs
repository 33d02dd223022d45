/*
 * Adds to a list entry both values fixed at creation, such as SortId, and values that may change
 * while it is listed, such as IsFocus.
 */
namespace Vorn.UI;

partial class ItemListContentData
{
    public int Category { get; init; }

    public string ParameterMessage { get; init; } = "";

    public int SortId { get; init; }

    public bool IsImportant { get; init; }

    public int ListType { get; init; }

    public bool IsFocus { get; set; }

    public bool IsFlash { get; set; }

    public int EquipCount { get; set; }

    public int FormulationSelectedCount { get; set; }
}
