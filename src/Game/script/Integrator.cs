using Engine;
using Vorn.Entity;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;

namespace Vorn.Interpreter;

/// <summary>Where scripts of the present map are found.</summary>
public interface IScriptSource
{
    string? GetScriptData(string name);
}

/// <summary>
/// The script machine. It runs one script at a time on its main core, with further cores for puppets and enemy minds beside it, and is
/// stepped once a frame, before the main game.
/// </summary>
public sealed partial class Integrator : SingletonComponent<Integrator>
{
    /// <summary>A script that waits for the one which it called.</summary>
    sealed record HookedProcess(
        int pc,
        int min,
        int max,
        long clock,
        long frame,
        string name,
        Format.Mnemonic[] mnemonics,
        int[] locals,
        string[] labels,
        AnimAssetData[] anims
    );

    readonly MainCore mainCore = new();
    readonly List<Core> cores;
    readonly List<InstantTimer> timers = [];
    readonly SceneHurry hurry = new();
    Format.Mnemonic[] processing = [];
    AnimAssetData[] customAnims = [];
    Format.SystemFlags systemFlag = new();
    ICallbacks? callbackHandler;
    HookedProcess? hooked;
    EndCondition endCondition;
    long globalFrame,
        globalClock;
    bool isPauseScript;

    public Integrator() => cores = [mainCore, .. puppetCores, .. battleAICores];

    protected override int Rank => Ranks.Integrator;

    public IScriptSource? ScriptSource { get; set; }

    /// <summary>The field, while there is one.</summary>
    public IMapAccessor? mapAccessor { get; set; }
    public IEntityAccessor? entityAccessor { get; set; }
    public IFilterAccessor? filterAccessor { get; set; }
    public IEventAccessor? eventAccessor { get; set; }
    public string scriptName { get; private set; } = "";

    /// <summary>A script is running or waits for the one which it called.</summary>
    public bool working { get; private set; }
    public bool isFieldScript { get; private set; } = true;
    public bool isMapScript => scriptName.StartsWith("sc_map_", StringComparison.OrdinalIgnoreCase);

    /// <summary>Set once the windows, or the scenes, that some instructions wait for are there.</summary>
    public bool MessageReady { get; set; }
    public bool ChangeMapReady { get; set; }
    public bool IsMainCoreAlive => mainCore.IsReady;

    public void SetScriptName(string name) => scriptName = name;

    public void SetEndCondition(EndCondition e) => endCondition = e;

    public void PauseScript() => isPauseScript = true;

    public void ResumeScript() => isPauseScript = false;

    public void AddInstantTimer(double seconds, Action? handler) => timers.Insert(0, new(seconds, handler));

    /// <summary>An animation that the running script brought along.</summary>
    public AnimAssetData? GetCustomAnim(string name) => Array.Find(customAnims, a => a.name == name);

    /// <summary>Runs on the next map, or after the fight.</summary>
    public string? ReservedScript { get; private set; }
    public bool ExistsReserveScript => !string.IsNullOrEmpty(ReservedScript);

    /// <summary>The story's flag that is set once this fight is over: not before, or whoever stops within it never has it. 0 for none.</summary>
    public int FlagAfterFight { get; set; }

    /// <summary>Whom a scene has fought is met now; fled from, too.</summary>
    public void TellFight()
    {
        if (FlagAfterFight != 0)
            StoryFlag.Set(FlagAfterFight, true);
        FlagAfterFight = 0;
    }

    /// <summary>Nothing follows the fight, or the map, any more.</summary>
    public void CancelReservedScript() => (ReservedScript, FlagAfterFight) = (null, 0);

    public void ReserveScript(string name) =>
        ReservedScript = ReservedScript is null ? name : throw new ErrorFactorBase("Reserved script is already booked");

    /// <summary>Starts a script, or the booked one when none is given. False: another one runs, or there is nothing to run.</summary>
    public bool Execute(string? json, ICallbacks handler, bool isField)
    {
        if (working)
        {
            Log.Warn("Interpreter is busy");
            return false;
        }
        if (json is null)
        {
            if (ReservedScript is not { Length: > 0 } booked)
                return false;
            ReservedScript = null; // even if a saved game names one that is gone
            json = ScriptSource?.GetScriptData(booked);
            if (json is null)
            {
                LogManager.Instance.LogError(LogManager.Tag.General, $"Reserved Script Asset Not Found ({booked})");
                return false;
            }
            SetScriptName(booked);
        }
        if (Read(json) is not { } script)
            return false;
        systemFlag = script.SystemFlag;
        Load(script);
        callbackHandler = handler;
        working = true;
        mainCore.Ready();
        endCondition = EndCondition.kExit;
        isFieldScript = isField;
        BeginScene();
        return true;
    }

    /// <summary>Puts another script of the map in the place of the running one, which goes on afterwards if asked.</summary>
    public bool ChangeScript(string name, bool comesBack)
    {
        if (ScriptSource?.GetScriptData(name) is not { } json || Read(json) is not { } script)
            return false;
        if (comesBack)
        {
            if (hooked is not null)
                throw new ErrorFactorBase("Returnable Change Script has been called more than twice!");
            var counter = mainCore.programCounter;
            hooked = new(
                counter.Address + 1,
                counter.Min,
                counter.Max,
                globalClock,
                globalFrame,
                scriptName,
                processing,
                DataStorage.Instance.GetScriptLocalValues(),
                DataStorage.Instance.GetScriptLocalLabels(),
                customAnims
            );
        }
        SetScriptName(name);
        Load(script);
        return true;
    }

