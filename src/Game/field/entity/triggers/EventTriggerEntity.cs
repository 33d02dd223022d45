using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>
/// A cell on which something happens when the player comes to it. It is ready once the player is in, and again only after somebody has left
/// it.
/// </summary>
public partial class EventTriggerEntity : FieldEntity, IMeets
{
    /// <summary>It will notice the player.</summary>
    public bool TriggerPower { get; set; }

    /// <summary>It has noticed the player.</summary>
    public bool TriggerOverlap { get; set; }

    public override void SetProperty(PropertyEntity property)
    {
        base.SetProperty(property);
        Suspend();
    }

    public override void Reset() => (TriggerPower, TriggerOverlap) = (true, false);

    public void Suspend() => TriggerPower = TriggerOverlap = false;

    /// <summary>It has done its work.</summary>
    public void EntityOverlap() => TriggerPower = false;

    public void TriggerActivate()
    {
        if (TriggerPower)
            TriggerOverlap = true;
    }

    public override void Hide(float duration)
    {
        base.Hide(duration);
        Reset();
    }

    public override bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) => true;

    void IMeets.OnEnter(Shape other) => OnAreaEnterCustom(other);

    void IMeets.OnStay(Shape other) => OnAreaStayCustom(other);

    void IMeets.OnLeave(Shape other) => OnAreaExitCustom(other);

    protected virtual void OnAreaEnterCustom(Shape collision)
    {
        if (collision.Node.Get<FieldPlayer>() != null)
            TriggerActivate();
    }

    protected virtual void OnAreaStayCustom(Shape collision) { }

    protected virtual void OnAreaExitCustom(Shape collision) => Reset();
}

/// <summary>The player saves here.</summary>
public sealed partial class SavePointEventEntity : EventTriggerEntity;

/// <summary>A way to another map. Only the player and who follows go there.</summary>
public sealed partial class GotoMapEventEntity : EventTriggerEntity
{
    public override bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) => enterEntity is FieldPlayer or FieldCompanionEntity;
}

/// <summary>Something that happens only now and then.</summary>
public sealed partial class EventRandomTriggerEntity : EventTriggerEntity
{
    /// <summary>One draw: so many of so many.</summary>
    public bool CheckRandomRate() =>
        Property is PropertyEventRandom property && property.PercentageRate >= Chance.Play.Int(1, property.Percentage + 1);

    protected override void OnAreaEnterCustom(Shape collision)
    {
        if (TriggerPower && collision.Node.Get<FieldPlayer>() != null && CheckRandomRate())
            TriggerActivate();
    }
}

/// <summary>Figures stand beside their places here, on a step for example.</summary>
public sealed partial class ChangeOffsetEventEntity : EventTriggerEntity
{
    protected override void OnAreaEnterCustom(Shape collision)
    {
        if (Property is PropertyChangeOffset by)
            collision.Node.Get<FieldCharaEntity>()?.ChangeOffset(by.OffsetX, by.OffsetY, by.ShadowOffsetX, by.ShadowOffsetY, 0);
    }

    protected override void OnAreaExitCustom(Shape collision) => collision.Node.Get<FieldCharaEntity>()?.ChangeOffset(0, 0, 0, 0, 0);
}
