using System.Numerics;
using Common;
using Engine;
using Vorn.Interpreter;

namespace Vorn.Entity;

/// <summary>
/// Animates the sprite of a figure on the field. An animation plays once, in a loop, back and forth or with the steps of its figure, and may lead on to
/// another one; each frame has its own place, colour and alpha.
/// </summary>
public sealed partial class SpriteAnimVornFieldEntity : SpriteAnimBase
{
    /// <summary>Nobody knows the animation that was to be played.</summary>
    public sealed class InvalidAnimationAssignmentException(string animName) : Exception($"There is no animation {animName}")
    {
        public string AnimName => animName;
    }

    static readonly Prop srcBlend = "_SrcBlend",
        dstBlend = "_DstBlend";

    readonly Dictionary<string, AnimAssetData> customAnims = [];
    AnimAssetDatas? animAsset;
    SpriteAnimSpriteModel? spriteModel;
    AnimAssetData? playingAnimAsset;
    bool flipX,
        isBackwards;

    public AnimationPlayMode PlayingMode { get; private set; }

    /// <summary>How often it began anew since it was played.</summary>
    public int loopCount { get; set; }

    /// <summary>Added to the place of every frame: jumps, and steps that a scene eases.</summary>
    public Vector3 IntermediateOffset { get; set; }

    /// <summary>After every shown frame, with whether it is another sprite.</summary>
    public Action<bool>? UpdateSpriteCallback { get; set; }

    public void SetupSpritesAnim(SpriteAnimStructure animStructure) => SetupSpritesAnim(animStructure.AnimAsset, animStructure.SpriteModel);

    public void SetupSpritesAnim(AnimAssetDatas? animAsset, SpriteAnimSpriteModel? spriteModel)
    {
        (this.animAsset, this.spriteModel) = (animAsset, spriteModel);
        if (animAsset?.shader_type == 0)
            SetBlend(5, 10);
        else if (animAsset?.shader_type == 1)
            SetBlend(1, 1);
        foreach (var animation in animAsset?.animation ?? [])
            AddSprites(animation);
    }

    void SetBlend(int source, int destination)
    {
        if (SpriteRenderer?.Material is not { } material)
            return;
        material[srcBlend] = source;
        material[dstBlend] = destination;
    }

    void AddSprites(AnimAssetData animation)
    {
        var sprites = new LiveList<Sprite>();
        foreach (var frame in animation.frames)
            sprites.Add(spriteModel?.GetSprite(frame.sprite_name));
        AddAnimList(animation.name, sprites);
    }

    public void Play(string selectedKey, AnimationPlayMode? mode, float? timeScale = null, bool? flip = null, Easing.Fuction? easing = null)
    {
        var animation = SetupAnimCommon(ref selectedKey, mode, timeScale, flip)
            ?? throw new InvalidAnimationAssignmentException(selectedKey);
        PlayAnimCommon(selectedKey, easing);
    }

    public override void Play(string selectedKey) => PlayPlain(selectedKey, AnimationPlayMode.One);

    public override void LoopPlay(string selectedKey) => PlayPlain(selectedKey, AnimationPlayMode.Loop);

    void PlayPlain(string key, AnimationPlayMode mode)
    {
        if (SetupAnimCommon(ref key, mode) != null)
            Start(key, null, mode == AnimationPlayMode.Loop);
    }

    /// <summary>As the animation itself is meant to go on.</summary>
    public void PlayByPlayMode(string selectedKey, float timeScale)
    {
        if (SetupAnimCommon(ref selectedKey, speedScale: timeScale) != null)
            PlayAnimCommon(selectedKey, null);
    }

    /// <summary>What goes round and round begins at a part of the whole from 0 to 1.</summary>
    public void GoOnFrom(float part)
    {
        if (!IsPlay || PlayingMode != AnimationPlayMode.Loop)
            return;
        nowAnimTime = part * AnimTime;
        SetSprite();
    }

