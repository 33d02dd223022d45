namespace Serial;

/// <summary>Knows which title of the series is running.</summary>
public sealed class SerialTypeManager
{
    ISerialType? serialType;

    public static SerialTypeManager Instance => field ??= new();

    public void Initialize() => serialType = PlugIns.SerialTypes.LastOrDefault()?.Invoke();

    /// <summary>0 before the start has found out.</summary>
    public int GetSerialType() => serialType?.GetSerialType() ?? 0;
}
