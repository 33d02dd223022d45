using Vorn.UI;

namespace Vorn.Management;

/// <summary>Opens the left luggage for whoever asks, over whatever is seen.</summary>
public sealed class WarehouseWindowClient
{
    static readonly Kept<WarehouseWindowClient> own = new(static () => new());
    public static WarehouseWindowClient Instance => own.Value;

    readonly ScreenHost<WarehouseScreen> screen = new(static () => UIResourceLoader.GroupName.Warehouse, "warehouse_base");

    public bool IsOpen => screen.IsOpen;

    public void Open()
    {
        if (PopupManager.Instance is { } popups)
            screen.Open(popups.ScreenParent);
    }

    public void Close() => screen.Close();

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (screen.IsOpen)
            screen.Update();
    }
}
