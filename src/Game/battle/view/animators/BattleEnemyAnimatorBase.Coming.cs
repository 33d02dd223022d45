/*
 * Brings a monster into the fight and lets it flash before a strike. InBattle picks the way in
 * from inTypeId: it moves the node, slides the texture offset, hands over to one of the two
 * emergence states, or arrives at once. Movement runs through Move, which advances the time it
 * shares with the base class; the emergences and the flashing count in animTime instead. The ways
 * in end in Arrive, which sets the standing state to Idle. Slide also serves a monster that
 * leaves, and tells the two cases apart by the state DownStart.
 */
using System.Numerics;
using Engine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

// How a monster comes in, announces that it will strike, and moves.
partial class BattleEnemyAnimatorBase
{
    const string TempPropertyBeforeAttack = "BeforeAttack",
        colorStepVerticalKey = "_ColorStepVertical";

    /// <summary>Until it is drawn, a boss is a blot of these tones, which are at home by night and on paper.</summary>
    static readonly Color ink = Color.FromBytes(58, 36, 48),
        dusk = Color.FromBytes(105, 73, 127);

    const float slideHeight = 1.5f,
        fallHeight = 105,
        bossHeight = 128;
    static readonly Prop colorStepVertical = colorStepVerticalKey,
        color1 = "_Color1",
        color2 = "_Color2",
        colorWeight = "_ColorWeight",
        colorSpeed = "_ColorSpeed";

    MonsterInType inTypeId;

    /// <summary>The picture slides through its own frame in place of the monster.</summary>
    bool isOffSetMove;
    /// <summary>
    /// SlideSetting fills both ends of the slide, and Slide blends between them.
    /// </summary>
    Vector2 startOffset,
        goalOffset;
    /// <summary>
    /// The shadow's place when the entry began. Move counts from it, so the shift is not added up
    /// frame by frame.
    /// </summary>
    Vector3 groundedShadow;
    int flashingCount;

    float Part(float speed)
    {
        time += Clock.Delta * speed;
        return Math.Clamp(time / maxTime, 0, 1);
    }

    void Move(float speed)
    {
        float t = Part(speed);
        if (isOffSetMove)
        {
            Slide(t);
            return;
        }
        // The shadow is shifted by the height still to fall: from 105 up it begins 105 below its
        // own place, is 52.5 below it at half time, and ends with no shift.
        Place = Vector3.Lerp(startPos, goalPos, t);
        if (BattleEnemyEntity.shadow is { } shadow && startPos.Y != goalPos.Y)
            shadow.Node.Place = groundedShadow + new Vector3(0, goalPos.Y - Place.Y, 0); // it waits on the ground
        if (Vector3.Distance(Place, goalPos) < 1e-5f)
            Arrive();
    }

    void Slide(float t)
    {
        bool leaves = GetState() == Management.SpriteEntityState.DownStart;
        if (!leaves)
            Place = goalPos;
        Figure.TextureOffset = Vector2.Lerp(startOffset, goalOffset, t);
        if (t < 1)
            return;
        // While t stays at 1 this branch runs again on each update, and EndSlideOut counts its
        // pause that way.
        if (leaves)
        {
            EndSlideOut();
            return;
        }
        if (BattleEnemyEntity.shadow is { } shadow)
            shadow.MeshRenderer.Enabled = true;
        isOffSetMove = false;
        Arrive();
    }

    /// <summary>
    /// The offset found here is the resting one: an entry ends at it, a departure begins at it.
    /// </summary>
    void SlideSetting(Vector2 way, bool leaves)
    {
        isOffSetMove = true;
        if (BattleEnemyEntity.shadow is { } shadow)
            shadow.MeshRenderer.Enabled = false;
        var now = Figure.TextureOffset;
        (startOffset, goalOffset) = leaves ? (now, now + way) : (now + way, now);
        // An entry gets its time reset by MoveSetting in InBattle. A departure must do it here, or
        // a time left over from an earlier movement would end the slide at once.
        if (leaves)
            time = 0;
        Figure.TextureOffset = startOffset;
    }

