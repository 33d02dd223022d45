using System.Numerics;
using Engine;
using Vorn.Systems;
using Vorn.UI;

namespace System.Touch;

/// <summary>The pad that is drawn on a touch screen: the finger pulls its lever into a direction.</summary>
public partial class VirtualPadDir8 : Component
{
    const float CenterMoveDist = 120,
        CenterMoveDistSub = 50,
        ClosePadSeconds = 1;

    protected partial TouchObjectBase touchBase { get; set; }
    partial Node? centerLever { get; set; }

    /// <summary>Until the pad may hide; begins anew as long as it is touched.</summary>
    protected float closePadRemainingSeconds { get; set; }

    /// <summary>Nothing, or one unit long.</summary>
    public Vector2 Direction
    {
        get;
        set
        {
            field = value;
            IsAnyMove |= value != default;
        }
    }

    /// <summary>False while the finger that is down may mean something else.</summary>
    public Func<bool>? MayLead { get; set; }

    /// <summary>From the middle of the pad to the finger.</summary>
    public Vector2 Distance { get; private set; }

    /// <summary>So far from the middle a finger leads nowhere.</summary>
    public float DeadZone { get; set; } = 80;
    public bool IsTouchArea { get; private set; }

    /// <summary>There was a direction since the last press.</summary>
    public bool IsAnyMove { get; private set; }

    /// <summary>Only upwards.</summary>
    public bool IsSemiCircle { get; set; }
    public bool IsCenterLeverDir8 { get; set; } = true;

    public virtual void Init()
    {
        IsAnyMove = false;
        touchBase.DragDetector.CanStart += () => MayLead?.Invoke() != false;
        touchBase.DragDetector.OnDragEvent += OnDragEvent;
        touchBase.DragDetector.OnDraggingEvent += OnDraggningEvent;
        touchBase.DragDetector.OnDragReleaseEvent += OnDragReleaseEvent;
    }

    protected virtual void OnDragEvent()
    {
        (IsTouchArea, IsAnyMove) = (true, false);
        OnDraggningEvent();
    }

    protected virtual void OnDraggningEvent()
    {
        if (!IsTouchArea)
            return;
        Direction = VirtualPadAnalogStick(touchBase.TouchInfo.TouchPosition);
        closePadRemainingSeconds = ClosePadSeconds;
    }

    protected virtual void OnDragReleaseEvent()
    {
        IsTouchArea = false;
        ClearTouchPad();
    }

    public bool HasCenterLever
    {
        get => centerLever?.Active == true;
        set => centerLever?.Active = value;
    }

    public void ClearTouchPad() => Direction = default;

    public Vector2 VirtualPadAnalogStick(Vector2 pixel)
    {
        var offset = Box.Of(touchBase.Node).FromWindow(pixel); // the same in every window
        if (IsSemiCircle)
            offset.Y = Math.Max(offset.Y, 0);
        Distance = offset;
        return offset.Length() < DeadZone ? default : Vector2.Normalize(offset);
    }

    /// <summary>Each side is -1, 0 or 1.</summary>
    public Vector2 GetVectorDir8() => Direction == default ? default : CommonUtility.GetVectorDir8(Direction);

    /// <summary>Let go, the lever comes back in steps.</summary>
    protected override void OnUpdate()
    {
        if (centerLever is not { } lever)
            return;
        Vector2 place = new(lever.Place.X, lever.Place.Y),
            target = default;
        if (Direction != default)
            target = IsTouchArea ? Vector2.Normalize(IsCenterLeverDir8 ? GetVectorDir8() : Direction) * CenterMoveDist : default;
        else if (place.Length() > CenterMoveDistSub)
            target = place - Vector2.Normalize(place) * CenterMoveDistSub;
        lever.Place = new(MathF.Round(target.X), MathF.Round(target.Y), lever.Place.Z);
    }
}
