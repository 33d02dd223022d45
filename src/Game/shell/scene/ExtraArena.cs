/*
 * Lends the bestiary the party of the latest save, so that it can fight there. Prepare has to come
 * first: it loads that save and the scenes of the battle, and remembers the save in page. Approach
 * then plays the effect that leads into a fight, and Fight changes to State.ArBattle, waits for
 * the end and loads the same save once more to wipe out what happened. Leave closes the visit by
 * resetting the settings.
 */
using System.Fade;
using System.Input;
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.InGame.Effects;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>Brings what fights need into the bestiary, once somebody wants to fight there, and puts the player's settings back in the end.</summary>
sealed class ExtraArena : IArena
{
    const int way = 3; // of encounters: the one that bosses have

    /// <summary>The party's. Null before the first fight.</summary>
    SaveSlotData? page;

    static SubSceneManagerExtraLibrary? Parts => SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerExtraLibrary;
    static SaveSlotData? Latest => SaveSlotManager.Instance.GetLatestSaveSlotData(false, false);

    public bool HasParty => Latest != null;

    public IEnumerator<Wait> Prepare()
    {
        // Nothing is done if it is prepared already, if the bestiary is not the current scene, or
        // if there is no save to take a party from.
        if (page != null || Parts is not { } parts || Latest is not { } latest)
            yield break;
        yield return Wait.For(SaveSlotManager.Instance.LoadAsync(latest, isExtraLibrary: true));
        parts.LoadSubScene(0);
        yield return Wait.Until(() => !parts.CheckResourceLoadCompleted());
        parts.AdditiveActiveScene();
        parts.RegisterStateProcess();
        yield return Wait.Until(static () =>
            Scenes.Any<ExtraArBattleMenu>() is { IsReady: true } && Scenes.Any<ExtraArBattleMessageWindow>() is { IsReady: true }
        );
        // Remembered last, so that a preparation that was broken off begins from the start the
        // next time.
        page = latest;
    }

    public IEnumerator<Wait> Approach(Company company)
    {
        var instances = new InstantiateManager(company.Party.Id, company.Battlefield);
        instances.Init();
        yield return Wait.Until(instances.UpdateLoad);
        var ways = EncountEffectManager.Instance!;
        ways.HandOver(instances);
        if (MasterManager.GetData<EncountEffect>(way) is not { } effect || !SetWay(ways, effect))
            yield break; // it begins at once
        MenuSound.Play(effect.SeAssetId);
        yield return Wait.Until(ways.Show);
    }

    static bool SetWay(EncountEffectManager ways, EncountEffect effect)
    {
        var screen = FrontRenderTarget.TakeScreen();
        // The height that the camera sees, divided by the height of the picture, makes the picture
        // fill the view. A half height of 5 and a picture 1000 high give 10 / 1000, a scale of
        // 0.01.
        float scale = CommonCamera.Instance!.CameraEvent.HalfHeight * 2 / screen.Height;
        bool isThere = ways.SetAnimation(null, screen, effect.Id, false, useMapBgm: true, a => a.Node.Scale = new(scale, scale, 1));
        // A picture that no animation took has no other user, so it is destroyed here; otherwise
        // it has to live as long as the effect shows it.
        if (isThere)
            ways.SetSettingData(null);
        else
            screen.Destroy();
        return isThere;
    }

    public IEnumerator<Wait> Fight(Company company, CameraView view)
    {
        // Without the scenes of the battle there is no fight, and the routine ends without
        // changing the state.
        if (Parts is not { } parts || Scenes.Any<ExtraArBattle>() is not { } battle)
            yield break;
        battle.For(company, view);
        parts.ChangeState(State.ArBattle);
        yield return Wait.Until(() => battle.IsOver);
        parts.ChangeState(State.ArTop);
        // The light comes back only after the save is loaded again, so the player does not see the
        // party being put right.
        yield return Wait.For(Forget());
        FadeManager.Instance!.FadeIn(.4f);
    }

    /// <summary>Nothing of a fight stays, whatever its script did: no guest, no wound, no sign that it happened, no colour and no wind.</summary>
    Task<bool> Forget()
    {
        Integrator.Bind(static scripts => scripts.CancelReservedScript());
        Aftermath.PutRight();
        AudioManager.Bind(static audio =>
        {
            audio.Stop(EnvSeChannel.Primary);
            audio.Stop(EnvSeChannel.Secondary);
        });
        return SaveSlotManager.Instance.LoadAsync(page!, isExtraLibrary: true);
    }

    public void Leave()
    {
        // No page means that no preparation was completed, and the settings are left as they are.
        if (page == null)
            return;
        SystemConfigManager.Instance.ResetSettingsData();
        KeyConfigSetting.Apply();
        AudioManager.SetUpVolume();
    }
}
