/*
 * Takes a subscene out of both lists before destroying it; an unknown name does nothing.
 */
namespace Vorn.Scene;

partial class SubSceneManager
{
    public void DestroySubScene(string name)
    {
        if (!sceneList.Remove(name, out var scene))
            return;
        currentSceneList.Remove(scene);
        scene.Destroy();
    }
}
