using Engine;
using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>What answers a touch on the map: a mark where it was, a finger where it leads, and the way there. Keys need none of them.</summary>
public sealed partial class FieldTouchAssetsHolder
{
    public partial FieldTapAnimation? TapAnimationEntity { get; private set; }
    public partial FieldCursorFinger? FieldCursorFinger { get; private set; }
    public partial TouchMovementLineEntity? TouchMovementLineEntity { get; private set; }

    public void CreateTapObjectInstance(Node parent)
    {
        if (SystemConfig.Instance.IsTouchGamepadEnabled)
            return;
        TapAnimationEntity ??= New<FieldTapAnimation>("TapEnterableAtlas", parent);
        FieldCursorFinger ??= New<FieldCursorFinger>("FieldCursorFinger", parent);
        TouchMovementLineEntity ??= New<TouchMovementLineEntity>("TouchMovementLine", parent);
    }

    static T? New<T>(string name, Node parent)
        where T : FieldEntity => AssetSet.Get<Template>("map_common", "TapEnterableAtlas/" + name)?.Copy(parent).Get<T>();
}
