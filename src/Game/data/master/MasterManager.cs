/*
 * Brings the tables listed in MasterTableInfo.All from their assets into MasterTable<T>.Loaded,
 * where GetData and GetList look. LoadRequest starts a loader for each table, OnUpdate waits until
 * all of them are done, and UpdateParse then reads every table in one go and ends in Complete.
 * LoadAssetTask covers the whole way for a caller that can await it. A table that is not in place
 * yet reads as an empty one, so lookups before the end give null instead of failing.
 */
using Engine;
using Vorn.Management;

namespace Vorn.Data.Master;

/// <summary>Loads the master tables while the game starts; from then on everybody reads their rows here.</summary>
public sealed partial class MasterManager : SingletonComponent<MasterManager>
{
    public enum State
    {
        None,
        Init,
        Loading,
        Parse,
        Complete,
    }

    public const string NoneData = "None";

    readonly List<AssetLoader> loaders = [];
    State state;

    /// <summary>The row with this key.</summary>
    public static T? GetData<T>(int id)
        where T : MasterBase => MasterTable<T>.Loaded[id];

    /// <summary>All rows; none when the table is not there.</summary>
    public static MasterTable<T> GetList<T>()
        where T : MasterBase => MasterTable<T>.Loaded;

    /// <summary>Grows with every table that is put in place.</summary>
    internal static int Version { get; private set; }

    internal static void SetMaster<T>(MasterTable<T> table)
        where T : MasterBase
    {
        MasterTable<T>.Loaded = table;
        // MasterCache compares this number with the one it was made under; without the step,
        // indexes built earlier would go on serving rows of the replaced table.
        Version++;
    }

    /// <summary>Tables without a file. Without them there is no game.</summary>
    public IReadOnlyList<string> MissingTables => missing;
    readonly List<string> missing = [];

    public bool CheckLoadCompleted() => state == State.Complete;

    public void Initialize()
    {
        // Only a manager that has not begun moves on, so a late call cannot set back a load that
        // is running or done.
        if (state == State.None)
            state = State.Init;
    }

    public void LoadRequest()
    {
        foreach (var table in MasterTableInfo.All)
        {
            var loader = new AssetLoader();
            loader.LoadAsset<TextAsset>(MasterTableInfo.GroupName, table.Name);
            ResourceManager.Instance?.SetAssetLoaderTask(loader);
            loaders.Add(loader);
        }
        state = State.Loading;
    }

    /// <summary>Completes when every table is parsed.</summary>
    public async Task LoadAssetTask()
    {
        LoadRequest();
        await Wait.Until(CheckLoadCompleted);
    }

    protected override void OnUpdate()
    {
        // Parse is tested before Loading, so parsing starts in the update after the one that found
        // the loaders done.
        if (state == State.Parse)
            UpdateParse();
        else if (state == State.Loading && loaders.All(l => l.IsCompleted()))
            state = State.Parse;
    }

    void UpdateParse()
    {
        foreach (var table in MasterTableInfo.All)
        {
            // All three must hold: a resource manager, an entry in the asset table, and the text
            // itself. If one fails, the table is noted as missing and the loop goes on with the
            // next.
            if (
                ResourceManager.Instance is { } resources
                && Assets.Table.Find(MasterTableInfo.GroupName, table.Name) is not null
                && resources.GetAssetData<TextAsset>(MasterTableInfo.GroupName, table.Name) is { } asset
            )
            {
                if (!asset.Text.EndsWith(MasterBase.End, StringComparison.Ordinal))
                    Log.Error($"The master table '{table.Name}' breaks off before its end; what is left of it is played with");
                table.Load(asset.Text);
                // Comes after Load, which needs the text; from here on only the rows are used.
                resources.DestroyAsset(MasterTableInfo.GroupName, table.Name);
            }
            else
            {
                missing.Add(table.Name);
                Log.Error($"The master table '{table.Name}' is missing");
            }
        }
        loaders.Clear();
        state = State.Complete;
    }
}
