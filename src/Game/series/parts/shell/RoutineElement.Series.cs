namespace Vorn.Management;

partial class RoutineElement
{
    /// <summary>It stays where it is, and is kept.</summary>
    public void Stop() => Status = TaskStatus.Stop;

    public string TaskToString() => runTask?.ToString() ?? "";
}
