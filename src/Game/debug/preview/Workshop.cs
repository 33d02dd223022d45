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
    /// <returns>False when something in the sources is wrong.</returns>
    public static async Task<bool> Refresh(string what)
    {
        if (Assets.WaitsForLoads)
            return true;
        var (isGood, told) = await Build(what);
        if (CanTakeTables)
            await TakeTables();
        else
            await TakeTexts();
        DebugUIManager.Say(told == "" ? $"{what} is built." : told);
        return isGood;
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
        await MasterManager.Instance!.LoadAssetTask();
        await TakeTexts();
        UserDataManager.Instance.Initialize();
    }

    /// <summary>All texts as they are now, in the present language. What is on the screen stays as it is.</summary>
    public static async Task TakeTexts()
    {
        ResourceManager.Instance!.DestroyGroupAsset(MessageManager.GroupName);
        MessageManager.Instance!.ChangeLanguage(SystemConfig.Instance.Language);
        await SceneSplash.LoadTexts();
    }

    /// <summary>Whether all went well, and what the builder has to tell, faults first.</summary>
    public static async Task<(bool IsGood, string Told)> Build(string what)
    {
        string work = $"{what} is being built ...";
        DebugUIManager.Work = work;
        try
        {
            return await Build();
        }
        finally
        {
            Assets.Table = null; // it may name other files now
            if (DebugUIManager.Work == work)
                DebugUIManager.Work = "";
        }
    }

    static async Task<(bool IsGood, string Told)> Build()
    {
        string here = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory),
            builder = Path.Combine(here, "../../ContentBuilder", Path.GetFileName(here), "ContentBuilder.dll");
        if (!File.Exists(builder))
            return (true, "There is no builder beside the program.");
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", [builder, Root, Assets.Folder]) { RedirectStandardOutput = true }
        )!;
        string told = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        var lines = told.Split('\n', StringSplitOptions.RemoveEmptyEntries).OrderByDescending(static l => l.Contains(": error "));
        return (process.ExitCode == 0, string.Join('\n', lines));
    }
}
