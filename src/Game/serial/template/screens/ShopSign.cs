namespace Serial.Template.UI.Map;

/// <summary>Signs of shops on the small map and in its menu.</summary>
public class ShopSign
{
    /// <summary>From the icon that a map names to the sign.</summary>
    public virtual IReadOnlyDictionary<int, int> GetMinimapIconTable() => new Dictionary<int, int>();

    // Signs that do not go by the flags of their own rows.
    public virtual bool IsTargetJudgmentExtensionShowSignGpsMenu(int targetShopSignMasterId) => false;

    public virtual bool IsShowSignGpsMenu(int targetShopSignMasterId) => false;

    public virtual bool IsTargetJudgmentExtensionHideSignGpsMenu(int targetShopSignMasterId) => false;

    public virtual bool IsHideSignGpsMenu(int targetShopSignMasterId) => false;
}
