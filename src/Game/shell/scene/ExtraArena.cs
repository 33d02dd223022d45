using System.Fade;
using System.Input;
using Engine;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>Brings what fights need into the bestiary, once somebody wants to fight there, and puts the player's settings back in the end.</summary>
sealed class ExtraArena : IArena
{
    bool isPrepared;

    static SubSceneManagerExtraLibrary? Parts => SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerExtraLibrary;
    static SaveSlotData? Latest => SaveSlotManager.Instance.GetLatestSaveSlotData(false, false);

    public bool HasParty => Latest != null;

    public IEnumerator<Wait> Prepare()
    {
        if (isPrepared || Parts is not { } parts || Latest is not { } latest)
            yield break;
        yield return Wait.For(SaveSlotManager.Instance.LoadAsync(latest, isExtraLibrary: true));
        parts.LoadSubScene(0);
        yield return Wait.Until(() => !parts.CheckResourceLoadCompleted());
        parts.AdditiveActiveScene();
        parts.RegisterStateProcess();
        yield return Wait.Until(static () => Scenes.Any<ExtraArBattleMenu>() is { IsReady: true });
        isPrepared = true;
    }

    public IEnumerator<Wait> Fight(Company company, bool isBeforeCamera)
    {
        if (Parts is not { } parts || Scenes.Any<ExtraArBattle>() is not { } battle)
            yield break;
        battle.For(company, isBeforeCamera);
        parts.ChangeState(State.ArBattle);
        yield return Wait.Until(() => battle.IsOver);
        parts.ChangeState(State.ArTop);
        FadeManager.Instance!.FadeIn(.4f);
    }

    public void Leave()
    {
        if (!isPrepared)
            return;
        SystemConfigManager.Instance.ResetSettingsData();
        KeyConfigSetting.Apply();
        AudioManager.SetUpVolume();
    }
}
