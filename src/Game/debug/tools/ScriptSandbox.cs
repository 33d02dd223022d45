using Engine;
using Vorn.Debugs;
using Vorn.Map;
using VornDebug;

namespace Vorn.Interpreter;

/// <summary>Plays a scene for whoever writes it, as it was built last, and tells how it ended.</summary>
sealed class ScriptSandbox(EventActionScript scene) : ICallbacks
{
    const string kGroupName = "sandbox",
        kFileName = "script_sandbox";

    /// <summary>What was saved is built first.</summary>
    /// <param name="name">A scene of the present map; without one that of the sandbox.</param>
    public static async Task Play(string? name)
    {
        if (!await Workshop.Refresh($"The scene {name ?? kFileName}"))
            return;
        await Wait.Until(static () => Integrator.Instance?.entityAccessor?.GetPlayerEntity() is not { IsMovingDestPosition: true });
        if (Integrator.Instance is not { working: false, eventAccessor: { } events } machine)
        {
            DebugUIManager.Say("Another scene is playing.");
            return;
        }
        string? text = name is null
            ? Fresh(kGroupName, kFileName)
            : Fresh(events.GetLoadMapData()?.AssetGroupName ?? "", name) ?? machine.ScriptSource?.GetScriptData(name);
        machine.SetScriptName(name ?? kFileName);
        var scene = events.CreateActionScript();
        if (text is not null && machine.Execute(text, new ScriptSandbox(scene), true))
            scene.Follow();
        else
            DebugUIManager.Say($"There is no scene {machine.scriptName}.");
    }

    /// <summary>Not what the game has read before.</summary>
    static string? Fresh(string group, string name)
    {
        if (Assets.Table.Find(group, name) is not { } address)
            return null;
        string file = Path.Combine(Assets.Folder, address);
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }

    public void End(EndCondition end, long frames, long clocks)
    {
        DebugUIManager.Say($"Finish Script ({end.ToString()[1..]}) - (through {clocks}clocks during {frames}frames)");
        scene.End(end, frames, clocks);
    }

    public void Error(ErrorFactorBase e)
    {
        DebugUIManager.Say(e.logMessage);
        scene.Error(e);
    }

    public void Warning(WarningFactorBase e)
    {
        DebugUIManager.Say(e.logMessage);
        scene.Warning(e);
    }
}
