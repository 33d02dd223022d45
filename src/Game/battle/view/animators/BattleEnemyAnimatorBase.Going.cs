/*
 * Takes a monster out of the fight and brings it back. DownStart looks at Way and begins a
 * farewell effect, a slide or a dissolve; UpdateDownStart looks at Way again and carries that on
 * until it changes to Down, which hides the meshes. Escape fades out to the same end. Revive shows
 * the meshes again and leaves the fading to a coroutine that runs beside the state machine. The
 * two switches over Way belong together: a new way of disappearing needs a fitting branch in both.
 */
using Engine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using State = Vorn.Management.SpriteEntityState;

namespace Vorn.Battle;

// How a monster falls, flees, and comes back.
partial class BattleEnemyAnimatorBase
{
    const float slideOutWait = .5f;

    /// <summary>
    /// isWait holds Dissolve back while it is set. isFlashing marks the first part of
    /// BossFlashEffect, before the dissolve.
    /// </summary>
    bool isWait,
        isFlashing;
    float seWaitTime;

    public override void SetIsWaitStaging(bool isWait) => this.isWait = isWait;

    /// <summary>
    /// With no monster data the id counts as 0, and an id that the enum does not define becomes
    /// Default.
    /// </summary>
    MonsterDisappearType Way =>
        (MonsterDisappearType)(monster?.DisappearTypeId ?? 0) is var way && Enum.IsDefined(way) ? way : MonsterDisappearType.Default;
    bool IsBoss => Way is MonsterDisappearType.BossDefault or MonsterDisappearType.BossFlashEffect;

    void DownStart()
    {
        // A figure that cannot be seen has nothing to fade, so it skips effect, sound and
        // dissolve.
        if (BattleUtility.IsShaderAlphaZero(Figure))
        {
            ChangeState(State.Down);
            return;
        }
        switch (Way)
        {
            case MonsterDisappearType.Unique:
                AudioManager.Bind(audio => audio.Stop(BgmChannel.Secondary));
                PlayFarewell(GameConstantIntUtility.GetValue1ByKey(BattleConstants.LAST_BOSS_DOWN_EFFECT_ID));
                break;
            case MonsterDisappearType.SlideToLeft:
                SlideSetting(new(0, slideHeight), true);
                return;
            case MonsterDisappearType.BossFlashEffect:
                // The sound waits as well: this branch returns, and UpdateDownStart plays it when
                // the effect has ended.
                isFlashing = true;
                PlayFarewell(BattleProviderManager.GetSerialBattleUtility().GetBossFlashDisappearEffectId());
                return;
            default:
                BeginDissolve();
                break;
        }
        PlayDisappearance();
    }

    void PlayDisappearance() =>
        BattleUtility.PlaySe(BattleUtility.GetDisappearSeId((int)Way), BattleUtility.GetSePosition(BattleEnemyEntity.Node.WorldPlace));

    void UpdateDownStart()
    {
        switch (Way)
        {
            case MonsterDisappearType.Unique:
                if (!IsFarewellPlaying())
                    ChangeState(State.Down);
                break;
            case MonsterDisappearType.SlideToLeft:
                Move(1);
                break;
            // Once isFlashing is cleared this case no longer matches, and the following updates
            // fall through to Dissolve.
            case MonsterDisappearType.BossFlashEffect when isFlashing:
                if (IsFarewellPlaying())
                    break;
                isFlashing = false;
                PlayDisappearance();
                BeginDissolve();
                break;
            default:
                Dissolve();
                break;
        }
    }

    /// <summary>
    /// Called on repeated updates after the slide is complete. It adds up half a second before
    /// Down, then clears both fields so that a later slide begins afresh.
    /// </summary>
    void EndSlideOut()
    {
        seWaitTime += Clock.Delta;
        if (seWaitTime < slideOutWait)
            return;
        (isOffSetMove, seWaitTime) = (false, 0);
        ChangeState(State.Down);
    }