    void PlayAnimCommon(string key, Easing.Fuction? easing)
    {
        if (PlayingMode > AnimationPlayMode.LinkToMovement)
            return;
        loopCount = 0;
        Start(key, easing, PlayingMode is AnimationPlayMode.Loop or AnimationPlayMode.BackAndForth);
    }

    void Start(string key, Easing.Fuction? easing, bool loops)
    {
        this.easing = easing ?? Easing.Linear;
        isBackwards = false;
        SelectedKey = key;
        Begin(loops);
        SetSprite();
    }

    /// <summary>Makes an animation the playing one. What runs already goes on with the one that follows it.</summary>
    AnimAssetData? SetupAnimCommon(ref string key, AnimationPlayMode? mode = null, float? speedScale = null, bool? flip = null)
    {
        if (Find(key) is not { } animation)
            return null;
        if (animAsset is null)
            return animation;
        if (IsPlay && animation.next_anim_name != "" && playingAnimAsset?.name == animation.name && Next(animation) is { } next)
            (key, animation) = (next.name, next);
        flipX = flip ?? animation.is_reverse;
        AnimTime = animation.play_speed * (speedScale ?? 1);
        PlayingMode = mode ?? (AnimationPlayMode)animation.play_mode;
        return playingAnimAsset = animation;
    }

    AnimAssetData? Next(AnimAssetData animation) => animAsset?.GetDataByName(animation.next_anim_name);

    /// <summary>Of the figure itself, or else brought along by a script. Once played, that one stays known.</summary>
    AnimAssetData? Find(string key)
    {
        if ((animAsset?.GetDataByName(key) ?? customAnims.GetValueOrDefault(key)) is { } known)
            return known;
        if (!Integrator.IsAvailable || Integrator.Instance!.GetCustomAnim(key) is not { } custom)
            return null;
        AddSprites(custom);
        return customAnims[custom.name] = custom;
    }

    public void ChangePlayMode(AnimationPlayMode mode)
    {
        if (IsPlay)
            PlayingMode = mode;
    }

    public void SetTimeScale(float timeScale)
    {
        if (IsPlay && playingAnimAsset != null)
            AnimTime = playingAnimAsset.play_speed * timeScale;
    }

    public bool ContainsKey(string name) => animAsset?.GetDataByName(name) != null;

    /// <summary>Whether it is playing, or what it leads on to.</summary>
    public bool SameAnimation(string name) =>
        IsPlay && playingAnimAsset is { } playing && (playing.name == name || playing.next_anim_name == name);

    public AnimationPlayMode GetAnimationPlayMode(string key) =>
        (AnimationPlayMode)(animAsset?.GetDataByName(key) ?? throw new InvalidAnimationAssignmentException(key)).play_mode;

    public override void Stop(float frame)
    {
        if (!IsPlay)
            return;
        isBackwards = false;
        base.Stop(frame);
    }

    /// <summary>Goes through the frames the other way round.</summary>
    public void Reverse() => isBackwards = !isBackwards;

    public override void UpdateAnim()
    {
        if (!IsInit || !IsPlay || PlayingMode == AnimationPlayMode.LinkToMovement)
            return;
        nowAnimTime += Clock.Delta;
        if (nowAnimTime > AnimTime)
            switch (PlayingMode)
            {
                case AnimationPlayMode.BackAndForth: // the frame at the turn is not shown twice
                    nowAnimTime += AnimTime / Math.Max(1, GetAnimationKeyFrameSpriteList(SelectedKey)?.Count ?? 0) - AnimTime;
                    Reverse();
                    break;
                case AnimationPlayMode.Loop:
                    nowAnimTime -= AnimTime;
                    SwitchNextAnimation();
                    loopCount++;
                    break;
                default:
                    Stop(1);
                    return;
            }
        SetSprite();
    }

