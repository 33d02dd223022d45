using Engine;
using Vorn.Camera;
using Vorn.Systems;

namespace Vorn.InGame.Effects;

/// <summary>What a transition asks of the screen.</summary>
public interface IEncountEffectCallback
{
    void ShowDisplay();
    void AnimationFinished();
    void BattleAwake();
}

/// <summary>One transition: it waits for its battle, plays, lets everybody take his place there and begins the fight.</summary>
public sealed partial class EncountEffectController
{
    enum AnimState
    {
        None,
        Init,
        Ready,
        Animation,
        InBattle,
        Finish,
    }

    readonly IEncountEffectCallback callbackAccessor;
    readonly StateMachine<AnimState> state = new();
    IBattleEncountAccessor? battleAccessor;

    partial EncountAnimation? animation { get; set; }

    /// <summary>True between transitions.</summary>
    public bool IsCompleted { get; private set; } = true;

    public EncountEffectController(IEncountEffectCallback callbackAccessor)
    {
        this.callbackAccessor = callbackAccessor;
        state.Add(AnimState.None);
        state.Add(
            AnimState.Init,
            () => ShowInBattle(false),
            () =>
            {
                animation?.Initialize();
                state.Change(AnimState.Ready);
            }
        );
        state.Add(AnimState.Ready, null, () =>
        {
            if (battleAccessor != null)
                state.Change(AnimState.Animation);
        });
        state.Add(
            AnimState.Animation,
            () => animation?.StartAnimation(),
            () =>
            {
                if (animation?.UpdateController(battleAccessor) != false)
                    state.Change(AnimState.InBattle);
            }
        );
        state.Add(
            AnimState.InBattle,
            () => battleAccessor?.StartInBattleAnim(),
            () =>
            {
                if (battleAccessor?.IsEndInBattle() != false)
                    state.Change(AnimState.Finish);
            }
        );
        state.Add(AnimState.Finish, null, () => state.Change(AnimState.None), Finish);
        state.Change(AnimState.None);
    }

    public void SetAnimation(EncountAnimation next)
    {
        animation = next;
        next.SetEnabled(false);
        next.DelegateBattleAwake = callbackAccessor.BattleAwake;
        IsCompleted = false;
        state.Change(AnimState.Init);
    }

    public void Update() => state.Update();

    /// <summary>A battle to which nothing led begins at once.</summary>
    public void BattleReady(IBattleEncountAccessor accessor)
    {
        battleAccessor = accessor;
        if (state.Current != AnimState.None)
            return;
        IsCompleted = false;
        callbackAccessor.BattleAwake();
        state.Change(AnimState.InBattle);
    }

    /// <summary>The picture takes the place of the map. False while it is not ready.</summary>
    public bool Show()
    {
        if (state.Current != AnimState.Ready)
            return false;
        animation?.SetEnabled(true);
        callbackAccessor.ShowDisplay();
        return true;
    }

    void Finish()
    {
        ShowInBattle(true);
        callbackAccessor.AnimationFinished();
        battleAccessor?.StartBattle();
        battleAccessor = null;
        animation?.Node.Destroy();
        animation = null;
        IsCompleted = true;
    }

    /// <summary>The parts of a transition are seen by its own camera, not by that of the battle.</summary>
    static void ShowInBattle(bool on)
    {
        if (CommonCamera.Instance?.CameraBattle is { } camera)
            camera.Mask = on ? camera.Mask | 1 << (int)Layer.Effect : camera.Mask & ~(1 << (int)Layer.Effect);
    }
}
