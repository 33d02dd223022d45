using System.Numerics;
using Engine;

/// <summary>Whoever follows one finger, in pixels of the window.</summary>
public interface ITouchCallback
{
    void OnTouchDown(Vector2 _pos);

    /// <summary>Each frame, also where the finger rests.</summary>
    void OnTouchMove(Vector2 _pos);
    void OnTouchUp(Vector2 _pos);
}

/// <summary>The one finger of the field. The mouse counts as it; a second finger is not seen while this is there.</summary>
public sealed partial class CmpTouchManager : Component
{
    readonly List<ITouchCallback> iCallbackList_ = [];

    protected override int Rank => Vorn.Ranks.TouchManager;

    protected override void OnWake() => Engine.Input.IsMultiTouch = false;

    protected override void OnTeardown() => Engine.Input.IsMultiTouch = true;

    public void AddCallback(ITouchCallback callback)
    {
        if (!iCallbackList_.Contains(callback))
            iCallbackList_.Add(callback);
    }

    protected override void OnUpdate()
    {
        var (phase, place) = (Engine.Input.Touches[0].Phase, Engine.Input.Touches[0].Place);
        for (int i = 0; i < iCallbackList_.Count; i++) // one may take itself off the list
            switch (phase)
            {
                case TouchPhase.Began:
                    iCallbackList_[i].OnTouchDown(place);
                    break;
                case TouchPhase.Moved or TouchPhase.Still:
                    iCallbackList_[i].OnTouchMove(place);
                    break;
                case TouchPhase.Ended or TouchPhase.Cancelled:
                    iCallbackList_[i].OnTouchUp(place);
                    break;
            }
    }
}
