using System.Diagnostics;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Scene;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>Builds what a designer has saved while the game runs. Where it is only played there is nothing to build.</summary>
static class Workshop
{
    /// <summary>The project to which the assets belong.</summary>
    static string Own => Path.GetFullPath(Path.Combine(Assets.Folder, "../.."));

    /// <summary>The project whose sources are built: its own, unless another was chosen.</summary>
    public static string Root
    {
        get => MapPreviewSetting.Now.Path is { Length: > 0 } chosen ? chosen : Own;
        set => MapPreviewSetting.Keep(value == Own ? "" : value);
    }

    /// <summary>The sources of all assets.</summary>
    public static string Content => Path.Combine(Root, "content");

    /// <summary>Builds, takes over what is new, and tells how it went. Tests, for which every load is done at once, take what is there.</summary>
    /// <param name="what">For whose sake.</param>
    public static async Task Refresh(string what)
    {
        if (Assets.WaitsForLoads)
            return;
        DebugUIManager.Say($"{what} is being built ...", stays: true);
        string told = await Build();
        if (CanTakeTables)
            await TakeTables();
        DebugUIManager.Say(told == "" ? $"{what} is built." : told);
    }

    /// <summary>A game that is played is made of the rows of its tables, so it keeps them.</summary>
    static bool CanTakeTables => Scenes.Any<MainGame>() is null;

    /// <summary>For pages that reckon with tables: what was saved counts from now on.</summary>
    public static CommonButton TableLine(Action taken) =>
        new("Take saved tables over", () => TakeTables(taken).Forget())
        {
            IsPossible = static () => CanTakeTables && Directory.Exists(Content),
            Value = static () => CanTakeTables ? "" : "not while a game is played",
        };

    static async Task TakeTables(Action taken)
    {
        await Refresh("What was saved");
        taken();
    }

    static async Task TakeTables()
    {
        Assets.Table = null;
        await MasterManager.Instance!.LoadAssetTask();
        ResourceManager.Instance!.DestroyGroupAsset(MessageManager.GroupName);
        MessageManager.Instance!.Initialize(SystemConfig.Instance.Language);
        await SceneSplash.LoadTexts();
        UserDataManager.Instance.Initialize();
    }

    /// <summary>What the builder has to tell, faults first.</summary>
    public static async Task<string> Build()
    {
        string here = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory),
            builder = Path.Combine(here, "../../ContentBuilder", Path.GetFileName(here), "ContentBuilder.dll");
        if (!File.Exists(builder))
            return "There is no builder beside the program.";
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", [builder, Root, Assets.Folder]) { RedirectStandardOutput = true }
        )!;
        string told = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        return string.Join(
            '\n',
            told.Split('\n', StringSplitOptions.RemoveEmptyEntries).OrderByDescending(static l => l.Contains(": error "))
        );
    }
}
