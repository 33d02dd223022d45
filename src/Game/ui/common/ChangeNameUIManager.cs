namespace Vorn.UI;

/// <summary>Opens the Name Desk, where members of the party get other names.</summary>
public sealed class ChangeNameUIManager() : OpenedScreen<NameScreen>(static () => UIResourceLoader.GroupName.ChangeName, "change_name_base")
{
    static readonly Kept<ChangeNameUIManager> own = new(static () => new());
    public static ChangeNameUIManager Instance => own.Value;
}
