using System.Input;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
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

    /// <summary>What the question has silenced. A fanfare may have silenced the music of the place before.</summary>
    static readonly Kept<BgmChannel[]> silenced = new(static () => [], endsWithGame: true);

    /// <summary>
    /// While the question is asked, its answer decides. A scene that names its flag can be left once it was seen; whoever leaves it has the
    /// flag set.
    /// </summary>
    public static Result SetEventSkipMode(MainCore c)
    {
        var (map, script, scene) = (c.Int(0), c.Text(0), c.Int(2, 0));
        bool isOn = c.Int(1) != 0;
        if (!isOn || scene != 0)
        {
            if (skipIconObject is { } icon && icon.IsOpenPopup())
                return Blank;
            skipIconObject?.Node.Destroy();
        }
        if (isOn && skipIconObject is null && (scene == 0 || WasSeen(scene)))
        {
            skipIconObject = OpEdSkipIcon.Create(SystemIndicator.Instance!.Node);
            skipIconObject?.Initialize(() => Skip(map, script, scene), GoOn, Pause);
        }
        return Next;
    }

    /// <summary>In any game, and at once: a defeat forgets what was not saved.</summary>
    static bool WasSeen(int scene)
    {
        var record = PictureBookSaveManager.Instance;
        if (record.ScenarioFlags[scene])
            return true;
        record.ScenarioFlags[scene] = true;
        record.Save();
        return false;
    }

    /// <summary>The player walks again: there is nothing to leave.</summary>
    public static void End()
    {
        if (skipIconObject is not { } icon)
            return;
        if (icon.IsOpenPopup()) // asked in the last moment of the scene
            GoOn();
        icon.Node.Destroy();
    }

    static void Pause()
    {
        InputListener.Bind(l => l.blockKeyConfig = true); // the answer is none to what is asked in the scene
        AudioManager.Bind(audio =>
        {
            silenced.Value = Array.FindAll(music, channel => audio.Suspend(channel, fade));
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
            foreach (var channel in silenced.Value)
                audio.Resume(channel);
            foreach (var channel in surroundings)
                audio.Resume(channel);
            audio.ResumeAllSE();
        });
        LetRun();
    }

    static void LetRun()
    {
        InputListener.Bind(l => l.blockKeyConfig = false);
        Integrator.Instance?.ResumeScript();
        Clock.Scale = 1;
    }

    static void Skip(int map, string script, int scene)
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
        if (scene != 0)
            StoryFlag.Set(scene, true);
        machine.CancelReservedScript();
        if (script != "")
            machine.ReserveScript(script);
        var request = new LoadData();
        request.NextMapData(map, 1, ViewType.Normal);
        Field.Events.EventGotoMap(request, false, false);
        machine.LeadOn();
    }
}
