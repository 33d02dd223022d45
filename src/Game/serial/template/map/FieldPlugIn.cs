using Vorn.Map;
using Vorn.Scene;

namespace Serial.Template.Map;

/// <summary>Rules that do something on the field. They have these as long as there is one.</summary>
public abstract class FieldPlugIn
{
    protected ISceneParentAccessor? sceneHandle { get; private set; }
    protected IEventAccessor? eventHandle { get; private set; }
    protected IMapAccessor? mapHandle { get; private set; }
    protected IEntityAccessor? entityHandle { get; private set; }

    public void SetSceneHandle(ISceneParentAccessor? handle) => sceneHandle = handle;

    public void SetEventHandle(IEventAccessor? handle) => eventHandle = handle;

    public void SetMapHandle(IMapAccessor? handle) => mapHandle = handle;

    public void SetEntityHandle(IEntityAccessor? handle) => entityHandle = handle;
}