    Format? Read(string json)
    {
        try
        {
            if (Format.Parse(json) is { Mnemonics.Length: > 0 } script)
                return script;
            Log.Error($"Script {scriptName} has no instructions");
        }
        catch (FormatException e)
        {
            Log.Error($"Script {scriptName} can't be read: {e.Message}");
        }
        return null;
    }

    void Load(Format script)
    {
        foreach (var core in cores)
            core.Reset();
        processing = script.Mnemonics;
        customAnims = script.Animations;
        if (script.ScriptLocal is { } names)
            DataStorage.Instance.CreateScriptLocal(names, script.ScriptLocalValue);
        mainCore.Entry(processing, 0, 0, processing.Length - 1);
        globalFrame = globalClock = 0;
    }

    /// <summary>Stops the running script, and one that waits for it, without a word to its host.</summary>
    public void Purge()
    {
        foreach (var core in cores)
            core.Exit();
        (processing, customAnims, hooked, working) = ([], [], null, false);
        EndScene();
    }

    /// <summary>Stops the running script as if it had led to another map itself: whoever began it goes on.</summary>
    public void LeadOn()
    {
        Purge();
        callbackHandler?.End(EndCondition.kChangeMap, globalFrame, globalClock);
    }

    protected override void OnUpdate()
    {
        hurry.Update(working && isFieldScript);
        Step();
    }

    /// <summary>One frame.</summary>
    internal void Step()
    {
        if (isPauseScript)
            return;
        StepTimers();
        if (working)
            RunFrame();
    }

    /// <summary>Oldest first. What a call adds stands in front and waits for the next frame.</summary>
    void StepTimers()
    {
        int added = 0;
        for (int i = timers.Count - 1; i >= added; i--)
        {
            int before = timers.Count;
            bool over = timers[i].Update();
            added += timers.Count - before;
            i += timers.Count - before;
            if (over)
                timers.RemoveAt(i);
        }
    }

    void RunFrame()
    {
        if (mainCore.IsReady)
        {
            for (int i = 0; i < cores.Count; i++)
                if (cores[i].IsReady)
                    Clock(cores[i]);
            globalFrame++;
        }
        if (!mainCore.IsHalt)
            return;

        foreach (var core in cores)
        {
            if (!core.IsReady)
                continue;
            string text = $"Core#{core.coreID} is still alive after MainCore is Finished - Forcely terminated";
            Log.Warn(text);
            callbackHandler?.Warning(new(text));
            core.Exit();
        }
        mainCore.Exit();
        if (hooked is { } caller)
            Resume(caller);
        else
            Finish();
    }

    void Clock(Core core)
    {
        Thinking = core as BattleAICore;
        try
        {
            Step(core);
        }
        catch (Exception e)
        {
            // Whatever went wrong, the player gets the control back.
            var error = e as ErrorFactorBase ?? new ErrorFactorBase($"{e.GetType().Name}: {e.Message}", e);
            Report(core, error);
            if (core is BattleAICore mind)
                mind.Recover(); // one confused monster doesn't end the fight
            else
                Fail(error);
        }
        Thinking = null;
    }

    /// <summary>What only deserves a warning is left out; behind the last instruction that is an error.</summary>
    void Step(Core core)
    {
        try
        {
            globalClock = core.Clock(globalClock);
            if (core.IsHalt && core != mainCore)
                core.Exit();
        }
        catch (WarningFactorBase warning)
        {
            Report(core, warning);
            callbackHandler?.Warning(warning);
            core.Skip();
        }
    }

    /// <summary>The script is over, and its host hears why.</summary>
    public void Fail(ErrorFactorBase error)
    {
        Purge();
        EventSkip.End();
        if (isFieldScript)
        {
            Aftermath.Tidy();
            Aftermath.Uncover();
        }
        callbackHandler?.Error(error);
    }

    void Report(Core core, AlertFactor alert) =>
        LogManager.Instance.LogWarning(
            LogManager.Tag.General,
            $"{scriptName}, {core.GetType().Name} at {core.pc}: {alert.logMessage}\n>>>> StackTrace <<<<\n{(alert.InnerException ?? alert).StackTrace}"
        );

    void Resume(HookedProcess caller)
    {
        hooked = null;
        SetScriptName(caller.name);
        (processing, customAnims, globalClock, globalFrame) = (caller.mnemonics, caller.anims, caller.clock, caller.frame);
        mainCore.Entry(processing, caller.pc, caller.min, caller.max);
        DataStorage.Instance.SetScriptLocal(caller.labels, caller.locals);
        mainCore.Ready();
    }

    void Finish()
    {
        working = false;
        if (endCondition is EndCondition.kExit or EndCondition.kEncount)
            EventSkip.End();
        EndScene();
        callbackHandler?.End(endCondition, globalFrame, globalClock);
    }
}
