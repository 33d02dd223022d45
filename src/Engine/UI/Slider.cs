/*
 * Keeps a number as it was given and works out the reported value on each read, rounding and
 * clamping it. Every setter goes through one path that redraws the bar and handle and tells
 * listeners if the resulting value differs. A press or drag turns the pointer's place on the track
 * into a new value.
 */
namespace Engine;

/// <summary>A number between two ends, set by a handle.</summary>
public sealed partial class Slider : Control, IMain, IDragListener
{
    /// <summary>
    /// Stays unclamped: with 7 given and Max 5 the value reads 5, and raising Max to 10 brings back
    /// 7.
    /// </summary>
    float given;

    public string Main => nameof(Value);
    public float Min
    {
        get;
        set => Change(ref field, value);
    }
    public float Max
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>Only whole numbers.</summary>
    public bool IsWhole
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Kept between the ends, and reported only when it differs.</summary>
    public float Value
    {
        // Min is applied last, so it wins if the ends cross.
        get => Math.Max(Min, Math.Min(Max, IsWhole ? MathF.Round(given) : given));
        set => Change(ref given, value);
    }
    public Action<float>? Changed { get; set; }

    /// <summary>Reaches from the left end to the value.</summary>
    public partial Box? Bar { get; set; }

    /// <summary>Stands at the value.</summary>
    public partial Box? Handle { get; set; }

    void Change<T>(ref T field, T value)
    {
        // Compares the resulting value, not the field, so moving an end is reported only if it
        // shifts the value.
        float old = Value;
        field = value;
        Show();
        if (Value != old)
            Tell(Changed, Value, nameof(Changed));
    }

    protected override void OnShown() => Show();

    void Show()
    {
        // Equal or crossed ends give 0 instead of a division by zero.
        float part = Max > Min ? (Value - Min) / (Max - Min) : 0;
        if (Bar is { } bar)
            bar.AnchorMax = bar.AnchorMax with { X = part };
        if (Handle is { } h)
            (h.AnchorMin, h.AnchorMax) = (h.AnchorMin with { X = part }, h.AnchorMax with { X = part });
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        OnDrag(pointer);
    }

    public void OnDragBegin(Pointer pointer) { }

    public void OnDragEnd(Pointer pointer) { }

    public void OnDrag(Pointer pointer)
    {
        if (!IsUsable || pointer.Button != PointerButton.Left || (Handle ?? Bar)?.Node.Parent?.Box is not { Measured.X: > 0 } track)
            return;
        // With ends 0 and 10, a pointer 50 units into a 200 unit track gives 2.5.
        Value = Min + (Max - Min) * Math.Clamp((track.FromWindow(pointer.Place).X - track.Area.X) / track.Measured.X, 0, 1);
    }
}
