/*
 * Joins the figure of a party member to its poses, shadow and condition signs. Each update runs
 * the base figure first, then hands new shadow movement to spriteAnimBattle, and then advances the
 * pose. When conditions change, InstantiateManager is asked for other motions; SetAnimSprite takes
 * in a set of pictures and restarts the pose if no victory loop is running.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>The figure of a member of the party, with what it holds.</summary>
public sealed partial class BattlePlayerEntity : BattleSpriteEntity
{
    readonly MoveOffsets moveShadowPos = new();
    /// <summary>
    /// Sum of the differences taken from moveShadowPos so far, because the pose is given the total
    /// and not the step.
    /// </summary>
    Vector3 shadowOffset;
    bool usesShadow = true;

    public partial BattleWeapon? battleWeaponRight { get; set; }
    public partial BattleWeapon? battleWeaponLeft { get; set; }
    public partial BattleShield? battleShield { get; set; }

    /// <summary>Its poses.</summary>
    public SpriteAnimBattle spriteAnimBattle
    {
        // Made at the first use and then kept, so characterSR and shadow must be set by then; a
        // shadow exchanged later would not be passed on.
        get
        {
            if (field != null)
                return field;
            field = new();
            field.Init(characterSR, shadow);
            return field;
        }
    }

    public int characterStatusId { get; set; }
    public int jobId { get; set; }

    /// <summary>Its place in the party.</summary>
    public int corpsIndex { get; set; }

    public void UseShadow() => usesShadow = true;

    /// <summary>
    /// Seen only at the next update that gets past the isPlay check, where the base class reads
    /// HasShadow.
    /// </summary>
    public void NotUseShadow() => usesShadow = false;

    /// <summary>Shows or hides the signs of its conditions, and the mirror images that one of them brings.</summary>
    public void UseConditionEffect(bool isUsed = true)
    {
        ShowConditionEffect(isUsed);
        // Each copy points to the next one, so the whole chain is walked until null.
        for (var copy = characterSR.copied; copy != null; copy = copy.copied)
            copy.Node.Active = isUsed;
    }

    public void NotUseConditionEffect() => UseConditionEffect(false);

    protected override bool HasShadow => usesShadow && base.HasShadow;

    /// <summary>New pictures begin a new pose, unless a victory is being celebrated.</summary>
    public void SetAnimSprite(IReadOnlyDictionary<string, Sprite?> set)
    {
        spriteAnimBattle.SetupSpriteAnimation(set);
        if (!IsPlayLooping())
            spriteAnimBattle.Play();
    }

    public bool IsPlayLooping() => spriteAnimBattle is { SelectedKey: CharacterMotionStructure.KeyWin, IsLoop: true };

    public void UpdateCharacterAnimation() => spriteAnimBattle.UpdateAnim();

    /// <summary>It has become somebody else to look at.</summary>
    public void SpriteChangeInit(int width, int height, Vector2 facePosition, Vector2 mouthPosition)
    {
        base.Init(width, height, facePosition, mouthPosition, true);
        // In a back attack the party looks right, while monsters are turned left.
        if (BattleUtility.IsBackAttack())
            characterSR.SetDirection(EntityMeshRenderer.Direction.Right);
    }

    public override void ChangeMotionListFromCondition(List<Condition> currentConditionList, ConditionType conditionType)
    {
        InstantiateManager.ChangePlayerMotions(
            this,
            characterStatusId,
            jobId,
            BattleUtility.ReselectChangableCondition(currentConditionList, conditionType)
        );
        ConditionEffectEntityController?.SelectedCharaSize(currentConditionList, conditionType);
    }

    /// <summary>
    /// Only stores the way; the shadow moves in UpdateEntity. A new value replaces the earlier one
    /// of the same mover.
    /// </summary>
    public void UpdateShadowMovePos(MovePostionType type, Vector3 pos) => moveShadowPos[type] = pos;

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        // The base method makes the same check, but its return ends only itself, so poses need
        // their own to stand still.
        if (!isPlay && !IsForceUpdate())
            return;
        // If a mover goes from 0 to 3 and then to 5, Take gives 3 and then 2, and shadowOffset
        // reads 3 and then 5. Without a change the pose is not told again.
        if (moveShadowPos.Take() is { } way)
            spriteAnimBattle.SetShadowAdjustPosition(shadowOffset += way);
        UpdateCharacterAnimation();
    }
}
