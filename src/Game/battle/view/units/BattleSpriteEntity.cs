using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Entity;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>Who moves a unit's figure away from its place; all their ways add up.</summary>
public enum MovePostionType
{
    Rivodido,
    Event,
}

/// <summary>The figure of a unit in battle: its picture and shadow, what is done with them, and the numbers over it.</summary>
public abstract partial class BattleSpriteEntity : Entities
{
    readonly MoveOffsets movePos = new();

    /// <summary>Heights from -200 to 200 are depths from -10 to 10.</summary>
    public float maxlayerBefore = 200,
        maxLayerAfter = 10;

    /// <summary>It moves; otherwise only its numbers do.</summary>
    public bool isPlay { get; set; } = true;

    /// <summary>Behind everybody else.</summary>
    public bool isBack { get; set; }
    public BattleUnitData.SideAttackDirection startSideAttackDirection { get; set; } = BattleUnitData.SideAttackDirection.NoSideAttack;

    public partial EntityMeshRenderer characterSR { get; set; }
    public partial EntityMeshRenderer? shadow { get; set; }
    public partial EntityShake EntityShake { get; set; }
    public partial AnimStateController AnimStateController { get; set; }

    /// <summary>Oldest first; only that one is seen.</summary>
    [MayBeEmpty]
    public LiveList<ViewDamageEntity> viewDamageEntities { get; } = new();

    public override int GetUpdateAttribute() => EntityUpdateAttribute.Battle;

    public BattleAnimatorBase GetAnimator() => AnimStateController.GetAnimator();

    public bool IsForceUpdate() => AnimStateController.IsForceAnimation;

    public void SetPlay(bool value) => isPlay = value;

    public void SetBack(bool value) => isBack = value;

    public virtual void Init(int width, int height, Vector2 facePosition, Vector2 mouthPosition, bool isPlayer)
    {
        InitSigns();
        SetSize(width, height, facePosition, mouthPosition);
    }

    public void SetSize(int width, int height, Vector2 facePosition, Vector2 mouthPosition)
    {
        characterSR.Init(width, height);
        (characterSR.FacePosition, characterSR.MouthPosition) = (facePosition, mouthPosition);
    }

    public void SetSprite(Sprite? sprite) => characterSR.Sprite = sprite;

    /// <summary>Sharp again, as it was made.</summary>
    public void RestoreMosaic() => characterSR.SetInt("_MosaicBlock", characterSR.MosaicBlock);

    /// <summary>Its looks follow the conditions that it has.</summary>
    public virtual void ChangeMotionListFromCondition(List<Condition> currentConditionList, ConditionType conditionType) { }

    public void SetViewDamage(ViewDamageEntity view)
    {
        viewDamageEntities.Add(view);
        ShowOldestNumber();
    }

    void ShowOldestNumber()
    {
        if (viewDamageEntities.Count > 0 && viewDamageEntities[0] is null)
            viewDamageEntities.RemoveAt(0);
        for (int i = 0; i < viewDamageEntities.Count; i++)
            if (viewDamageEntities[i] is { } view)
                view.Node.Active = i == 0;
    }

    public void UpdateMovePos(MovePostionType type, Vector3 pos) => movePos[type] = pos;

    public Vector3 GetMovePos(MovePostionType type) => movePos[type];

    public Vector3 GetTotalMovePos() => movePos.Sum;

    /// <summary>Depth for each unit of height.</summary>
    public float ZDotValue() => maxLayerAfter / maxlayerBefore;

    public override void UpdateEntity()
    {
        ShowOldestNumber();
        if (!isPlay && !IsForceUpdate())
            return;
        AnimStateController.UpdateEntity();
        characterSR.Breathes = AnimStateController.IsAtEase;
        characterSR.UpdateMesh();
        if (Node.HasMoved)
        {
            UpdateZPosition();
            Node.HasMoved = false;
        }
        if (shadow is { } below)
            below.Node.Active = HasShadow;
        if (movePos.Take() is { } way)
            Node.Place += way;
    }

    /// <summary>Whoever is seen and stands on the ground has one.</summary>
    protected virtual bool HasShadow =>
        characterSR is { Node: { Active: true, Place: { X: 0, Y: 0 } }, MeshRenderer.Enabled: true }
        && !BattleUtility.IsShaderAlphaZero(characterSR);

    /// <summary>Whoever stands lower is nearer.</summary>
    public virtual void UpdateZPosition()
    {
        float depth = Node.Place.Y * ZDotValue();
        Node.Place = Node.Place with { Z = isBack && depth < 0 ? 1 : depth };
    }

    /// <summary>Ways of several movers, of which each replaces its own.</summary>
    protected sealed class MoveOffsets
    {
        readonly Vector3[] ways = new Vector3[Enum.GetValues<MovePostionType>().Length];
        Vector3 taken;

        public Vector3 this[MovePostionType type]
        {
            get => ways[(int)type];
            set => ways[(int)type] = value;
        }
        public Vector3 Sum
        {
            get
            {
                var sum = Vector3.Zero;
                foreach (var way in ways)
                    sum += way;
                return sum;
            }
        }

        /// <summary>What has changed since it was last asked for; null for nothing.</summary>
        public Vector3? Take()
        {
            var (sum, before) = (Sum, taken);
            if (Vector3.Distance(sum, before) < 1e-5f)
                return null;
            taken = sum;
            return sum - before;
        }
    }
}