    /// <summary>Shows how far a step has come, from 0 to 1. A slow animation is passed through several times.</summary>
    public void UpdateLinkToMove(float t)
    {
        if (!IsPlay || PlayingMode != AnimationPlayMode.LinkToMovement || playingAnimAsset is null)
            return;
        if (playingAnimAsset.play_speed == 0)
            throw new DivideByZeroException("play speed zero");
        float at = AnimTime * t * Math.Max(1, AnimTime / playingAnimAsset.play_speed);
        while (at > AnimTime)
            at -= AnimTime;
        if (at < nowAnimTime)
            SwitchNextAnimation();
        nowAnimTime = at;
        SetSprite();
    }

    void SwitchNextAnimation()
    {
        if (playingAnimAsset is not { next_anim_name: not "" } now || Next(now) is not { } next)
            return;
        if (flipX == now.is_reverse)
            flipX = next.is_reverse;
        if (now.play_speed != 0)
            AnimTime = next.play_speed * (AnimTime / now.play_speed);
        if (PlayingMode == (AnimationPlayMode)now.play_mode)
            PlayingMode = (AnimationPlayMode)next.play_mode;
        playingAnimAsset = next;
        SwitchAnimation(next.name);
    }

    /// <summary>Goes on where another look of the same figure was; stands in the default when this look has no such animation.</summary>
    public void OverrideOldData(SpriteAnimVornFieldEntity oldData, string defaultKey)
    {
        string key = oldData.SelectedKey;
        if (SwitchAnimation(key) && SetupAnimCommon(ref key) != null)
            (nowAnimTime, IsPlay, IsLoop, IsEnd) = (oldData.nowAnimTime, oldData.IsPlay, oldData.IsLoop, oldData.IsEnd);
        else
        {
            key = animList.ContainsKey(defaultKey) ? defaultKey : AnimAssetData.CommonAnimDefault;
            SwitchAnimation(key);
            SetupAnimCommon(ref key);
            (nowAnimTime, IsPlay, IsLoop, IsEnd) = (0, false, false, true);
        }
        SetSprite();
    }

    public override void SetSprite(Sprite? sprite)
    {
        base.SetSprite(sprite);
        UpdateSpriteCallback?.Invoke(true);
    }

    public override void SetSprite()
    {
        if (GetAnimationKeyFrameSpriteList(SelectedKey) is not { } sprites)
            return;
        int index = GetSpriteIndex();
        if (index < 0 || index >= sprites.Count)
        {
            Log.Error($"Invalid index:{SelectedKey}:{index}");
            return;
        }
        if (SpriteRenderer is not { } renderer || sprites[isBackwards ? sprites.Count - 1 - index : index] is not { } sprite)
            return;
        bool changed = renderer.Sprite != sprite;
        if (changed)
            renderer.Sprite = sprite;
        ReflectFrameData(renderer, index);
        UpdateSpriteCallback?.Invoke(changed);
    }

    /// <summary>Colours change evenly from frame to frame.</summary>
    void ReflectFrameData(SpriteView renderer, int nowFrame)
    {
        if (playingAnimAsset is not { frames: { Length: > 0 } frames } || nowFrame >= frames.Length)
            return;
        int n = frames.Length,
            following = nowFrame + 1 < n
                ? nowFrame + 1
                : PlayingMode switch
                {
                    AnimationPlayMode.BackAndForth when n > 1 => nowFrame - 1,
                    AnimationPlayMode.Loop => 0,
                    _ => nowFrame,
                };
        AnimAssetFrameData frame = At(nowFrame),
            next = At(following);
        renderer.Node.Place = IntermediateOffset + new Vector3(frame.offsetx, frame.offsety, 0);
        renderer.Flip = flipX ^ frame.flip;
        float part = AnimTime == 0 ? 0 : Math.Clamp(easing(nowAnimTime / AnimTime) * n - nowFrame, 0, 1);
        renderer.Color = Color.Lerp(frame.rgb.Color.WithAlpha(frame.alpha), next.rgb.Color.WithAlpha(next.alpha), part);
        AnimAssetFrameData At(int i) => frames[isBackwards ? n - 1 - i : i];
    }
}
