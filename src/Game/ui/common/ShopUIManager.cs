using Engine;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>The shop that the player is in.</summary>
public sealed partial class ShopUIManager
{
    static readonly Kept<ShopUIManager> own = new(static () => new());
    public static ShopUIManager Instance => own.Value;

    internal partial ShopScreen? Screen { get; set; }

    /// <summary>Until the player leaves.</summary>
    public bool InShopping { get; private set; }

    /// <summary>The player has left, and the shop can still be seen.</summary>
    public bool IsClosing { get; private set; }

    public void Enter() => InShopping = true;

    public void Leave() => (InShopping, IsClosing) = (false, true);

    /// <summary>A shop that cannot be shown lets the player out at once.</summary>
    public void Open(int groupId)
    {
        if (Screen is not { } screen)
        {
            Log.Error($"The shop {groupId} has no screen");
            Leave();
            return;
        }
        screen.OnCancel = Leave;
        screen.For(MenuText.Named(MasterManager.GetData<ProductGroup>(groupId)?.MesIdName), ShopUtility.GetProducts(groupId));
        screen.Open();
    }

    /// <summary>Once a frame.</summary>
    public void UpdateController()
    {
        if (InShopping)
            Screen?.UpdateController();
    }

    public void Close()
    {
        Screen?.Close();
        IsClosing = false;
    }
}
