using System.Touch;
using Engine;

namespace Vorn.UI;

/// <summary>Makes a node of a screen answer fingers: touch, drag, long tap, double tap, flick. The mouse counts as a finger.</summary>
public sealed partial class TouchObjectBase : Component
{
    readonly GestureDetector[] standard;

    public TouchObjectBase()
    {
        standard = [TouchDetector, DragDetector, LongTapDetector, DoubleTapDetector, FlickDetector];
        HitChecker = new(info => TouchManager.GetTouchCount() > 0 && HitChecker.IsIn(Node, info.TouchPosition));
    }

    protected override int Rank => Ranks.TouchReceiver;

    /// <summary>Masks of a higher one cover it.</summary>
    public int TouchPriority { get; set; }
    public HitChecker HitChecker { get; }
    public TouchInfo TouchInfo => HitChecker.TouchInfo;
    public TouchGestureDetector TouchDetector { get; } = new();
    public DragGestureDetector DragDetector { get; } = new();
    public LongTapGestureDetector LongTapDetector { get; } = new();
    public DoubleTapGestureDetector DoubleTapDetector { get; } = new();
    public FlickGestureDetector FlickDetector { get; } = new();

    /// <summary>What a screen adds.</summary>
    public List<GestureDetector> Detectors { get; } = [];

    protected override void OnUpdate()
    {
        HitChecker.TouchPriority = (uint)TouchPriority;
        HitChecker.Update();
        foreach (var detector in standard)
            detector.UpdateEvent(HitChecker);
        foreach (var detector in Detectors)
            detector.UpdateEvent(HitChecker);
    }
}
