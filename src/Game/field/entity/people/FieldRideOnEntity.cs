/*
 * Animates a rider, and optionally an overlay, in step with the mount that the figure itself
 * shows. Init builds the two parts in a fixed order, rider first, and must come before RideOn,
 * which returns without effect while the list is empty. RideOn gives the parts their sprites and
 * sets IsRiging, which lets the animation calls and UpdateEntity through until RideOut. An
 * animation key of the mount passes through Animate, where each enabled part translates it by its
 * own table. Changed sprites come back through UpdateSprite, which keeps head and body alike.
 */
using Engine;
using Serial;
using Vorn.Management;

namespace Vorn.Entity.Field;

/// <summary>
/// Somebody on a mount: the figure itself shows the mount, and this the rider with the rider's own sprites, and parts of the mount that hang over both.
/// Each of the two knows for every animation of the mount what it shows then.
/// </summary>
public sealed partial class FieldRideOnEntity : Component
{
    /// <summary>
    /// Turns hideFeetUnitNum into a part of the height for the border: 8 hidden units give 8 / 32 =
    /// 0.25.
    /// </summary>
    const float FigureUnits = 32;

    /// <summary>What is shown during an animation of the mount.</summary>
    public readonly record struct RideOnEntityAnimationKeyInfo(string animKey, bool bodyActive);

    /// <summary>How somebody sits on a kind of mount: the animations, how much of the legs is hidden, and how high the seat is.</summary>
    public sealed record RideOnEntityAnimationStructure(
        Dictionary<string, RideOnEntityAnimationKeyInfo> animTable,
        int hideFeetUnitNum,
        int floatingUnitNum
    );

    /// <summary>The rider or what hangs over him.</summary>
    sealed partial class RideOnEntityStructure
    {
        public readonly int id;
        /// <summary>
        /// Init sets it for the rider; for the overlay RideOn decides it anew each time. A part
        /// without it is neither updated, animated nor cleared.
        /// </summary>
        public bool enable;
        public RideOnEntityAnimationStructure animation;
        public SpriteAnimVornFieldEntity spriteAnimator = new();
        public partial SpriteView? Body { get; private set; }
        public partial SpriteView? Head { get; private set; }

        public RideOnEntityStructure(int id, RideOnEntityAnimationStructure animation, SpriteView? body, SpriteView? head) =>
            (this.id, this.animation, Body, Head) = (id, animation, body, head);
    }

    static readonly string[] overlayKeys =
    [
        "Default",
        "WalkB",
        "WalkL",
        "WalkR",
        "Default-S",
        "WalkB-S",
        "WalkL-S",
        "WalkR-S",
        "Forward",
        "LookLeft",
        "LookRight",
        "RunDefault",
    ];
    /// <summary>
    /// Maps each overlay key to itself with the body shown. Static fields are initialized in the
    /// order of the text, so overlayKeys has to stay above this one.
    /// </summary>
    static readonly RideOnEntityAnimationStructure overlayAnimation = new(
        overlayKeys.ToDictionary(k => k, k => new RideOnEntityAnimationKeyInfo(k, true)),
        0,
        0
    );

    /// <summary>How riders move, whoever they are.</summary>
    static readonly AnimAssetDatas riderAnimation = new()
    {
        animation =
        [
            Moves("Default", AnimationPlayMode.LinkToMovement, ("Default_01", -1), ("Default_01", 0)),
            Moves("WalkB", AnimationPlayMode.LinkToMovement, ("WalkB_00", -1), ("WalkB_00", 0)),
            Moves("RideL", AnimationPlayMode.LinkToMovement, ("RideL_00", -1), ("RideL_01", 0)),
            Moves("RideR", AnimationPlayMode.LinkToMovement, ("RideL_00", -1), ("RideL_01", 0)),
            Moves("Idle", AnimationPlayMode.One, ("WalkB_00", -5)),
            Moves("Forward", AnimationPlayMode.LinkToMovement, ("WalkB_00", -5), ("WalkB_00", -6), ("WalkB_00", -4)),
            Moves("RotateL", AnimationPlayMode.Loop, ("WalkB_00", -4), ("WalkB_00", -5), ("WalkB_00", -6)),
            Moves("RotateR", AnimationPlayMode.Loop, ("WalkB_00", -4), ("WalkB_00", -5), ("WalkB_00", -6)),
        ],
    };

