namespace Vorn.Map;

/// <summary>The tile of a cell. One that moves either goes along with all its like, or waits until something on the map sets it going.</summary>
public sealed class MapTileUVData
{
    public MapTileUVData(int tileId, TileMapTileAnimData[]? tileAnimDatas) =>
        (TileId, TileAnimDatas, AnimPlaybackTotalMilliSecond) = (tileId, tileAnimDatas, tileAnimDatas?.Sum(f => f.duration) ?? 0);

    MapTileUVData(MapTileUVData like) =>
        (TileId, TileAnimDatas, AnimPlaybackTotalMilliSecond) = (like.TileId, like.TileAnimDatas, like.AnimPlaybackTotalMilliSecond);

    /// <summary>The same tile in another cell.</summary>
    public MapTileUVData Another() => new(this);

    bool loopOriginal = true,
        isLoop = true,
        isTrigger,
        canAnimation = true,
        isReverse;
    float elapsedMilliSecond,
        timeScale = 1;

    public int TileId { get; private set; }

    /// <summary>Null for a tile that stands still.</summary>
    public TileMapTileAnimData[]? TileAnimDatas { get; private set; }

    /// <summary>Once through all pictures.</summary>
    public int AnimPlaybackTotalMilliSecond { get; }
    public bool IsExistAnimation => TileAnimDatas != null;
    public int LoopCount { get; private set; }
    public bool IsFinishedAnimation => !isLoop && LoopCount > 0;

    /// <summary>The tile to be seen now; the clock is that of all tiles, in milliseconds.</summary>
    public int GetCurrentTileId(double clock)
    {
        if (TileAnimDatas is not { } frames || !canAnimation || AnimPlaybackTotalMilliSecond == 0)
            return TileId;
        double time = elapsedMilliSecond > 0 ? elapsedMilliSecond : clock % AnimPlaybackTotalMilliSecond;
        int i = 0;
        while (i < frames.Length - 1 && (time -= frames[i].duration) > 0)
            i++;
        return frames[i].tileid;
    }

    /// <summary>How many of its pictures have been shown.</summary>
    public int GetElapsedFrame() =>
        TileAnimDatas is { } frames && AnimPlaybackTotalMilliSecond > 0
            ? Math.Min(frames.Length, (int)(elapsedMilliSecond / AnimPlaybackTotalMilliSecond * frames.Length))
            : 0;

    public void AddElapsedMilliSecondIfNeed(float ms)
    {
        if (IsExistAnimation && canAnimation)
            AddElapsedMilliSecond(ms);
    }

    public void SetElapsedMilliSecond(float ms)
    {
        elapsedMilliSecond = 0;
        AddElapsedMilliSecond(ms);
    }

    public void AddElapsedMilliSecond(float ms)
    {
        elapsedMilliSecond += ms / timeScale;
        if (elapsedMilliSecond <= AnimPlaybackTotalMilliSecond)
            return;
        LoopCount = isLoop ? LoopCount + 1 : 1;
        elapsedMilliSecond = isLoop ? elapsedMilliSecond - AnimPlaybackTotalMilliSecond : AnimPlaybackTotalMilliSecond;
    }

    /// <summary>From now on it waits. A reversed one keeps its new order for good.</summary>
    public void InitTrigger(bool isLoop, bool isReverse)
    {
        (this.isLoop, loopOriginal, isTrigger, canAnimation) = (isLoop, isLoop, true, false);
        if (!isReverse || TileAnimDatas is null)
            return;
        Turn();
        TileId = TileAnimDatas[0].tileid;
    }

    public void Reset()
    {
        (LoopCount, isLoop, elapsedMilliSecond, canAnimation) = (0, loopOriginal, 0, !isTrigger);
        SetReverse(false);
    }

    public void PermitAnimation() => canAnimation = true;

    public void PlaySetting(bool? isLoop, float? timeScale) => (this.isLoop, this.timeScale) = (isLoop ?? loopOriginal, timeScale ?? 1);

    public void SetReverse(bool isReverse)
    {
        if (TileAnimDatas is null || this.isReverse == isReverse)
            return;
        this.isReverse = isReverse;
        Turn();
    }

    /// <summary>Its like share the pictures in their first order.</summary>
    void Turn() => TileAnimDatas = [.. TileAnimDatas!.Reverse()];
}
