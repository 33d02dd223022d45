using Vorn.Scene;
namespace Vorn.Map;

/// <summary>Starts everything on the field that is not plain walking: talk, scripts, battles, changes of map.</summary>
public sealed class EventProcedure
{
    ISceneParentAccessor? sceneHandle;

    public void Init(ISceneParentAccessor accessor) => sceneHandle = accessor;
    public void UpdateController() { }
    public void Destroy() => sceneHandle = null;
}
