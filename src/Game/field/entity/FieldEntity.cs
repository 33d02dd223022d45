using System.Numerics;
using Engine;
using Serial;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>Everything that is placed on a map: people, things, triggers, effects. It has a place, a facing, and walks step by step.</summary>
public partial class FieldEntity : Entities, IFieldEntityObject
{
    int cacheActiveEnable,
        cacheActiveFlag; // a bit for each cause of hiding

    /// <summary>Carries all that is drawn.</summary>
    public partial Node? VisualParent { get; set; }

    /// <summary>Raised by as much as the title wants its figures above their places.</summary>
    public partial Node? SerialOffset { get; set; }
    public partial FieldShadowEntity? ShadowEntity { get; set; }
    public partial FieldMinimapEntity? MinimapEntity { get; set; }

    /// <summary>Shown, hidden and darkened together with it.</summary>
    public partial IFieldEntityObject? ChildEntityObject { get; set; }

    /// <summary>What the map's designer said about it.</summary>
    public PropertyEntity? Property { get; set; }

    /// <summary>Only of monsters that walk about.</summary>
    public EncountEntityModel? EncountEntityModel { get; set; }

    public override int GetUpdateAttribute() => EntityUpdateAttribute.Field;

    /// <summary>Once, after it was made from its template.</summary>
    public virtual void InitInstance() => SetSerialOffset();

    /// <summary>Puts it somewhere, standing still. The direction is a sum of bits.</summary>
    public virtual void Init(Vector3 startPosition, Layer layer, int startDirection)
    {
        cacheActiveEnable = cacheActiveFlag = 0;
        Node.Place = StartPosition = DestPosition = startPosition;
        Node.Layer = layer;
        directionVector = MapUtility.TransformDirection(startDirection);
        MoveTime = 0;
        SetSerialOffset();
        ClearAutoMove(false);
        OnMoveCharacter();
    }

    public virtual void SetProperty(PropertyEntity property) => Property = property;

    /// <summary>The map becomes the current one.</summary>
    public virtual void Reset() { }

    /// <summary>Whether somebody may walk into it.</summary>
    public virtual bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) => false;

    /// <summary>Where its picture stands, which may be beside its place.</summary>
    public virtual Vector2 GetEntityPosition() => WorldPosition;

    public Vector2 GetEntityOffset() => GetEntityPosition() - WorldPosition;

    protected Vector2 WorldPosition => Flat(Node.WorldPlace);

    protected static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    /// <summary>Stands where the other one stands, with its picture at the same height.</summary>
    public virtual void OverwriteEntityPosition(FieldEntity entity)
    {
        Node.WorldPlace = entity.Node.WorldPlace;
        CopyVisualPlace(entity);
    }

    /// <summary>Takes place, floor and facing of another one.</summary>
    public void OverwriteEntityParameter(FieldEntity entity)
    {
        Init(
            entity.Node.WorldPlace,
            MapUtility.GetLayerByInt((int)entity.Node.Layer),
            MapUtility.TransformDirectionToInt(entity.GetNormalizedDirectionVector())
        );
        CopyVisualPlace(entity);
    }

    void CopyVisualPlace(FieldEntity entity)
    {
        if (entity.VisualParent is { } other)
            VisualParent?.Place = other.Place;
    }

    public void SetSerialOffset() => SerialOffset?.Place = new(0, ProviderManager.Instance.Entity.CharacterOffset(), 0);

    public float SerialOffsetValue => SerialOffset?.Place.Y ?? 0;

    /// <summary>Gives another object a copy of all that is drawn.</summary>
    public void CopySerialOffset(Node? targetObject, bool isTransformCopy)
    {
        if (SerialOffset is not { } source || targetObject is null)
            return;
        var copy = source.Copy(targetObject);
        if (isTransformCopy)
            copy.WorldPlace = source.WorldPlace with { Z = 0 };
    }

    /// <summary>Seen only within a mask around some point, for those that can be.</summary>
    public virtual void SetMask(Sprite? maskSprite) { }

    public virtual void ReflectRelativePosition(Vector2 relativePosition) { }

    public void UpdateRelativePosition(Vector2 basePosition) =>
        ReflectRelativePosition((VisualParent is { } visual ? Flat(visual.WorldPlace) : default) - basePosition);

    /// <summary>Where the head of a figure begins, as a part of its height.</summary>
    public virtual void SetHorizontalBorderLine(float value) { }

    /// <summary>Seen on the small map, if the map says so.</summary>
    protected void InitMinimap(Vector3 offset)
    {
        MinimapEntity?.Node.Active = Property is { VisibleMinimap: true };
        if (Property is { VisibleMinimap: true })
            MinimapEntity?.Init(Visuals, offset);
    }

    /// <summary>Tall things are seen behind those who stand at their feet.</summary>
    protected static float DepthOf(float height) => MathF.Floor(height / MapConstants.DotPerCell * .5f - .5f) * -2;

    public void SwitchShadow(FieldShadowInfo shadowInfo) => ShadowEntity?.SwitchShadow(shadowInfo);

    /// <summary>Notes whether it is shown now, before somebody hides it for a cause.</summary>
    public void CacheActive(int index)
    {
        int bit = 1 << index;
        cacheActiveEnable |= bit;
        if (Node.Active)
            cacheActiveFlag |= bit;
    }

    /// <summary>Forgets what was noted, once it is as it was again.</summary>
    public void RestoreCacheActive(int index, bool isChangeActive)
    {
        int bit = 1 << index;
        if ((cacheActiveEnable & bit) == 0)
            return;
        if (isChangeActive && (cacheActiveFlag & bit) != 0)
            Show(0);
        else if (isChangeActive)
            Hide(0);
        cacheActiveEnable &= ~bit;
        cacheActiveFlag &= ~bit;
    }

    /// <summary>Animations, for those that have some.</summary>
    public virtual void PlayAnimation(string animName, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null) { }

    /// <summary>Stands still at a part of an animation from 0 to 1; less is its end.</summary>
    public virtual void CueAnimation(string animKey, float frame) { }

    public virtual int GetAnimLoopCount() => 0;

    public virtual bool IsPlayingAnim => false;

    public virtual string GetCurrentAnimKey() => "";

    protected override void OnTeardown()
    {
        EncountEntityModel?.Destroy();
        base.OnTeardown();
    }
}
