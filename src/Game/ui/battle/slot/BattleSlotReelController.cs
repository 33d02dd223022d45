using Engine;
using Vorn.Defaine;

namespace Vorn.UI.KeyInput;

/// <summary>A reel: its strip of pictures runs down without end, until one of them is brought to rest on the line.</summary>
public sealed partial class BattleSlotReelController : Component
{
    const int LotteryHitFallMax = 5; // pictures that it may look ahead for a wanted one

    readonly LiveList<BattleSlotReelContentController> contentList = new();
    IReadOnlyList<SlotDesignPattern> designPatternList = [];
    int nextSetDesignIndex;
    float currentTime;

    /// <summary>Units a second.</summary>
    public float RotationSpeed { get; set; } = 180;

    /// <summary>Where a picture rests, from the upper edge of the window.</summary>
    public float StopContentLocalPositionY { get; set; } = -700;

    /// <summary>Seconds.</summary>
    public float StopTime { get; set; } = 2;

    public Action? OnPressed { get; set; }

    partial ScrollArea view { get; set; }
    partial GUIClickController reelButton { get; set; }
    partial Node highlight { get; set; }

    protected override void OnWake() => reelButton.OnActionClick = () => OnPressed?.Invoke();

    public void SetHighlight(bool isNext) => highlight.Active = isNext;

    public void Reset(IReadOnlyList<SlotDesignPattern> strip)
    {
        (designPatternList, nextSetDesignIndex, currentTime) = (strip, strip.Count - 1, 0);
        for (int i = contentList.Count - 1; i >= 0; i--)
        {
            var cell = contentList[i]!;
            cell.Height = -i * cell.Size;
            GiveNextDesign(cell);
        }
    }

    /// <summary>The strip is read from its end, since the pictures come in from above.</summary>
    void GiveNextDesign(BattleSlotReelContentController cell)
    {
        cell.DesignPattern = nextSetDesignIndex >= 0 ? designPatternList[nextSetDesignIndex] : SlotDesignPattern.Diamond;
        nextSetDesignIndex = nextSetDesignIndex > 0 ? nextSetDesignIndex - 1 : designPatternList.Count - 1;
    }

    public void UpdateReelRotation()
    {
        float top = float.MinValue;
        foreach (var cell in contentList)
            top = Math.Max(top, cell.Height -= RotationSpeed * Clock.Delta);
        float bottom = -view.Viewport!.Measured.Y;
        for (int i = contentList.Count - 1; i >= 0; i--)
            if (contentList[i] is { } cell && cell.Height < bottom)
            {
                cell.Height = top += cell.Size;
                GiveNextDesign(cell);
            }
    }

    /// <param name="hitDesignPattern">It comes to rest there if it is near enough and <paramref name="isHit"/>.</param>
    /// <param name="isEyeCatching">It may also do so by chance.</param>
    /// <returns>What will stand on the line.</returns>
    public SlotDesignPattern StopReel(bool isHit, SlotDesignPattern hitDesignPattern, bool isEyeCatching)
    {
        BattleSlotReelContentController[] coming =
        [
            .. contentList.Living().Where(c => c.Height > StopContentLocalPositionY).OrderBy(static c => c.Height),
        ];
        int chosen = isHit
            ? Array.FindIndex(coming, 0, Math.Min(LotteryHitFallMax, coming.Length), c => c.DesignPattern == hitDesignPattern)
            : 0;
        chosen = Math.Max(chosen, 0);
        if (!isHit && !isEyeCatching && coming[chosen].DesignPattern == hitDesignPattern && chosen + 1 < coming.Length)
            chosen++;
        float way = coming[chosen].Height - StopContentLocalPositionY;
        foreach (var cell in contentList)
            (cell.StopStartPosition, cell.TargetStopEndPosition) = (cell.Height, cell.Height - way);
        return coming[chosen].DesignPattern;
    }

    /// <summary>Glides to rest.</summary>
    public void FallReelRotation()
    {
        if (currentTime >= StopTime)
            return;
        currentTime = Math.Min(currentTime + Clock.Delta, StopTime);
        foreach (var cell in contentList)
            cell.Height = float.Lerp(cell.StopStartPosition, cell.TargetStopEndPosition, currentTime / StopTime);
    }
}

/// <summary>A picture of a reel's strip.</summary>
public sealed partial class BattleSlotReelContentController : Component
{
    /// <summary>A picture for each design, in their order.</summary>
    readonly LiveList<Sprite> designs = new();

    partial Picture designImage { get; set; }

    public float StopStartPosition { get; set; }
    public float TargetStopEndPosition { get; set; }
    public float Size => Node.Box!.Measured.Y;

    /// <summary>Its place, from the upper edge of the reel's window.</summary>
    public float Height
    {
        get => Node.Box!.Offset.Y;
        set => Node.Box!.Offset = Node.Box!.Offset with { Y = value };
    }

    public SlotDesignPattern DesignPattern
    {
        get;
        set
        {
            field = value;
            designImage.Sprite = designs[(int)value];
        }
    }
}
