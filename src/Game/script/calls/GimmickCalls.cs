/*
 * Runs map hazards on timers, apart from the script that starts them. Cave and pyramid floors are
 * lists of phases: Begin enters one, and a timer brings the next, round and round, until Stop
 * removes the timers or an Enter says that the player was caught. The explosions instead have a
 * single first timer each, which then sets up a looping one. Each step passes through OnThisMap,
 * so it does nothing once the current map is another. What the floors have come to is stored in
 * area variables.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Interpreter.Result;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Interpreter.Instructions;

/// <summary>
/// Floors and switches that change by themselves while the player walks. A script starts them, and they run on without it until they are
/// stopped or the map is left.
/// </summary>
static class GimmickCalls
{
    /// <summary>One state of such a floor: what changes when it comes, and how long it lasts. Nothing follows when the player was caught.</summary>
    sealed record Phase(string Key, float Seconds, Func<bool> Enter);

    /// <summary>
    /// Two kinds of numbers: liveSwitch and layout are indexes of area variables, while the k names
    /// are entity ids. airship is compared with the id of the current transport.
    /// </summary>
    const int liveSwitch = 1,
        layout = 0,
        kCaveTrigger = 8,
        kPyramid8FTileAnim = 90,
        kPyramid3FTileAnim = 14,
        airship = 12;
    static readonly List<State> walking = [State.Player];

    static readonly int[] kCaveSwitches = [9, 10, 11, 12, 13, 14, 15, 16],
        kPyramid8FTriggers = [78, 79, 80, 81, 82, 83],
        kPyramid3FTriggers = [15, 16, 17, 18];
    /// <summary>
    /// Cells pair by index with kPyramid8FTriggers, so each list needs no more cells than there are
    /// triggers, which is six.
    /// </summary>
    static readonly Vector2[] kPyramid8FTriggers1 = [new(12, 11), new(12, 12), new(12, 13), new(11, 14), new(13, 14), new(3, 3)],
        kPyramid8FTriggers2 = [new(10, 11), new(14, 11), new(10, 12), new(11, 12), new(13, 12), new(14, 12)];

    /// <summary>
    /// A round takes 9 seconds: 6 at rest, then 3 in which one switch is live.
    /// </summary>
    static readonly Phase[] cave = [new("CaveRests", 6, ResetSwitchCave), new("CaveIsLive", 3, SetSwitchCave)];
    static readonly Phase[] pyramid8F =
    [
        new("SetPyramid8FGimmick1", 3, () => SwitchPyramid8FGimmick(0, kPyramid8FTriggers1)),
        new("SetPyramid8FGimmick2", 3, () => SwitchPyramid8FGimmick(1, kPyramid8FTriggers2)),
    ];
    static readonly Phase[] pyramid3F =
    [
        new("SetPyramid3FGimmick1", 8, SwitchPyramid3FGimmick1),
        new("SetPyramid3FGimmick2", 3, SwitchPyramid3FGimmick2),
    ];

    /// <summary>By seconds until the first explosion; then each comes again every 7.</summary>
    static readonly (string Key, float First, int Entity)[] explosions =
    [
        ("ExplodeFirst", 2, 569),
        ("ExplodeSecond", 4, 577),
        ("ExplodeThird", 5, 585),
        ("ExplodeFourth", 7, 593),
    ];
    const int explosionsAtOnce = 8;
    /// <summary>
    /// The number of the present run. It grows at each start and each stop, so a first timer that
    /// is still waiting can tell that it is out of date.
    /// </summary>
    static readonly Kept<int> keptExplosionRun = new(static () => 0);
    static ref int explosionRun => ref keptExplosionRun.Value;

    /// <summary>
    /// The eighth floor takes up the layout that its area variable holds, while the cave and the
    /// third floor begin with their first phase.
    /// </summary>
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["SetupCaveSwitchGimmick"] = Do(() => Begin(cave, 0)),
        ["ResetCaveSwitchGimmick"] = Do(() => Stop(cave)),
        ["ピラミッド8階のギミック設定"] = Do(() =>
            Begin(pyramid8F, DataStorage.Instance.Get(DataStorage.Category.kAreaLocalVariable, layout) != 0 ? 1 : 0)
        ),
        ["ピラミッド8階のギミック解除"] = Do(() => Stop(pyramid8F)),
        ["ピラミッド3階のギミック設定"] = Do(() => Begin(pyramid3F, 0)),
        ["ピラミッド3階のギミック解除"] = Do(() => Stop(pyramid3F)),
        ["空中要塞爆発：開始"] = Do(StartExplodeAtFloatingFortress),
        ["空中要塞爆発：停止"] = Do(StopExplodeAtFloatingFortress),
    };

    static Func<MainCore, Result> Do(Action deed) =>
        _ =>
        {
            deed();
            return Next;
        };

    static TimerInstanceManager Timers => TimerInstanceManager.Instance;

    /// <summary>
    /// Enters a phase at once and lets a timer enter the one after it. Started at 1, a list of two
    /// runs 1, 0, 1 and so on.
    /// </summary>
    static void Begin(Phase[] phases, int first)
    {
        var phase = phases[first];
        // When Enter returns false no timer is set, and the round stays broken until a script
        // begins it again.
        if (phase.Enter())
            Timers.AddGimmickTimer(phase.Key, phase.Seconds, walking, OnThisMap(() => Begin(phases, (first + 1) % phases.Length)));
    }

    /// <summary>
    /// Which phase is waiting isn't kept anywhere, so the timers of all phases are removed.
    /// </summary>
    static void Stop(Phase[] phases)
    {
        foreach (var phase in phases)
            Timers.RemoveGimmickTimer(phase.Key);
    }

    static Action OnThisMap(Action step)
    {
        // The map is noted when the step is wrapped, not when it runs; the comparison needs the
        // earlier value.
        int map = DataStorage.Instance.currentMapId;
        return () =>
        {
            if (map == DataStorage.Instance.currentMapId)
                step();
        };
    }

    static FieldEntity Entity(int id) =>
        Field.Entities.GetFieldEntity(id) ?? throw new WarningFactorBase($"Invalid Entity Assignment - entityID ({id}) is null");

    static void Cue(int id, float at) => Entity(id).CueAnimation("", at);

    static bool ResetSwitchCave()
    {
        foreach (int id in kCaveSwitches)
            Cue(id, 0);
        // Between live phases no switch can be thrown, as the one trigger they share is hidden.
        Entity(kCaveTrigger).Hide(0);
        return true;
    }

    /// <summary>One of them can be thrown now; what happens then lies below it.</summary>
    static bool SetSwitchCave()
    {
        // With live = 2, switch 11 is cued at 0 and the others at 1, and the area variable gets 3,
        // since it counts from 1.
        int live = Chance.Play.Int(0, kCaveSwitches.Length);
        for (int i = 0; i < kCaveSwitches.Length; i++)
            Cue(kCaveSwitches[i], i == live ? 0 : 1);
        var trigger = Entity(kCaveTrigger);
        trigger.Show(0);
        // The single trigger is moved to the live switch, 16 lower, instead of each switch having
        // its own.
        trigger.Node.Place = Entity(kCaveSwitches[live]).Node.Place - new Vector3(0, 16, 0);
        DataStorage.Instance.Set(DataStorage.Category.kAreaLocalVariable, liveSwitch, live + 1);
        return true;
    }

    static bool SwitchPyramid8FGimmick(int state, Vector2[] cells)
    {
        Cue(kPyramid8FTileAnim, state);
        for (int i = 0; i < cells.Length; i++)
        {
            var node = Entity(kPyramid8FTriggers[i]).Node;
            // Only X and Y come from the cell; the trigger keeps its own depth.
            node.Place = Field.Map.ConvertCellPositionToWorldPosition(new(cells[i], 0)) with { Z = node.Place.Z };
        }
        // Stored before the player is checked, so that a floor set up again after a catch resumes
        // this layout.
        DataStorage.Instance.Set(DataStorage.Category.kAreaLocalVariable, layout, state);
        // The triggers have moved, perhaps under a player who stands still, so this is asked now
        // and not at the next step.
        return !IsPlayerCaught();
    }

    static bool SwitchPyramid3FGimmick1()
    {
        Cue(kPyramid3FTileAnim, 0);
        foreach (int id in kPyramid3FTriggers)
            Entity(id).Hide(0);
        return !IsPlayerCaught();
    }

    /// <summary>
    /// Unlike the other pyramid phases, this one hurts the player where he stands and runs no
    /// script. It returns true in either case, so the floor keeps changing.
    /// </summary>
    static bool SwitchPyramid3FGimmick2()
    {
        Cue(kPyramid3FTileAnim, 1);
        foreach (int id in kPyramid3FTriggers)
            Entity(id).Show(0);
        if (Field.Entities.GetPlayerEntity() is not { } player)
            return true;
        var cell = Field.Map.ConvertWorldPositionToCellPosition(player.Node.WorldPlace);
        Field.Map.DamageFloorExcute(player, (int)cell.X, (int)cell.Y);
        return true;
    }

    /// <summary>What came to lie under the player happens.</summary>
    static bool IsPlayerCaught()
    {
        if (!Field.Map.IsDuplicateEntityOnTrigger(Field.Entities.GetPlayerEntity(), out int id))
            return false;
        // The id found under the player is taken as a row of the Script master, and a missing row
        // is an error.
        var script = MasterManager.GetData<Script>(id)
            ?? throw new ErrorFactorBase($"Script is not found in 「Script」 master. scriptId = {id}");
        Field.Events.CreateActionScript().RunScript(script.ScriptName, true, true);
        return true;
    }

    static void StartExplodeAtFloatingFortress()
    {
        // Each wait below remembers this number. If run 1 is stopped, the count is 2, and a first
        // explosion still waiting from run 1 returns without doing anything.
        int run = ++explosionRun;
        foreach (var (key, first, entity) in explosions)
            Integrator.Instance!.AddInstantTimer(
                first,
                OnThisMap(() =>
                {
                    if (run != explosionRun)
                        return;
                    PlayAnimExplode(entity);
                    // The loop begins only after the first explosion: the first one comes at 2, 9
                    // and 16 seconds, the fourth at 7 and 14.
                    Timers.AddGimmickTimer(key, 7, walking, OnThisMap(() => PlayAnimExplode(entity)), isLoop: true);
                })
            );
    }

    static void StopExplodeAtFloatingFortress()
    {
        // Removing the loops by key isn't enough, since a first timer still waiting would set up a
        // new one. The new number stops that.
        explosionRun++;
        foreach (var (key, _, _) in explosions)
            Timers.RemoveGimmickTimer(key);
    }

    /// <summary>Only for who flies past.</summary>
    static void PlayAnimExplode(int first)
    {
        // Asked at each explosion, not at the start, so the timers run on and the explosions
        // appear whenever the airship is the current transport.
        if (Field.Entities.GetCurrentTransportation()?.id != airship)
            return;
        // Eight entities in a row belong to one explosion: 569 to 576, and the next group begins
        // at 577.
        for (int id = first; id < first + explosionsAtOnce; id++)
        {
            var explosion = Entity(id);
            explosion.Show(0);
            explosion.PlayAnimation("", Vorn.Entity.AnimationPlayMode.One, 1, false);
        }
        AudioManager.Bind(a => a.PlaySe(Rows.SeAsset.boss_down));
    }
}
