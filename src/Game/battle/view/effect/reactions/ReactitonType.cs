/*
 * Turns the kind of a reaction, as an effect's settings name it, into the object that carries it
 * out. The enum lists the kinds, and Create, a part of ReactionProvider, holds the one table that
 * ties a kind to its class. A new object gets nothing through its constructor, so settings,
 * attacker and targets have to reach it before its start, update and end steps use them. A new
 * kind needs both a name in the enum and an arm in Create; with the name alone the code still
 * compiles, and Create throws when it is asked for it.
 */
namespace Vorn.Battle.Effect;

/// <summary>What can happen to others while an effect plays.</summary>
public enum ReactitonType
{
    /// <summary>
    /// The members have no written values, so each one counts on from its neighbour: CameraShake is
    /// 0, CameraShakeStop 1, DamageColor 2, and WallDissolve at the end 46. A name put in between
    /// moves all later ones up by one, which changes the meaning of a kind that is kept as a
    /// number. New names at the end leave the others as they are.
    /// </summary>
    CameraShake, CameraShakeStop, DamageColor, MultiplicationColor, AdditionalColor, NegativePositive, BlendMode, Mosaic, MultiSprite, Raster, Cutting, Curve, Preset, OverrideColor, MoveCharaProg, MoveEffect,
    Sprite, DirectSprite, Unique, MoveEntity, EnemyChangeSprite, CreateTemplate, ChangeBackGround, Follow, MoveCharaV2, HollowColor, Afterimage, Zpos, TargetMove, WhiteOut, CaracterMask, MoveCharaMulti,
    CharaReverse, CharaVoltex, MoveCharaRandom, MoveCharaV2Target, Dissolve, Dice, Rotation, Offset, ShakeEntity, PlaySe, SwitchBgSprite, AlwaysUpdatingSprite, MoveCharaV2IgnoreSelfTarget, ConditionEffectView, WallDissolve,
}

static partial class ReactionProvider
{
    /// <summary>
    /// Each call makes a new object, which matters because reactions keep state of their own
    /// between updates, such as start places and elapsed times; a shared one would mix two effects.
    /// Names and classes do not always match: Mosaic gives EffectReactionDotSize, and Raster gives
    /// EffectReactionRasterBackGround though it also works on figures. A number outside the enum
    /// ends in ArgumentOutOfRangeException.
    /// </summary>
    internal static EffectReaction Create(ReactitonType type) => type switch
    {
        ReactitonType.CameraShake => new EffectReactionShake(),
        ReactitonType.CameraShakeStop => new EffectReactionShakeStop(),
        ReactitonType.DamageColor => new EffectReactionDamageColor(),
        ReactitonType.MultiplicationColor => new EffectReactionMultiplicationColor(),
        ReactitonType.AdditionalColor => new EffectReactionAddColor(),
        ReactitonType.NegativePositive => new EffectReactionNegativePositive(),
        ReactitonType.BlendMode => new EffectReactionBlendMode(),
        ReactitonType.Mosaic => new EffectReactionDotSize(),
        ReactitonType.MultiSprite => new EffectReactionMultiSprite(),
        ReactitonType.Raster => new EffectReactionRasterBackGround(),
        ReactitonType.Cutting => new EffectReactionCutting(),
        ReactitonType.Curve => new EffectReactionCurve(),
        ReactitonType.Preset => new EffectReactionPreset(),
        ReactitonType.OverrideColor => new EffectReactionOverrideColor(),
        ReactitonType.MoveCharaProg => new EffectReactionCharaMovePosition(),
        ReactitonType.MoveEffect => new EffectReactionEffectMovePosition(),
        ReactitonType.Sprite => new EffectReactionSprite(),
        ReactitonType.DirectSprite => new EffectReactionDirectSprite(),
        ReactitonType.Unique => new EffectReactionUnique(),
        ReactitonType.MoveEntity => new EffectReactionEntityMovePosition(),
        ReactitonType.EnemyChangeSprite => new EffectReactionEnemyChangeSprite(),
        ReactitonType.CreateTemplate => new EffectReactionCreateTemplate(),
        ReactitonType.ChangeBackGround => new EffectReactionChangeBg(),
        ReactitonType.Follow => new EffectReactionFollow(),
        ReactitonType.MoveCharaV2 => new EffectReactionMoveCharaV2(),
        ReactitonType.HollowColor => new EffectReactionHollowColor(),
        ReactitonType.Afterimage => new EffectReactionAfterimage(),
        ReactitonType.Zpos => new EffectReactionZpos(),
        ReactitonType.TargetMove => new TargetMove(),
        ReactitonType.WhiteOut => new EffectReactionEntityWhiteOut(),
        ReactitonType.CaracterMask => new EffectReactionCaracterMask(),
        ReactitonType.MoveCharaMulti => new EffectReactionMoveCharaMulti(),
        ReactitonType.CharaReverse => new EffectReactionAddCharaReverse(),
        ReactitonType.CharaVoltex => new EffectReactionMoveCharaVortex(),
        ReactitonType.MoveCharaRandom => new EffectReactionMoveCharaRandom(),
        ReactitonType.MoveCharaV2Target => new EffectReactionMoveCharaV2Target(),
        ReactitonType.Dissolve => new EffectReactionDissolve(),
        ReactitonType.Dice => new EffectReactionDice(),
        ReactitonType.Rotation => new EffectReactionRotation(),
        ReactitonType.Offset => new EffectReactionOffset(),
        ReactitonType.ShakeEntity => new EffectReactionShakeEntity(),
        ReactitonType.PlaySe => new EffectReactionPlaySe(),
        ReactitonType.SwitchBgSprite => new EffectReactionSwitchBgSprite(),
        ReactitonType.AlwaysUpdatingSprite => new EffectReactionAlwaysUpdatingSprite(),
        ReactitonType.MoveCharaV2IgnoreSelfTarget => new EffectReactionMoveCharaV2IgnoreSelfTarget(),
        ReactitonType.ConditionEffectView => new EffectReactionConditionEffectView(),
        ReactitonType.WallDissolve => new EffectReactionWallDissolve(),
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };
}
