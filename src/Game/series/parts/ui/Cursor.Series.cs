/*
 * Moves the cursor between entries and between parents. The index methods only work out the target
 * and leave the move to Go, which also gets the caller's action.
 */
using Engine;

namespace Vorn.UI;

partial class Cursor
{
    public void SetParent(Node parent, bool isZeroPostion = false)
    {
        Node.MoveTo(parent, Keep.World);
        if (isZeroPostion)
            Node.Place = default;
    }

    public void SetSprite(Sprite? sprite) => image?.Sprite = sprite;

    /// <summary>
    /// With 5 entries, going back from 0 gives 4 when looping and stays at 0 otherwise.
    /// </summary>
    public void PrevIndex(Action<int>? action, int count, bool isLoop) =>
        Go(
            action,
            Index > 0 ? Index - 1
                : isLoop ? count - 1
                : 0
        );

    public void NextIndex(Action<int>? action, int count, bool isLoop) =>
        Go(
            action,
            Index + 1 < count ? Index + 1
                : isLoop ? 0
                : count - 1
        );

    /// <summary>A page or a row back. Beyond the first entry: to that one, or around, or not at all.</summary>
    public void SkipPrevIndex(Action<int>? action, int count, int skipCount, bool isEndPoint, bool isLoop)
    {
        int to = Index - skipCount;
        // The end point wins over looping. With Index 1, a skip of 3 and 10 entries, the target is
        // -2: it becomes 0 with isEndPoint, 8 with isLoop, and stays 1 with neither.
        if (to < 0 && isEndPoint)
            to = 0;
        else if (to < 0)
            to = isLoop ? Math.Max(0, to + count) : Index;
        Go(action, to);
    }

    public void SkipNextIndex(Action<int>? action, int count, int skipCount, bool isEndPoint, bool isLoop)
    {
        int to = Index + skipCount;
        if (to >= count && isEndPoint)
            to = count - 1;
        else if (to >= count)
            to = isLoop ? Math.Max(0, to - count) : Index;
        Go(action, to);
    }

    public Box Rect => Box.Of(Node);

    /// <summary>
    /// The constraint is switched off before its source is taken away; without a source it is left
    /// as it is.
    /// </summary>
    public void RemoveSource()
    {
        if (positionConstraint.Source is null)
            return;
        positionConstraint.Enabled = false;
        positionConstraint.Source = null;
    }

    public void SetTriggerIdle()
    {
        if (IsRunning)
            baseAnimator?.Fire(IdleTrigger);
    }
}
