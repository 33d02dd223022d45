/*
 * Drives a group of animated map tiles as one. Init hands over the tiles, PlayAnimation releases
 * them and sets IsPlaying, and UpdateEntity then moves each one on until all are finished.
 * Stopping puts the tiles at their end rather than freezing them, and CueAnimation places them at
 * a chosen point without running. The state lives in the tiles themselves; this class keeps just
 * the flag.
 */
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>Some tiles of the map that move when told to: doors, chests, switches.</summary>
public sealed partial class FieldTileAnimRegionEntity : FieldEntity
{
    MapTileUVData[] animationUVDatas = [];
    public bool IsPlaying { get; set; }

    public override int GetUpdateAttribute() =>
        EntityUpdateAttribute.Field | EntityUpdateAttribute.Message | EntityUpdateAttribute.FieldReady;

    public void Init(MapTileUVData[] animationUVDatas) => this.animationUVDatas = animationUVDatas;

    /// <summary>
    /// Clears the flag alone; the tiles keep the time they have reached.
    /// </summary>
    public override void Reset() => IsPlaying = false;

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (!IsPlaying)
            return;
        // Worked out anew on each update: one unfinished tile is enough to keep it true, and with
        // no tiles it ends at once.
        IsPlaying = false;
        foreach (var tile in animationUVDatas)
        {
            // The tiles count in milliseconds, the clock in seconds.
            tile.AddElapsedMilliSecondIfNeed(Clock.Delta * 1000);
            IsPlaying |= !tile.IsFinishedAnimation;
        }
    }

    /// <summary>What is left out is as the map says.</summary>
    public void PlayAnimation(bool? isLoop = null, float? timeScale = null)
    {
        foreach (var tile in animationUVDatas)
        {
            tile.PlaySetting(isLoop, timeScale);
            tile.PermitAnimation();
        }
        IsPlaying = true;
    }

    /// <summary>
    /// Going back and forth counts as a plain loop here. Name and flip have no influence.
    /// </summary>
    public override void PlayAnimation(string animName, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null) =>
        PlayAnimation(
            mode switch
            {
                AnimationPlayMode.One => false,
                AnimationPlayMode.Loop or AnimationPlayMode.BackAndForth => true,
                _ => null,
            },
            timeScale
        );

    public void StopAnimation()
    {
        // Adding the whole length reaches the end from wherever the tile stands.
        foreach (var tile in animationUVDatas)
            tile.AddElapsedMilliSecond(tile.AnimPlaybackTotalMilliSecond);
        IsPlaying = false;
    }

    /// <summary>As it looks when it is over.</summary>
    public void ForceUpdateAnimationLastFrame()
    {
        foreach (var tile in animationUVDatas)
            tile.PermitAnimation();
        StopAnimation();
    }

    /// <summary>
    /// The frame is a share of the whole, not a number of pictures: .25 of a tile that takes 800 ms
    /// puts it at 200 ms. From 1 up it is the end, from 0 down the beginning.
    /// </summary>
    public override void CueAnimation(string animKey, float frame)
    {
        if (frame >= 1)
        {
            ForceUpdateAnimationLastFrame();
            return;
        }
        foreach (var tile in animationUVDatas)
        {
            if (frame <= 0)
            {
                tile.Reset();
                continue;
            }
            tile.PermitAnimation();
            tile.SetElapsedMilliSecond(tile.AnimPlaybackTotalMilliSecond * frame);
        }
        IsPlaying = false;
    }

    /// <summary>It shows its last picture: the door stands open, the pit is seen. So it is from the beginning where nothing moves.</summary>
    public bool IsOpen =>
        animationUVDatas.Length == 0 || Array.Exists(animationUVDatas, t => t.TileAnimDatas?.Length == t.GetElapsedFrame());

    public override bool IsPlayingAnim => IsPlaying;

    /// <summary>
    /// The slowest tile decides: counts of 3, 2 and 3 give 2. Min throws on an empty array, hence
    /// the check.
    /// </summary>
    public override int GetAnimLoopCount() => animationUVDatas.Length == 0 ? 0 : animationUVDatas.Min(t => t.LoopCount);

    /// <summary>
    /// The first tile speaks for the whole group.
    /// </summary>
    public int GetElapsedFrame() => animationUVDatas.Length == 0 ? 0 : animationUVDatas[0].GetElapsedFrame();
}