    /// <summary>
    /// Looping animations get speed 1.2, the others 0.4. RideR lists the same frames as RideL and
    /// differs only by is_reverse, which hangs on the name, so renaming that entry would lose it.
    /// </summary>
    static AnimAssetData Moves(string name, AnimationPlayMode mode, params (string Sprite, float Up)[] frames) =>
        new()
        {
            name = name,
            play_mode = (int)mode,
            play_speed = mode == AnimationPlayMode.Loop ? 1.2f : .4f,
            is_reverse = name == "RideR",
            frames = [.. frames.Select(f => new AnimAssetFrameData { sprite_name = f.Sprite, offsety = f.Up })],
        };

    RideOnEntityStructure[] entityStructureList = [];

    public partial SpriteView? RideOnCharaBodySpriteRenderer { get; set; }
    public partial SpriteView? RideOnCharaHeadSpriteRenderer { get; set; }
    public partial SpriteView? OverlayBodySpriteRenderer { get; set; }
    public partial SpriteView? OverlayHeadSpriteRenderer { get; set; }

    public bool IsRiging { get; private set; }

    /// <summary>With 0 for the rider and 1 for what hangs over him, the body, and how much of the feet is hidden; only for touch screens.</summary>
    public Action<int, SpriteView, int>? UpdateSpriteRideCharaAnimCallback { get; set; }

    internal void GatherVisuals(LiveList<Renderer> into)
    {
        into.Add(RideOnCharaBodySpriteRenderer);
        into.Add(RideOnCharaHeadSpriteRenderer);
        into.Add(OverlayBodySpriteRenderer);
        into.Add(OverlayHeadSpriteRenderer);
    }

    public void Init()
    {
        // The position in the list and the id agree: 0 is the rider, 1 the overlay. The rider's
        // table stays empty until RideOn, so no key finds an animation before that.
        entityStructureList =
        [
            new(0, new([], 0, 0), RideOnCharaBodySpriteRenderer, RideOnCharaHeadSpriteRenderer) { enable = true },
            new(1, overlayAnimation, OverlayBodySpriteRenderer, OverlayHeadSpriteRenderer),
        ];
        foreach (var part in entityStructureList)
        {
            InitAnimator(part);
            FigureView.SetBorder(part.Body, part.Head, ProviderManager.Instance.Entity.DefaultBorderBodyHead());
        }
    }

    void InitAnimator(RideOnEntityStructure part)
    {
        part.spriteAnimator.Init(part.Body);
        // The callback is bound to the part but set on its animator, so a new animator needs this
        // call again or its sprite changes go unnoticed.
        part.spriteAnimator.UpdateSpriteCallback = changed => UpdateSprite(changed, part);
    }

    void UpdateSprite(bool changeSprite, RideOnEntityStructure part)
    {
        if (part.Body is not { } body)
            return;
        // Has to come before Follow, which copies the body's place to the head and so removes the
        // difference in height that is tested here. Without a head the comparison is with null and
        // counts as different.
        if (!SystemConfig.Instance.IsTouchGamepadEnabled && (changeSprite || part.Head?.Node.Place.Y != body.Node.Place.Y))
            UpdateSpriteRideCharaAnimCallback?.Invoke(part.id, body, HiddenFeet(part));
        FigureView.Follow(body, part.Head, changeSprite);
    }

    /// <summary>
    /// An active body draws what lies below the border, so nothing is hidden and the result is 0.
    /// With the body inactive only the head is left, and a structure with 8 units reports 8.
    /// </summary>
    static int HiddenFeet(RideOnEntityStructure part) => part.Body is { Node.Active: true } ? 0 : part.animation.hideFeetUnitNum;

    public void RideOn(
        SpriteAnimStructure charaStructure,
        RideOnEntityAnimationStructure rideCharaAnimation,
        SpriteAnimStructure? overlayStructure
    )
    {
        if (entityStructureList is not [var rider, var overlay])
            return;
        // Runs while IsRiging and the enable flags still describe the previous ride, so an old
        // overlay is cleared even if the new mount has none. On a first ride it does nothing.
        ClearSprites();
        Node.Active = IsRiging = true;

        rider.animation = rideCharaAnimation;
        FigureView.SetBorder(rider.Body, rider.Head, rideCharaAnimation.hideFeetUnitNum / FigureUnits);
        // The seat is the parent of the rider's body, so body and offsets below it rise together;
        // X and Z are kept.
        if (rider.Body?.Node.Parent is { } seat)
            seat.Place = seat.Place with { Y = rideCharaAnimation.floatingUnitNum };
        rider.spriteAnimator.SetupSpritesAnim(riderAnimation, charaStructure.SpriteModel);

        overlay.enable = overlayStructure != null;
        overlay.Body?.Node.Parent?.Active = overlay.enable;
        if (overlayStructure != null)
            overlay.spriteAnimator.SetupSpritesAnim(overlayStructure);
        foreach (var part in entityStructureList)
            if (part.enable)
                FigureView.CopyBlending(part.Body, part.Head);
    }

