using Vorn;

namespace Serial;

/// <summary>Knows which title of the series is running.</summary>
public sealed class SerialTypeManager
{
    ISerialType? serialType;

    static readonly Kept<SerialTypeManager> own = new(static () => new());
    public static SerialTypeManager Instance => own.Value;

    public void Initialize() => serialType = PlugIns.SerialTypes.LastOrDefault()?.Invoke();

    /// <summary>0 before the start has found out.</summary>
    public int GetSerialType() => serialType?.GetSerialType() ?? 0;
}
