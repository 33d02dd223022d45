/*
 * Opens the warehouse screen from its resource group and base name, through one instance shared by
 * all callers.
 */
using Vorn.UI;

namespace Vorn.Management;

/// <summary>Opens the left luggage.</summary>
public sealed class WarehouseWindowClient()
    : OpenedScreen<WarehouseScreen>(static () => UIResourceLoader.GroupName.Warehouse, "warehouse_base")
{
    static readonly Kept<WarehouseWindowClient> own = new(static () => new());
    public static WarehouseWindowClient Instance => own.Value;
}
