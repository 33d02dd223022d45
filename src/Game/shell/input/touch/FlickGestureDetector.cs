/*
 * Samples a drag frame by frame and raises OnFlickEvent when the finger lifts while the drag still
 * counts as a flick. The first drag frame starts the list, later ones go through Follow, and the
 * first frame without a drag decides and resets everything. isFlickDetected means that a drag is
 * being followed, isFlickContinuous that it is fast enough at the moment. The HitChecker must have
 * been updated before UpdateEvent reads it.
 */
using System.Numerics;
using Engine;

namespace System.Touch;

/// <summary>Where a finger was at a moment of a flick, compared with the oldest moment that still counts.</summary>
public readonly record struct FlickInfo(
    Vector2 TouchPosition,
    double TouchTime,
    Vector2 MoveDistance,
    Vector2 OriginSpeedVec,
    float LevelingTime
)
{
    /// <summary>
    /// The first sample has no time span, so it gets speed zero instead of a division by zero.
    /// </summary>
    public Vector2 SpeedVector => LevelingTime < .0001f ? default : MoveDistance / LevelingTime;
    /// <summary>
    /// A plain difference of two speeds, not divided by time, so its threshold is in pixels a
    /// second as well.
    /// </summary>
    public Vector2 AccelerationVector => LevelingTime < .0001f ? default : SpeedVector - OriginSpeedVec;
}

/// <summary>A drag that ends while it is still fast, or fast again.</summary>
public sealed class FlickGestureDetector : GestureDetector
{
    const int TouchInfoSamplengNum = 5;

    readonly List<FlickInfo> pastTouchInfos = [];
    bool isFlickDetected,
        isFlickContinuous;
    Vector2 flickStartPos;

    /// <summary>With the moments that still counted.</summary>
    public event Action<IReadOnlyList<FlickInfo>>? OnFlickEvent;

    /// <summary>In pixels, and pixels a second.</summary>
    public float MinFlickDistance { get; set; } = .5f;
    public float FlickDefeatSpeed { get; set; } = 10;
    public float FlickDetectAcceleration { get; set; } = 10;

    /// <summary>Whether a drag that has become slow can become a flick again.</summary>
    public bool IsContinueFlickDetect { get; set; } = true;

    public override void UpdateEvent(HitChecker hitChecker)
    {
        var place = hitChecker.TouchInfo.TouchPosition;
        if (hitChecker.IsDrag)
        {
            if (isFlickDetected)
                Follow(place);
            else
            {
                isFlickDetected = isFlickContinuous = true;
                flickStartPos = hitChecker.DragStartPosition;
                pastTouchInfos.Clear();
                pastTouchInfos.Add(new(place, Clock.Time, default, default, 0));
            }
            return;
        }
        if (!isFlickDetected)
            return;
        // A drag also ends when a mask covers the object, and without IsUp that is no flick.
        // MayStart comes last, so listeners are asked only about a real candidate. They receive
        // the live list, which is cleared right afterwards; whoever wants to keep it must copy it.
        if (hitChecker.TouchInfo.IsUp && isFlickContinuous && Vector2.Distance(flickStartPos, place) > MinFlickDistance && MayStart())
            OnFlickEvent?.Invoke(pastTouchInfos);
        (isFlickDetected, isFlickContinuous, flickStartPos) = (false, false, default);
        pastTouchInfos.Clear();
    }

    void Follow(Vector2 place)
    {
        // Speed is measured against the oldest sample, not the previous one, which evens out
        // jitter. From x 100 to x 180 in .08 seconds makes 1000 pixels a second.
        var oldest = pastTouchInfos[0];
        var now = new FlickInfo(
            place,
            Clock.Time,
            place - oldest.TouchPosition,
            oldest.SpeedVector,
            (float)(Clock.Time - oldest.TouchTime)
        );
        pastTouchInfos.Add(now);
        // Slowing below FlickDefeatSpeed drops the flick. A strong enough change of speed revives
        // it, and the distance then counts from that place, not from where the drag began.
        if (isFlickContinuous)
        {
            if (now.SpeedVector.Length() < FlickDefeatSpeed)
                (isFlickContinuous, flickStartPos) = (false, default);
        }
        else if (IsContinueFlickDetect && now.AccelerationVector.Length() >= FlickDetectAcceleration)
            (isFlickContinuous, flickStartPos) = (true, place);
        if (pastTouchInfos.Count > TouchInfoSamplengNum)
            pastTouchInfos.RemoveAt(0);
    }
}
