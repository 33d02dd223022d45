/*
 * Adds to the movement of FieldCharaEntity what a map character needs to be spoken to: a
 * remembered start place, an interaction icon, and rules for acting on it and for stepping into
 * its place. SetProperty chooses the icon from the map data, and the Init overloads place the
 * figure. From then on CanAction tells whether somebody may act on it, with isBusy as the switch,
 * and TakeAction reports the act. Steps arrive through Begin, which hands each one to
 * OnMoveToCallback so that subclasses can react in their own way.
 */
using System.Numerics;
using Engine;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

/// <summary>Somebody who lives on a map. Where he walks is decided elsewhere.</summary>
public partial class FieldNonPlayer : FieldCharaEntity, IInteractiveEntity
{
    Vector3 initStartPosition;
    Layer initLayer = Layer.BottomLayer;
    int initStartDirection;
    bool isBusy;

    public partial FieldInteractiveIcon? InteractiveIcon { get; set; }
    public FieldEntity IntaractiveFieldEntity => this;
    public bool IsSelectedLockTarget { get; set; }
    public int AcceptActionDirection { get; set; } = MapConstants.AcceptActionAniwhare;
    /// <summary>
    /// An absent icon does not block the action, since the pattern rejects only an icon whose type
    /// is None. A figure that has an action but no icon can be spoken to while isBusy is false.
    /// </summary>
    public bool CanAction =>
        !isBusy && this.HasAction() && InteractiveIcon is not { IconType: FieldInteractiveIcon.InteractiveIconType.None };
    public bool EyeContact => Property is PropertyNpc { EyeContact: true };
    public bool AllLayerTarget => Property is PropertyNpc { AllLayers: true };

    /// <summary>Somebody acts on him; the facing tells where he looked.</summary>
    public Action<Vector2>? OnTakeActionCallback { get; set; }

    public virtual void ClearCallback() => OnTakeActionCallback = null;

    /// <summary>It has a part in the scene that is played.</summary>
    public bool IsActing { get; set; }

    /// <summary>Some go on moving while others talk.</summary>
    public override int GetUpdateAttribute() =>
        EntityUpdateAttribute.Field
        | (IsActing || Property is PropertyNpc { IsMoveWhileDisplayMessage: true } ? EntityUpdateAttribute.Message : 0);

    public override bool CanLook => true;

    public override void SetProperty(PropertyEntity property)
    {
        base.SetProperty(property);
        SetAffected(property.Affected);
        // A PropertyTalk whose type is 0 gets the Talk icon, as does a property of another kind; a
        // type of 3 is passed on as 3.
        this.InitInteraction(
            property is PropertyTalk { InteractiveIconType: not 0 } talk
                ? talk.InteractiveIconType
                : (int)FieldInteractiveIcon.InteractiveIconType.Talk
        );
    }

    public override void Init(Vector3 startPosition, Layer layer, int startDirection)
    {
        base.Init(startPosition, layer, startDirection);
        (initStartPosition, initLayer, initStartDirection) = (startPosition, layer, startDirection);
    }

    /// <summary>
    /// Placing goes through the virtual Init, so overrides in subclasses take part. Setup repeats
    /// only that step, without the assets and the minimap mark. Without a Property the height
    /// counts as 0.
    /// </summary>
    public void Init(Vector3 startPosition, Layer layer, int startDirection, FieldEntityAssetStructure? assetStructure)
    {
        Init(startPosition, layer, startDirection);
        InitAssetStructure(assetStructure);
        LookAt(GetNormalizedDirectionVector(), true);
        float height = Property?.Size.Y ?? 0;
        InitMinimap(new(0, -height / 2, DepthOf(height)));
    }

    /// <summary>Back to where the map put him.</summary>
    public void Setup() => Init(initStartPosition, initLayer, initStartDirection);

    public override void OnChangeLayer(Layer layer)
    {
        base.OnChangeLayer(layer);
        InitInteractiveIconPosition();
    }

    public void InitInteractiveIconPosition() => this.PlaceIcon();

    /// <summary>Nobody can speak to him for now.</summary>
    public void DisableCanAction() => isBusy = true;

    public void EnableCanAction() => isBusy = false;

    public void ChangeIconType(int type)
    {
        InteractiveIcon?.ChangeIconType(type);
        isBusy = false;
    }

    public void TakeAction(FieldEntity actionerEntity)
    {
        // Called before the turn, because afterwards the direction would be the one towards
        // whoever acts.
        OnTakeActionCallback?.Invoke(GetNormalizedDirectionVector());
        if (EyeContact)
            Look(actionerEntity);
    }

    public void NearTarget(Vector2 dirVec) => InteractiveIcon?.Show(dirVec);

    public void LeaveTaret() => InteractiveIcon?.Hide();

    public void ChangePlayMode(AnimationPlayMode mode) => SpriteAnimVornField?.ChangePlayMode(mode);

    protected override void Begin(Stride stride)
    {
        // Must run first: OnMoveToCallback reads IsMovingDestPosition to learn whether this step
        // got under way or was stopped.
        base.Begin(stride);
        OnMoveToCallback(stride.Goal, stride.Speed);
    }

    /// <summary>Whoever is stopped forgets the rest of his way.</summary>
    protected virtual void OnMoveToCallback(Vector3 destPos, FieldSpriteSpeedID? speedId)
    {
        if (!IsMovingDestPosition)
            ClearAutoMove(false);
    }

    /// <summary>Two who stand in one place can part.</summary>
    public override bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) =>
        base.CanEnter(enterEntity, moveVector) || enterEntity is FieldCharaEntity && IsAtPlaceOf(enterEntity);

    protected bool IsAtPlaceOf(FieldEntity other) => Node.WorldPlace.IsNear(other.Node.WorldPlace);
}
