using System.Diagnostics;
using Engine;

namespace Vorn.Debugs;

/// <summary>Builds what a designer has saved while the game runs. Where it is only played there is nothing to build.</summary>
static class Workshop
{
    /// <summary>The sources of all assets.</summary>
    public static string Content => Path.GetFullPath(Path.Combine(Assets.Folder, "../../content"));

    /// <summary>Builds, and tells how it went. Tests, for which every load is done at once, take what is there.</summary>
    public static async Task Refresh()
    {
        if (!Assets.WaitsForLoads)
            VornDebug.DebugUIManager.Say(await Build());
    }

    /// <summary>What the builder has to tell.</summary>
    public static async Task<string> Build()
    {
        string here = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory),
            builder = Path.Combine(here, "../../ContentBuilder", Path.GetFileName(here), "ContentBuilder.dll");
        if (!File.Exists(builder))
            return "There is no builder beside the program.";
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", [builder, Path.GetDirectoryName(Content)!]) { RedirectStandardOutput = true }
        )!;
        string told = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        return told;
    }
}
