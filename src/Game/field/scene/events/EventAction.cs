using Vorn.Management;
using Vorn.Scene;
namespace Vorn.Map;

/// <summary>Something that happens on the field, with the work that it takes.</summary>
public class EventAction(string actionName, ISceneParentAccessor scene, IEventAccessor events, IMapAccessor map) : IEventAction
{
    protected readonly ISceneParentAccessor sceneHandle = scene;
    protected readonly IEventAccessor eventHandle = events;
    protected readonly IMapAccessor mapHandle = map;

    /// <summary>Null for what is done at once.</summary>
    public ITask? Task { get; set; }

    public bool CompareAction(string name) => name == actionName;
    public bool CompareAction(string[] names) => names.Contains(actionName);

    public void Destroy()
    {
        Task?.Terminate();
        Task = null;
    }
}
