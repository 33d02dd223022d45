using System.Numerics;
namespace Engine;

/// <summary>The buttons that a pointer can press; a finger is the left one.</summary>
public enum PointerButton : byte { Left, Right, Middle }

/// <summary>The mouse or a finger, as the UI sees it. The top-most element under it alone is hit; of the components on that element's node and above it, the first that listens is told.</summary>
public sealed class Pointer
{
    /// <summary>Whether the mouse, which is also the first finger, is over an element.</summary>
    public static bool IsOverElement(int finger = 0) => throw new NotImplementedException();

    /// <summary>In pixels of the window from the lower left.</summary>
    public Vector2 Place { get; private set; }
    /// <summary>Where the button went down.</summary>
    public Vector2 Start { get; private set; }
    /// <summary>What this frame added.</summary>
    public Vector2 Moved { get; private set; }
    /// <summary>The button that this call is about.</summary>
    public PointerButton Button { get; private set; }
}

/// <summary>Hears when the pointer comes over the element or something below it, and when it leaves.</summary>
public interface IHoverListener { void OnPointerEnter(Pointer pointer); void OnPointerExit(Pointer pointer); }
/// <summary>Hears a button go down here, and up again wherever that is.</summary>
public interface IPressListener { void OnPointerDown(Pointer pointer); void OnPointerUp(Pointer pointer); }
/// <summary>Hears a button that went down and up here without dragging anything.</summary>
public interface IClickListener { void OnPointerClick(Pointer pointer); }
/// <summary>Hears the pointer move with a button held that went down here.</summary>
public interface IDragListener { void OnDragBegin(Pointer pointer); void OnDrag(Pointer pointer); void OnDragEnd(Pointer pointer); }
/// <summary>Hears the wheel turn; notches, up is positive.</summary>
public interface IWheelListener { void OnWheel(Pointer pointer, float notches); }
