using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
namespace Vorn.Scene;

/// Behind the main menu, and back from it.
partial class FieldMap : IMenuAccessor
{
    string? requestItemScriptName;

    public void RequestItemScript(int scriptId) => requestItemScriptName = MasterManager.GetData<Script>(scriptId)?.ScriptName;
    public bool FieldMapIsActive() => Node.IsShown;
    public void DisableFieldMap(MenuManager.DisableFieldMapMode mode)
    {
        if (mode.HasFlag(MenuManager.DisableFieldMapMode.kObject)) Node.Active = false;
        if (mode.HasFlag(MenuManager.DisableFieldMapMode.kCamera)) FrontRenderTarget.SetMenuBackgroundTarget();
    }
    public void EnableFieldMap()
    {
        Node.Active = true;
        FrontRenderTarget.SetFieldTarget(!fieldController!.EqualViewType(ViewType.Normal), true);
    }

    void InitiPlayerStateResumeMenu()
    {
        Serial.ProviderManager.Instance.MapAction.OnReturnMenu();
        if (requestItemScriptName is not { Length: > 0 } script) { MapResumeCompleted(); return; }
        requestItemScriptName = null;
        var branch = new TaskMachine(TaskRunType.Sequential);
        branch.AddTasks(TaskManager.CreateTask(MapResumeCompleted));
        Game!.RequestTask(TaskManager.CreateTask(fieldController!.ResumeEvent(branch, script)));
    }
}