    void InBattle()
    {
        (startPos, goalPos, groundedShadow) = (Place, Place, BattleEnemyEntity.shadow?.Node.Place ?? default);
        float half = BattleUtility.GetScreenWidthHalf();
        switch (inTypeId)
        {
            case MonsterInType.SideConcurrent:
                startPos.X -= half;
                break;
            case MonsterInType.SideSpread:
                // The nearer to the middle a monster stands, the further out it begins. With a
                // half width of 200, one at -50 starts 500 to the left, one at 150 only 300. Both
                // need the same time, so the first moves faster.
                startPos.X -= half + 2 * (half - MathF.Abs(startPos.X));
                break;
            case MonsterInType.Up:
                startPos.Y += fallHeight;
                break;
            case MonsterInType.Under:
                SlideSetting(new(0, slideHeight), false);
                break;
            case MonsterInType.Horizontal:
                SlideSetting(new(slideHeight, 0), false);
                break;
            // The two emergences count in animTime and leave the figure where it stands, so they
            // return before time and Place are set below.
            case MonsterInType.Dissolve:
                BattleEnemyEntity.AnimStateController.SetStandingState(StandingState.Emergence);
                return;
            case MonsterInType.DissolveBoss:
                BattleEnemyEntity.AnimStateController.SetStandingState(StandingState.EmergenceBoss);
                return;
            default:
                Arrive();
                return;
        }
        MoveSetting();
        Place = startPos;
    }

    /// <summary>
    /// Shared by Emergence and Revive; both count on alpha starting at 0 for figure and shadow
    /// alike.
    /// </summary>
    void BeginFadeIn()
    {
        SetBoth(dissolveColor, new Color(1, 1, 1, 0));
        SetBoth(alpha, 0);
        animTime = 0;
    }

    void UpdateEmergence()
    {
        animTime += Clock.Delta;
        SetBoth(alpha, Math.Min(animTime, 1));
        if (animTime > fadeTime)
            Arrive();
    }

    /// <summary>A dark shape that fills with colour from its feet.</summary>
    void EmergenceBoss()
    {
        Figure.SetColor(dissolveColor, ink);
        Figure.SetFloat(alpha, 0);
        Figure.SetDisovleType(EntityMeshRenderer.DissovleTexType.Emergence);
        animTime = 0;
    }

    void UpdateEmergenceBoss()
    {
        animTime += Clock.Delta;
        // The taller the picture, the slower its tone changes: after one second light is 1 at a
        // height of 128, but .5 at 256.
        float t = Math.Min(animTime, 1),
            light = t / (Figure.Height / bossHeight);
        Figure.SetColor(dissolveColor, Color.Lerp(ink, dusk, light));
        Figure.SetFloat(alpha, t);
        // Being fully visible is not enough: the boss stays in this state until at least one
        // player unit is idle as well.
        if (
            animTime <= fadeTime
            || !Array.Exists(BattlePlugManager.Instance.GetPlayerUnits(), p => p.GetAnimStateController()?.IsIdle() == true)
        )
            return;
        Figure.SetDisovleType(EntityMeshRenderer.DissovleTexType.Down);
        Arrive();
    }

    /// <summary>Before it strikes it flashes twice.</summary>
    void MoveFront()
    {
        SaveLook();
        Flash(true);
        Figure.SetFloat(colorSpeed, 0);
        (animTime, flashingCount) = (0, 0);
    }

    void SaveLook()
    {
        if (Figure.SavedTempShaderProperty(TempPropertyBeforeAttack))
            return; // what is seen now is no look of its own
        foreach (var key in (ReadOnlySpan<Prop>)[colorStepVertical, colorWeight, colorSpeed])
            Figure.AddTempShaderProperty(TempPropertyBeforeAttack, key.ToString(), Figure.GetFloat(key));
        foreach (var key in (ReadOnlySpan<Prop>)[color1, color2])
            Figure.AddTempShaderProperty(TempPropertyBeforeAttack, key.ToString(), Figure.GetColor(key));
    }

    /// <summary>
    /// Switching off only takes the weight to 0 and leaves the two colours as they are. SaveLook
    /// has to run before the first flash, or the monster's own values are overwritten unsaved.
    /// </summary>
    void Flash(bool isOn)
    {
        Figure.SetFloat(colorWeight, isOn ? 1 : 0);
        if (!isOn)
            return;
        Figure.SetFloat(colorStepVertical, 1);
        Figure.SetColor(color1, Color.White);
        Figure.SetColor(color2, Color.Black);
    }

    void UpdateMoveFront()
    {
        animTime += Clock.Delta;
        if (animTime >= BattleConstants.EnemyFlashingTime)
        {
            // The remainder is carried over, so the rhythm does not drift with the frame rate. One
            // update counts at most one period.
            animTime -= BattleConstants.EnemyFlashingTime;
            flashingCount++;
        }
        if (flashingCount < BattleConstants.EnemyFlashingMaxCount)
        {
            // Lit in the first half of a period, unlit in the second.
            Flash(animTime < BattleConstants.EnemyFlashingTime / 2);
            return;
        }
        isAnimEnd = true;
        // Without this the monster would keep the black and white colours and the colour speed of
        // 0 that MoveFront gave it.
        Figure.ReturnTempShaderProperty(TempPropertyBeforeAttack);
        Arrive();
    }
}
