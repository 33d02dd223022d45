using Engine;
using Vorn.Entity.Field;
using Vorn.Map;

namespace Vorn.InGame.Effects;

/// <summary>A transition in which the player still stands there while the map goes.</summary>
public abstract partial class PlayerCopyAnimation : EncountAnimation
{
    partial Node? entityParent { get; set; }

    /// <summary>Paint over the picture.</summary>
    partial SpriteView? coverRenderer { get; set; }
    protected partial Node? targetEntity { get; private set; }

    /// <summary>Whoever stands in front of the picture; null when he is on it.</summary>
    protected abstract FieldEntity? Copied(IEntityAccessor? entityAccessor);

    public override void SetSettingData(IEntityAccessor? entityAccessor, Node parent)
    {
        targetEntity = new Node("targetEntity", parent) { Active = false };
        Copied(entityAccessor)?.CopySerialOffset(targetEntity, false);
    }

    public override void Initialize()
    {
        base.Initialize();
        coverRenderer?.Sprite = Sprite;
        if (entityParent is not { } place || targetEntity is not { } target)
            return;
        target.Parent = place;
        target.Place = default;
        target.Scale = new(1);
        target.Active = true;
        SetLayer(place);
    }

    static void SetLayer(Node node)
    {
        foreach (var child in node.Children)
        {
            child.Layer = Layer.Effect;
            SetLayer(child);
        }
    }

    protected override void OnTeardown()
    {
        targetEntity?.Destroy();
        base.OnTeardown();
    }
}

/// <summary>The view draws back from the land, then falls into the place where the player stands.</summary>
public sealed partial class ScreenScaleAnimation : PlayerCopyAnimation
{
    /// <summary>The battle's ground over the whole clip.</summary>
    Curve? backgroundScale { get; set; }
    Curve? backgroundAlpha { get; set; }

    /// <summary>Set when the picture was taken without him.</summary>
    public partial FieldEntity? copyEntity { get; set; }

    protected override FieldEntity? Copied(IEntityAccessor? entityAccessor) => copyEntity;

    public override bool UpdateController(IBattleEncountAccessor? battle)
    {
        MovingGround.Show(battle, backgroundScale?.At(Progress) ?? 1, backgroundAlpha?.At(Progress) ?? 1);
        return IsOver;
    }
}

/// <summary>A boss: the ground of the battle rushes towards the viewer and comes to rest.</summary>
public sealed partial class BossAnimation : PlayerCopyAnimation
{
    Material? battleBackgroundMaterial { get; set; }
    Curve? battleBackgroundStrength { get; set; }

    Material? battleAfterMaterial,
        battleBeforeMaterial;
    partial SpriteView? battleBackground { get; set; }

    protected override FieldEntity? Copied(IEntityAccessor? entityAccessor) => entityAccessor?.GetPlayerEntity();

    public override void SetSettingData(IEntityAccessor? entityAccessor, Node parent)
    {
        base.SetSettingData(entityAccessor, parent);
        battleAfterMaterial = (Material?)battleBackgroundMaterial?.Clone();
        battleBeforeMaterial = null;
    }

    public override bool UpdateController(IBattleEncountAccessor? battle)
    {
        if (battleBackground is null)
        {
            battleBackground = battle?.GetBackGroundObject()?.Below<SpriteView>();
            if (battleBackground != null && battleAfterMaterial != null)
                (battleBeforeMaterial, battleBackground.Material) = (battleBackground.Material, battleAfterMaterial);
        }
        battleAfterMaterial?["_Strength"] = battleBackgroundStrength?.At(Progress) ?? 0;
        if (!IsOver)
            return false;
        if (battleBeforeMaterial != null)
            battleBackground?.Material = battleBeforeMaterial;
        return true;
    }
}
