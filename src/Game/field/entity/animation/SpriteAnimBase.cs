/*
 * Keeps named sprite lists and turns elapsed time into the sprite to show. Init comes first, then
 * AddAnimList for the lists, then a Play or LoopPlay, after which UpdateAnim moves nowAnimTime on
 * by the clock and SetSprite shows what GetSpriteIndex finds. Subclasses may replace most steps
 * but share the same time, easing and lists.
 */
using Common;
using Engine;
using Vorn.Management;

namespace Vorn.Entity;

/// <summary>Shows the sprites of a named list one after the other, on the field and in battles.</summary>
public abstract partial class SpriteAnimBase
{
    public const float DefaultAnimTime = .4f;

    protected readonly Dictionary<string, LiveList<Sprite>> animList = [];
    protected float nowAnimTime;
    protected Easing.Fuction easing = Easing.Linear;

    public partial SpriteView? SpriteRenderer { get; set; }

    /// <summary>Seconds for all sprites of a list.</summary>
    public float AnimTime { get; set; } = DefaultAnimTime;
    public bool IsEnd { get; set; }
    public bool IsPlay { get; set; }
    public bool IsLoop { get; set; } = true;
    public string SelectedKey { get; set; } = "";
    public bool IsInit { get; set; }

    /// <summary>
    /// The empty key lets the first list added afterwards become the selected one.
    /// </summary>
    public virtual void Init(SpriteView? spriteRenderer)
    {
        (SpriteRenderer, SelectedKey, IsInit) = (spriteRenderer, "", true);
        animList.Clear();
    }

    public void ClearSprite() => animList.Clear();

    /// <summary>The first list is the selected one until another is played.</summary>
    public void AddAnimList(string key, LiveList<Sprite> sprites)
    {
        animList[key] = sprites;
        if (SelectedKey == "")
            SelectedKey = key;
        SwitchAnimation(SelectedKey);
    }

    /// <summary>Selects a list and shows its end; false when there is none of this name.</summary>
    public bool SwitchAnimation(string key)
    {
        // An unknown name leaves the selection and the shown sprite as they were.
        if (GetAnimationKeyFrameSpriteList(key) is not { } sprites)
        {
            LogManager.Instance.LogWarning(LogManager.Tag.General, $"{key} is not found in this.animList");
            return false;
        }
        SelectedKey = key;
        if (sprites.Count == 0)
            IsPlay = false;
        SetSprite(sprites[sprites.Count - 1]);
        return true;
    }

    public void Play() => Begin(false);

    public void LoopPlay() => Begin(true);

    public virtual void Play(string selectedKey)
    {
        SelectedKey = selectedKey;
        Play();
    }

    public virtual void LoopPlay(string selectedKey)
    {
        SelectedKey = selectedKey;
        LoopPlay();
    }

    protected void Begin(bool loops) => (nowAnimTime, IsPlay, IsLoop, IsEnd) = (0, true, loops, false);

    /// <summary>
    /// Keeps the time, so Resume goes on from the same place; Stop moves it.
    /// </summary>
    public virtual void Pause()
    {
        if (!IsPlay)
            return;
        IsPlay = false;
        SetSprite();
    }

    public virtual void Resume() => IsPlay = true;

    /// <summary>Stands still from now on, at a part of the whole from 0 to 1.</summary>
    public virtual void Stop(float frame)
    {
        if (!IsPlay)
            return;
        (IsPlay, nowAnimTime) = (false, Math.Clamp(frame, 0, 1) * AnimTime);
        SetSprite();
    }

    public int GetSpriteIndex()
    {
        int count = GetAnimationKeyFrameSpriteList(SelectedKey)?.Count ?? 0;
        // With 4 sprites in .4 seconds and linear easing, .25 seconds give .625 * 4 = 2.5, so
        // index 2. At the full .4 the product is 4, which the limit brings back to 3. An empty or
        // missing list gives -1.
        return Math.Min(AnimTime <= 0 ? 0 : (int)MathF.Floor(easing(nowAnimTime / AnimTime) * count), count - 1);
    }

    public LiveList<Sprite>? GetAnimationKeyFrameSpriteList(string key) => animList.GetValueOrDefault(key);

    /// <summary>
    /// A missing list gives null, which empties the view.
    /// </summary>
    public virtual void SetSprite() => SetSprite(GetAnimationKeyFrameSpriteList(SelectedKey)?[GetSpriteIndex()]);

    public virtual void SetSprite(Sprite? sprite) => SpriteRenderer?.Sprite = sprite;

    public virtual void UpdateAnim()
    {
        if (!IsInit || !IsPlay)
            return;
        nowAnimTime += Clock.Delta;
        // Decided before the time is drawn back below, as at exactly AnimTime it would no longer
        // count as over.
        IsEnd = !IsLoop && nowAnimTime > AnimTime;
        if (nowAnimTime > AnimTime)
            nowAnimTime = IsLoop ? nowAnimTime - AnimTime : AnimTime;
        SetSprite();
    }
}
