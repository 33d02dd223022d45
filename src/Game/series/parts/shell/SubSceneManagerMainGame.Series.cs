namespace Vorn.Scene;

partial class SubSceneManagerMainGame
{
    /// <summary>Frees the menus for a long scene. Their states can't be entered until the main game is loaded again.</summary>
    public void DestroySubScenesUnnecessaryForEventScene()
    {
        DestroySubScene(SceneSecondMenu);
        DestroySubScene(SceneShopMenu);
        DestroySubScene(SceneCampMenu);
        RegisterStateProcess();
    }
}
