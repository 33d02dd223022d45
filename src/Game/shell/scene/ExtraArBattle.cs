/*
 * Runs one fight of the bestiary as a state of its scene. For has to name the company and the
 * camera view first; StateInit then turns the picture over to the battle and starts Begin, which
 * waits until the company's instances are loaded before the battle starts. StateUpdate carries the
 * fight on until IsOver, and StateExit leaves the battle and gives the picture back to the field
 * and the UI cameras.
 */
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Interpreter;
using Vorn.UI;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>A fight of the bestiary, over its usual ground or over the picture of a camera.</summary>
public sealed partial class ExtraArBattle : SubSceneBase, ISceneStateProcess<State>
{
    Company? company;
    CameraView? view;
    /// <summary>
    /// True while the camera's picture stands in place of the ground. For reads it once from the
    /// view, and from then on it only turns false, so a camera that comes back in the middle of a
    /// fight is not taken up again.
    /// </summary>
    bool isBeforeCamera;

    partial BattleController battleController { get; set; }

    public bool IsOver => battleController.IsBattleEnd();

    public override void CreateInstance() => battleController.CreateInstance();

    /// <summary>To be said before the state is entered.</summary>
    public void For(Company company, CameraView view) => (this.company, this.view, isBeforeCamera) = (company, view, view.IsSeen);

    public void StateInit(State state)
    {
        FrontRenderTarget.SetBattleTarget(false, false);
        FrontRenderTarget.PushMainGameArea();
        ShowGround(!isBeforeCamera);
        Run(Begin());
    }

    IEnumerator<Wait> Begin()
    {
        var instances = InstantiateManager.Create(company!.Party.Id, company.Battlefield);
        yield return Wait.Until(instances.UpdateLoad);
        battleController.StartBattle(instances, isArBattle: true, isBeforeCamera, 0);
        BattleUIManager.gotoArBattleTopAction = () =>
        {
            BattleUIManager.Unpause(true);
            Integrator.Bind(static scripts => scripts.Purge()); // nobody tells on while the light goes out
            battleController.StateChange(BattleController.BattleState.WinFadeOut);
        };
        // Said a second time, because the call in StateInit passes over the effect background if
        // its controller is not there yet, and because the camera may have been lost while the
        // instances were loading.
        ShowGround(!isBeforeCamera);
    }

    /// <summary>Without one, whatever lies behind the game's picture is seen.</summary>
    static void ShowGround(bool isShown)
    {
        var cameras = CommonCamera.Instance!;
        cameras.CameraBattle.Background = isShown ? Color.Black : Color.Clear;
        cameras.CameraBattleBackGround.Node.Active = isShown;
        BattlePlugManager.Instance.EffectEntityController.EffectController?.BattleBackgroundController?.Node.Active = isShown;
    }

    public void StateUpdate(State state)
    {
        if (isBeforeCamera && !view!.IsSeen)
            GiveUpCamera();
        if (!IsOver)
            battleController.UpdateBattle();
    }

    /// <summary>It was unplugged or forbidden meanwhile.</summary>
    void GiveUpCamera()
    {
        isBeforeCamera = BattlePlugManager.Instance.useArBackGround = false;
        ShowGround(true);
    }

    public void StateExit(State state)
    {
        // The state can be left before Begin has started a battle; then there is nothing to exit,
        // but the picture must be given back all the same.
        if (battleController.IsBattleEnabled())
            battleController.Exit(assetUnload: false);
        ShowGround(true);
        FrontRenderTarget.PopMainGameArea();
        FrontRenderTarget.SetFieldTarget(false, false);
        FrontRenderTarget.ClearRenderTex(FrontRenderTarget.Type.kField);
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
    }
}
