using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>The figure of a monster.</summary>
public sealed partial class BattleEnemyEntity : BattleSpriteEntity
{
    /// <summary>Sizes of shadows, and the constants that tell how far below the feet they lie.</summary>
    static readonly (string Tag, string Key)[] shadows =
    [
        ("_Shadow_LL", "ENEMY_SHADOW_Y_LL"),
        ("_Shadow_L", "ENEMY_SHADOW_Y_L"),
        ("_Shadow_M", "ENEMY_SHADOW_Y_M"),
        ("_Shadow_S", "ENEMY_SHADOW_Y_S"),
    ];

    string currentShadowTag = "";

    public int monsterAssetId { get; set; }

    /// <summary>In front of all others.</summary>
    public bool isFrontDrawing { get; set; }

    /// <summary>It has a second picture, for when it hides or is in another mood.</summary>
    public bool HasOtherSide { get; set; }

    /// <summary>Its other side is seen.</summary>
    public bool IsTurned { get; private set; }

    public void Turn(bool isTurned, List<Condition> conditions)
    {
        if (!HasOtherSide || isTurned == IsTurned)
            return;
        IsTurned = isTurned;
        ChangeMotionListFromCondition(conditions, ConditionType.Non);
    }

    /// <summary>It has no other pose to strike with.</summary>
    public void LeanIntoBlow() => characterSR.Sway(characterSR.Height / 10f);

    public void SetShadowSprite(Sprite? sprite) => shadow?.Sprite = sprite;

    /// <summary>Lays the shadow where one of its size belongs.</summary>
    public void SettingShadow()
    {
        if (shadow is not { } below)
            return;
        string tag = TagOf(below.Sprite);
        below.Node.Place = tag == "" ? default : below.Node.Place with { Y = below.Node.Place.Y - (Depth(tag) - Depth(currentShadowTag)) };
        currentShadowTag = tag;
    }

    /// <summary>How many pixels below the feet a shadow lies.</summary>
    public static int ShadowDepth(Sprite? sprite) => Depth(TagOf(sprite));

    static string TagOf(Sprite? sprite) => Array.Find(shadows, s => sprite?.Name.Contains(s.Tag) == true).Tag ?? "";

    static int Depth(string tag) => Array.Find(shadows, s => s.Tag == tag).Key is { } key ? GameConstantIntUtility.GetValue1ByKey(key) : 0;

    public override void ChangeMotionListFromCondition(List<Condition> currentConditionList, ConditionType conditionType)
    {
        if (BattlePlugManager.Instance.InstantiateManager is not { } pictures)
            return;
        var form = BattleUtility.ReselectChangableCondition(currentConditionList, conditionType);
        if (ConditionUtility.GetMonsterAssetIdFromCondition(form) != 0)
            pictures.InitEnemyEntityFromCondition(this, form);
        else if (BattleUtility.CheckHaveCondition(currentConditionList, ConditionType.Mysteregg))
            pictures.InitEnemyEntityFromCondition(this, ConditionType.Mysteregg); // what is in there stays hidden
        else
            pictures.InitEnemyEntity(this, monsterAssetId);
        // A shrunken monster without a picture of its own is a small copy of itself.
        float size = form == ConditionType.Child && ConditionUtility.GetMonsterAssetIdFromCondition(form) == 0 ? .5f : 1;
        Node.Scale = new(MathF.CopySign(size, Node.Scale.X), size, 1);
        if (BattleUtility.IsBackAttack())
            characterSR.SetDirection(EntityMeshRenderer.Direction.Left);
    }

    public override void UpdateEntity()
    {
        if (AnimStateController.GetStandingState() == StandingState.Escape)
            isPlay = true;
        base.UpdateEntity();
    }

    public override void UpdateZPosition()
    {
        base.UpdateZPosition();
        if (isFrontDrawing)
            Node.Place = Node.Place with { Z = Node.Place.Z - maxLayerAfter };
    }
}
