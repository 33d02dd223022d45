namespace Vorn.Data;

/// <summary>One line of what a battle leaves; content 1 is money.</summary>
public sealed class DropItemData(int contentId, int dropValue)
{
    public int ContentId { get; } = contentId;
    public int DropValue { get; private set; } = dropValue;

    public void AddDropValue(int value) => DropValue += value;
}