    /// <summary>
    /// Additive drawing is turned off first, since Critical uses the same tint properties with it
    /// turned on.
    /// </summary>
    void BeginDissolve()
    {
        Figure.SetInt(isAddition, 0);
        Figure.DisableKeyword(addition);
        Figure.SetFloat(tintWeight, 1);
        SetBoth(dissolveColor, new Color(1, 1, 1, 0));
        if (IsBoss)
        {
            Shake.Play(.2f, 1, 0, 0);
            basePos = Place;
        }
        animTime = 0;
    }

    /// <summary>
    /// A boss sinks by half its height while it fades. With bounds 101 high the half is cut to 50,
    /// so it is 25 lower at half time. Y is counted from basePos and does not add up, while X is
    /// taken as it stands.
    /// </summary>
    void Dissolve()
    {
        if (isWait)
            return;
        animTime += Clock.Delta;
        float length = IsBoss ? BattleConstants.BossDisappearanceTime : BattleConstants.DisappearanceTime;
        if (IsBoss)
            Place = new(Place.X, basePos.Y - (int)(Figure.bounds.Y / 2) * animTime / length, 0);
        Figure.SetColor(tintColor, BattleConstants.DisappearanceColor);
        SetBoth(alpha, Math.Max(1 - animTime / length, 0));
        if (animTime <= length)
            return;
        Shake.Stop();
        ChangeState(State.Down);
    }

    void Escape()
    {
        animTime = 0;
        SetBoth(dissolveColor, new Color(1, 1, 1, 0));
    }

    void UpdateEscape()
    {
        animTime += Clock.Delta;
        SetBoth(alpha, Math.Max(1 - animTime, 0));
        if (animTime <= fadeTime)
            return;
        // Down hides the meshes before the standing state goes back to Idle.
        ChangeState(State.Down);
        Arrive();
    }

    void Down()
    {
        Figure.MeshRenderer.Enabled = false;
        if (BattleEnemyEntity.shadow is { } shadow)
            shadow.MeshRenderer.Enabled = false;
    }

    /// <summary>It fades in by itself, whatever it does meanwhile.</summary>
    void Revive()
    {
        Shake.Stop();
        BeginFadeIn();
        Figure.SetFloat(tintWeight, 0);
        Figure.MeshRenderer.Enabled = true;
        if (BattleEnemyEntity.shadow is { } shadow)
            shadow.MeshRenderer.Enabled = shadow.Sprite != null;
        // Run on the figure and not as a state's update, so that a change of state does not break
        // off the fading.
        BattleEnemyEntity.Run(FadeIn());
        BattleEnemyEntity.AnimStateController.SetIdleAnimState(IdleAnimState.Idle);
    }

    IEnumerator<Wait> FadeIn()
    {
        for (float t = 0; t <= fadeTime; t += Clock.Delta)
        {
            // A monster that falls again is faded out by Dissolve; going on here would raise the
            // alpha against it.
            if (GetState() is State.DownStart or State.Down)
                yield break;
            SetBoth(alpha, Math.Min(t, 1));
            yield return Wait.Frame;
        }
        // The loop can end with its last step short of 1, so full alpha is set once more.
        SetBoth(alpha, 1);
    }

    /// <summary>The effect with which it ends, while that plays.</summary>
    PlayEffect? playEffectDown;

    /// <summary>
    /// With id 0 no effect is made, and IsFarewellPlaying is then false at the first update, so the
    /// fall goes on without a pause.
    /// </summary>
    void PlayFarewell(int effectId)
    {
        if (effectId == 0)
            return;
        LiveList<BattleSpriteEntity> itself = new();
        itself.Add(BattleEnemyEntity);
        playEffectDown = new();
        playEffectDown.Init(effectId, BattleEnemyEntity, itself);
    }

    bool IsFarewellPlaying()
    {
        playEffectDown?.Update();
        // A missing effect gives null here, which also counts as ended; only a plain false keeps
        // it.
        if (playEffectDown?.IsEnd() != false)
            playEffectDown = null;
        return playEffectDown != null;
    }
}
