using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems.Indicator;
using Vorn.UI.KeyInput;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>Lets the player leave a long scene. It breaks off, and he is where it would have led him.</summary>
static partial class EventSkip
{
    const float fade = .02f;
    static readonly BgmChannel[] music = [BgmChannel.Primary, BgmChannel.Secondary];
    static readonly EnvSeChannel[] surroundings = [EnvSeChannel.Primary, EnvSeChannel.Secondary];

    static partial OpEdSkipIcon? skipIconObject { get; set; }

    /// <summary>While the question is asked, its answer decides.</summary>
    public static Result SetEventSkipMode(MainCore c)
    {
        var (map, script) = (c.Int(0), c.Text(0));
        if (c.Int(1) == 0)
        {
            if (skipIconObject is { } icon && icon.IsOpenPopup())
                return Blank;
            skipIconObject?.Node.Destroy();
        }
        else if (skipIconObject is null)
        {
            skipIconObject = OpEdSkipIcon.Create(SystemIndicator.Instance!.Node);
            skipIconObject?.Initialize(() => Skip(map, script), GoOn, Pause);
        }
        return Next;
    }

    /// <summary>The player walks again: there is nothing to leave.</summary>
    public static void End() => skipIconObject?.Node.Destroy();

    static void Pause()
    {
        AudioManager.Bind(audio =>
        {
            foreach (var channel in music)
                audio.Suspend(channel, fade);
            foreach (var channel in surroundings)
                audio.Suspend(channel, fade);
            audio.SuspendAllSE(fade);
        });
        // The sounds fade in game time, so that stands still only after them.
        Integrator.Instance!.AddInstantTimer(fade, () =>
        {
            if (skipIconObject is not { } icon || !icon.IsOpenPopup())
                return;
            Integrator.Instance?.PauseScript();
            Clock.Scale = 0;
        });
    }

    static void GoOn()
    {
        AudioManager.Bind(audio =>
        {
            foreach (var channel in music)
                audio.Resume(channel);
            foreach (var channel in surroundings)
                audio.Resume(channel);
            audio.ResumeAllSE();
        });
        LetRun();
    }

    static void LetRun()
    {
        Integrator.Instance?.ResumeScript();
        Clock.Scale = 1;
    }

    static void Skip(int map, string script)
    {
        var machine = Integrator.Instance!;
        LetRun();
        skipIconObject?.Node.Destroy();
        Aftermath.Tidy();
        AudioManager.Bind(audio =>
        {
            foreach (var channel in music)
                audio.Stop(channel);
            foreach (var channel in surroundings)
                audio.Stop(channel);
        });
        if (MasterManager.GetData<Data.Master.Map>(map) is null)
        {
            machine.Fail(new($"Invalid MapID ({map})")); // the scene is over, but the player stays here
            return;
        }
        machine.CancelReservedScript();
        if (script != "")
            machine.ReserveScript(script);
        var request = new LoadData();
        request.NextMapData(map, 1, ViewType.Normal);
        var events = Field.Events;
        machine.Purge();
        events.EventGotoMap(request, false, false);
    }
}
