using Engine;

namespace Vorn.Map.Filter;

/// <summary>A plain cover over the field that fades in and out.</summary>
public sealed partial class ScreenFilterEntity : FilterEntityBase
{
    static readonly Prop color = "_Color";

    public override Category Category => Category.ScreenFilter;

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        Material.Set(color, TargetColor);
    }
}
