using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>The small sign over somebody or something that the player can act on.</summary>
public sealed partial class FieldInteractiveIcon : FieldSpriteEntity
{
    public const string AnimKeyFront = "Front",
        AnimKeyNear = "Near";
    const string tap = "InteractiveIcon_tap",
        talksBeside = "TalkBeside";

    /// <summary>By the way the player acts on it.</summary>
    public enum InteractiveIconType
    {
        None = 0,
        Talk = 1,
        GetOn = 2,
        GetOff = 3,
        TreasureBox = 5,
        GetOnShip = 7,
        TreasureBoxOff = 8,
        RisingAirship = 9,
    }

    static readonly Prop stencilRef = "_StencilRef";

    Vector3 baseLocalPos;
    string playingAnimKey = "";
    bool isBeside,
        rendererEnable = true,
        preIsSelectedLockTarget;

    /// <summary>Has two movements for each type, TalkFront and TalkNear for example.</summary>
    partial Animator? animator { get; set; }

    /// <summary>Lets it hop while its owner is chosen.</summary>
    partial Animator? floatingAnimator { get; set; }
    public partial IInteractiveEntity? OwnerInteractiveEntity { get; private set; }
    public InteractiveIconType IconType { get; private set; }

    /// <summary>An emptied chest can still be looked into, but calls nobody.</summary>
    bool HasPicture => IconType is not (InteractiveIconType.None or InteractiveIconType.TreasureBoxOff);

    public override int GetUpdateAttribute() => EntityUpdateAttribute.InteractiveIcon;

    public bool IsActive => Node.Active;

    /// <summary>Where it can be touched.</summary>
    public BoxShape? BoxCollider => Node.Get<BoxShape>();

    public void Init(IInteractiveEntity owner, int type)
    {
        if (OwnerInteractiveEntity is null)
            baseLocalPos = Node.Place;
        OwnerInteractiveEntity = owner;
        if (SpriteRenderer?.Material is { } material)
            (material.Queue, material[stencilRef]) = (MapConstants.RenderQueue.FrontEffect, 2);
        animator?.KeepsState = true;
        floatingAnimator?.Enabled = false;
        ChangeIconType(type);
    }

    /// <summary>Over the head of its owner; beside it when the player's face is there.</summary>
    public void Show(Vector2 dirVec)
    {
        bool wasBeside = isBeside;
        isBeside = dirVec.Y > 0;
        var aside = isBeside ? new Vector2(12, -9) : default;
        Node.Place = new(baseLocalPos.X + aside.X, baseLocalPos.Y + aside.Y, Node.Place.Z);
        if (!IsActive)
            Show();
        else if (isBeside != wasBeside)
            Refresh();
    }

    public void Show()
    {
        Node.Active = true;
        Refresh();
    }

    public void Hide()
    {
        playingAnimKey = "";
        Node.Active = false;
    }

    /// <summary>It is the one that would be acted on now.</summary>
    public void PlayFront() => Play(AnimKeyFront);

    public void PlayNear() => Play(AnimKeyNear);

    void Play(string key)
    {
        if (!HasPicture || !IsActive || playingAnimKey == key)
            return;
        playingAnimKey = key;
        Refresh();
    }

    void Refresh()
    {
        if (playingAnimKey == "")
            return;
        string sign = isBeside && IconType == InteractiveIconType.Talk ? talksBeside : IconType.ToString();
        animator?.Play(sign + playingAnimKey);
        animator?.Refresh();
    }

    /// <summary>Takes another sign, in the movement of the former one.</summary>
    public void ChangeIconType(int type)
    {
        IconType = (InteractiveIconType)type;
        animator?.Enabled = HasPicture;
        if (!HasPicture)
            SetSprite(null);
        playingAnimKey =
            !HasPicture ? ""
            : playingAnimKey == AnimKeyNear ? AnimKeyNear
            : AnimKeyFront;
        Refresh();
    }

    public void SetDrawEnable(bool enable) => SpriteRenderer?.Enabled = rendererEnable = enable;

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        bool isLocked = OwnerInteractiveEntity is { IsSelectedLockTarget: true };
        if (isLocked == preIsSelectedLockTarget)
            return;
        preIsSelectedLockTarget = isLocked;
        if (floatingAnimator is not { } hop)
            return;
        hop.Enabled = isLocked && IconType == InteractiveIconType.Talk;
        if (hop.Enabled)
            hop.Play(tap);
        else
            hop.Node.Place = default;
    }

    // Signs vanish while something else than walking is going on, and come again with the next search.
    public override void SelectedTargetEntity()
    {
        if (IconType == InteractiveIconType.None)
            return;
        if (!rendererEnable)
            Show();
        animator?.Speed = 1;
    }

    public override void RemovedTargetEntity()
    {
        if (IconType == InteractiveIconType.None)
            return;
        if (rendererEnable)
            Node.Active = false;
        animator?.Speed = 0;
    }
}
