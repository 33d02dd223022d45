using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>
/// Something that stands on a map, mostly in somebody's way, and can be looked at. Its place is the middle of its foot; tall ones stand in
/// rows, one behind the other.
/// </summary>
public abstract partial class FieldMapObject : FieldSpriteEntity, IInteractiveEntity
{
    const float flightSeconds = .7f;
    static readonly Vector2 flight = new(24, 40);

    float zOffset;

    public partial FieldInteractiveIcon? InteractiveIcon { get; set; }

    /// <summary>Carries all that is drawn, down to the foot.</summary>
    public partial Node? OffsetObject { get; set; }
    public BoxShape? BoxCollider => Node.Get<BoxShape>();

    public FieldEntity IntaractiveFieldEntity => this;
    public bool IsSelectedLockTarget { get; set; }
    public int AcceptActionDirection { get; set; } = MapConstants.AcceptActionAniwhare;
    public virtual bool CanAction => this.HasAction();

    public void ChangeIconType(int type) => InteractiveIcon?.ChangeIconType(type);

    /// <summary>What the map says about its box and what it does.</summary>
    protected void InitProperty()
    {
        if (BoxCollider is { } box)
        {
            box.Size = (Property?.Size ?? default) - new Vector2(2);
            box.IsTrigger = Property is PropertyDefaultEntity { Collision: false };
        }
        this.InitInteraction((Property as PropertyTalk)?.InteractiveIconType ?? 0);
    }

    /// <summary>Where its picture goes, and when it is drawn among others.</summary>
    protected void InitPicture(int queue, float depth)
    {
        SetAffected(Property is { Affected: true });
        foreach (var renderer in Visuals)
            renderer.Material.Queue = queue;
        zOffset = depth;
        if (OffsetObject is { } offset)
            offset.Place = new(offset.Place.X, offset.Place.Y - (Property?.Size.Y ?? 0) / 2, depth);
        InitMinimap(OffsetObject?.Place ?? default);
    }

    /// <summary>A bird that sat in the way finds another place to sit.</summary>
    public void FlyOff()
    {
        BoxCollider?.IsTrigger = true;
        Hide(flightSeconds);
        Rise().Forget();
    }

    async Task Rise()
    {
        while (Node is { IsGone: false, Active: true } && OffsetObject is { } offset)
        {
            offset.Place += new Vector3(flight * Clock.Delta / flightSeconds, 0);
            await Wait.Frame;
        }
    }

    public override Vector2 GetEntityPosition() => WorldPosition + Flat(OffsetObject?.Place ?? default);

    // In the view from above everything stands by its place alone.
    public override void SetupBuilding(Texture? texture, Texture? secondary)
    {
        base.SetupBuilding(texture, secondary);
        SetDepth(0);
    }

    public override void ResetBuilding()
    {
        base.ResetBuilding();
        SetDepth(zOffset);
    }

    void SetDepth(float z)
    {
        if (OffsetObject is { } offset)
            offset.Place = offset.Place with { Z = z };
    }
}
