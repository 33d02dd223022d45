using Engine;

namespace Vorn.UI;

/// <summary>The shop that the player is in. Shops have no screens yet: whoever enters one is out again at once.</summary>
public sealed class ShopUIManager
{
    static readonly Kept<ShopUIManager> own = new(static () => new());
    public static ShopUIManager Instance => own.Value;

    /// <summary>Until the player leaves.</summary>
    public bool InShopping { get; private set; }

    public void Enter() => InShopping = true;

    public void Leave() => InShopping = false;

    public void Open(int groupId)
    {
        Log.Info($"The shop {groupId}: not there yet");
        InShopping = false;
    }
}
