using Engine;
using Vorn.Systems;

/// <summary>Keeps its node for screens that are touched; with pad and keyboard it is not seen.</summary>
public sealed partial class CmpIsTabletEnabled : Component
{
    protected override void OnWake()
    {
        Node.Active = CommonUtility.IsPlatformTablet();
        Destroy();
    }
}