    public void RideOut()
    {
        // Must precede the change of IsRiging, because ClearSprites does nothing once that is
        // false.
        ClearSprites();
        Node.Active = IsRiging = false;
    }

    void ClearSprites()
    {
        if (IsRiging)
            foreach (var part in entityStructureList)
                if (part.enable)
                    part.spriteAnimator.ClearSprite();
    }

    /// <summary>The rider looks different from now on, and goes on moving.</summary>
    public void UpdateRigingCharaAsset(SpriteAnimStructure ridingAssetStructure)
    {
        if (entityStructureList is not [var rider, _])
            return;
        // Kept so that the new animator can take over from it through OverrideOldData; it is
        // cleared only after that.
        var old = rider.spriteAnimator;
        rider.spriteAnimator = new();
        InitAnimator(rider);
        rider.spriteAnimator.SetupSpritesAnim(riderAnimation, ridingAssetStructure.SpriteModel);
        rider.spriteAnimator.OverrideOldData(old, AnimAssetData.CommonAnimDefault);
        old.ClearSprite();
    }

    /// <summary>With how much of a step is done.</summary>
    public void UpdateEntity(float t)
    {
        if (!IsRiging)
            return;
        foreach (var part in entityStructureList)
        {
            if (!part.enable)
                continue;
            part.spriteAnimator.UpdateAnim();
            part.spriteAnimator.UpdateLinkToMove(t);
        }
    }

    public void PlayAnimation(string animKey, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null) =>
        Animate(animKey, (animator, key) => animator.Play(key, mode, timeScale, flip));

    public void PlayAnimationByPlayMode(string animKey, float timeScale) =>
        Animate(animKey, (animator, key) => animator.PlayByPlayMode(key, timeScale));

    public void CueAnimation(string animKey, float frame) => Animate(animKey, (animator, key) =>
        {
            animator.Play(key);
            // A negative frame stands for frame 1, as when ForceStopAnimation passes -1; a frame
            // of 0 stays 0.
            animator.Stop(frame < 0 ? 1 : frame);
        });

    /// <summary>
    /// Needs no table, since the speed does not depend on the key; it reaches the enabled parts
    /// directly.
    /// </summary>
    public void SetAnimationTimeScale(float timeScale)
    {
        if (IsRiging)
            foreach (var part in entityStructureList)
                if (part.enable)
                    part.spriteAnimator.SetTimeScale(timeScale);
    }

    /// <summary>A part that does not know the animation stays as it is.</summary>
    void Animate(string animKey, Action<SpriteAnimVornFieldEntity, string> play)
    {
        if (!IsRiging)
            return;
        foreach (var part in entityStructureList)
        {
            if (!part.enable || !part.animation.animTable.TryGetValue(animKey, out var info))
                continue;
            // Set before the animation starts, so that a sprite change it causes is reported with
            // the matching number from HiddenFeet.
            part.Body?.Node.Active = info.bodyActive;
            play(part.spriteAnimator, info.animKey);
        }
    }

    /// <summary>
    /// Tells the body of the mount, the rider's and that of what hangs over them, the height of the seat, and how much of the feet is
    /// hidden.
    /// </summary>
    public void DelegateRideOnCallback(SpriteView mainSpriteRenderer, Action<SpriteView, SpriteView?, SpriteView?, float, int>? callback)
    {
        if (entityStructureList is not [var rider, var overlay])
            return;
        // A disabled overlay is passed as null even though its view may exist, and the seat height
        // is 0 when the rider's body has no parent.
        callback?.Invoke(
            mainSpriteRenderer,
            rider.Body,
            overlay.enable ? overlay.Body : null,
            rider.Body?.Node.Parent?.Place.Y ?? 0,
            HiddenFeet(rider)
        );
    }
}
