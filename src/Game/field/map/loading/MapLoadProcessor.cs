using Engine;

namespace Vorn.Map;

/// <summary>
/// Brings the next map in the background. The title starts with that of a saved game while its menu is still on the screen; when the field asks for the
/// same one, it only waits for the rest.
/// </summary>
public sealed class MapLoadProcessor
{
    MapManager? mapManager;
    LoadData? loadData;
    CancellationTokenSource? running;

    static readonly Kept<MapLoadProcessor> own = new(static () => new());
    public static MapLoadProcessor Instance => own.Value;

    /// <summary>What is wrong with the map, as the player may read it; null while there is hope.</summary>
    public string? Failure { get; private set; }

    /// <summary>The map is there, or there will be none. False also when nothing was asked for.</summary>
    public bool IsFinished { get; private set; }

    /// <summary>The field takes the former map down first.</summary>
    public void Start(LoadData data)
    {
        if (running != null && loadData!.IsSameAs(data))
            return;
        Reset();
        (loadData, running) = (data, new());
        Run(data, running.Token).Forget();
    }

    async Task Run(LoadData data, CancellationToken cancelled)
    {
        string? failure = null;
        try
        {
            await GetMapManager().Load(data, cancelled);
        }
        catch (OperationCanceledException)
        {
            return;
        }
        catch (Exception e)
        {
            failure = e is MapLoadException ? e.Message : $"The map \"{data.AssetName}\" cannot be loaded: {e.Message}";
            Log.Error(e is MapLoadException ? failure : $"{failure}\n{e}");
        }
        if (!cancelled.IsCancellationRequested)
            (Failure, IsFinished) = (failure, true);
    }

    /// <summary>Forgets the request; a load that still runs is given up.</summary>
    public void Reset()
    {
        running?.Cancel();
        (running, loadData, Failure, IsFinished) = (null, null, null, false);
    }

    public static MapManager GetMapManager() => Instance.mapManager ??= new();

    /// <summary>The field goes, and its map with it.</summary>
    public static void DestroyMapManager()
    {
        Instance.Reset();
        Instance.mapManager?.Destroy();
        Instance.mapManager = null;
    }
}
