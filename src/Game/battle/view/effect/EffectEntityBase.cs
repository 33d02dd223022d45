using System.Numerics;
using Engine;
using Vorn.Battle.Effect;

namespace Vorn.Battle;

/// <summary>A living copy of an effect's template.</summary>
public abstract partial class EffectEntityBase : Component
{
    const float before = .2f; // nearer than the figure that it belongs to

    public Action? onDestroyAction { get; set; }

    /// <summary>It comes from the other side.</summary>
    public bool isReverse { get; protected set; }

    /// <summary>Puts a part where it belongs, before the camera that sees it.</summary>
    protected void PurseEffectTemplate(Node attack, Node target, Node part)
    {
        var positionType = part.Below<EffectPositionInfo>(asleep: true)?.positionType ?? PositionType.Center;
        var depth = new Vector3(0, 0, part.Place.Z - before);
        part.Place =
            EffectUtility.EffectOccurrencePosition(EffectUtility.GetUseType(part), positionType, attack, target, isReverse) + depth;
        EffectUtility.Reverse(part, isReverse);
        EffectUtility.ReverseScale(part.Get<EffectPositionInfo>()?.OnTheSpotReverseObj, isReverse);
        part.Place += EffectUtility.EffectDisplayType(EffectUtility.GetStringType(part));
    }

    protected override void OnTeardown() => onDestroyAction?.Invoke();
}
