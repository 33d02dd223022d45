/*
 * Reads and writes the selections in saved, so they last as long as that object does.
 */
namespace Vorn.Interpreter;

partial class DataStorage
{
    public int GetMessageSelection() => saved.selected;

    public int GetItemSelection() => saved.itemSelected;

    public void SetItemSelection(int contentId) => saved.itemSelected = contentId;
}
