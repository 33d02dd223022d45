using Engine;

namespace Vorn.Battle.Effect;

/// <summary>What a reaction changes: whoever is hit, the ground, a part of the effect, or whoever acts.</summary>
public enum TargetType
{
    Entity,
    Background,
    Object,
    Attacker,
}

/// <summary>The settings of a reaction. Each kind reads the few that concern it.</summary>
public sealed partial class EffectProperty : Record
{
    // When it runs. Times are seconds.
    /// <summary>Begins anew at its end.</summary>
    public bool isRepert;

    /// <summary>Only for the first target.</summary>
    public bool isUnique;

    /// <summary>What it changed stays.</summary>
    public bool isNotReset;

    /// <summary>The effect stays until it is played again, and is then undone.</summary>
    public bool isNotDestoryEffect;

    /// <summary>Reactions before this one that concern the attacker run for the first two targets only.</summary>
    public bool isNotDestoryDuplicateEffect;
    public bool offUsePlayTime,
        offUseDelayTime;
    public float delayTime,
        playTime = 1;

    /// <summary>How strong it is over its time.</summary>
    public Curve fade = new((0, 1));

    public TargetType targetType;
    public partial Node? targetObject { get; set; }

    // Looks.
    public ShaderProperty shaderProperty = new();
    public BackGroundProperty backGroundProperty = new();
    public MultiSpriteProperty multiSpriteProperty = new();
    public RasterStatus rasterStatus = new();
    public CharacterMaskProperty characterMaskProperty = new();
    public DissolveProperty dissolveProperty = new(),
        wallDissolveProperty = new();
    public AfeterImageProperty afterImageProperty = new();
    public CharaReverseProperty charaReverseProperty = new();
    public ConditionEffectViewProperty conditionEffectViewProperty = new();

    /// <summary>A white-out runs backwards.</summary>
    public bool isReverse;

    /// <summary>How dark the ground gets, 0 to 1.</summary>
    public float backGroundDarknessRatio;
    public CameraProperty cameraProperty = new();

    // Pictures.
    public MotionType motion;

    /// <summary>The attacker is mirrored while it runs.</summary>
    public bool isSpriteReverse;
    public bool isUpdateSpriteImmidiately;
    public partial Sprite? changeSprite { get; set; }

    /// <summary>Six faces of a die, and which of the act's dice it is.</summary>
    public LiveList<Sprite> diceSprites = new();
    public int dicePosition;

    // Movements.
    public MoveProperty moveProperty = new();
    public MoveCharaV2Property moveCharaV2Property = new();
    public MoveCharaV2IgnoreSelfTargetProperty moveCharaV2IgnoreSelfTargetProperty = new();
    public TargetMoveProperty targetMoveProperty = new();
    public MoveCharaMultiSetting moveCharaMultiSetting = new();
    public MoveCharaVortexProperty moveCharaVortexProperty = new();
    public MoveCharaRandomProperty moveCharaRandomProperty = new();

    // Parts of the effect.
    public CruveProperty cruveProperty = new();
    public CreateTemplateProperty createTemplateProperty = new();
    public FollowProperty followProperty = new();

    /// <summary>Whatever comes from the other side is not mirrored.</summary>
    public bool isFixedFxRenderer;

    // What lies beyond the figures.
    /// <summary>The name of a step that only a few effects need.</summary>
    public string uniqueName = "";
    public int changeBgId,
        changeSeId,
        switchSpriteIndex;

    /// <summary>The ground changes while it is dark.</summary>
    public bool isFade;
}
