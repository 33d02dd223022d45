/*
 * Plays seeded random fights in the running game and fails when one lasts too long, logs an
 * exception or leaves too much memory in use. For each fight Every_fight_ends seeds the
 * generators, then either builds a new PlayedBattle or lets Begin start another fight in the one
 * that runs. Play then steps frame by frame, with Fumble sending random input, until the field or
 * the title is reached, and undoes that input. The methods share the host, the generator, the held
 * keys and the logged errors through fields, so Begin and Play need a fight that exists.
 */
using System.Numerics;
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Tests;
using Vorn.UI;
using Xunit.Abstractions;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Battle;

/// <summary>
/// Random parties against random monsters, while somebody hits keys, mouse and pad at random, pauses, looks at another window and pulls the pad out.
/// More of them: FIGHTS=1000 SEED=7 in the environment.
/// </summary>
[Trait("Speed", "Slow")]
public sealed class WildFightTests(ITestOutputHelper output) : IDisposable
{
    const int pad = 4,
        fightsOfHost = 60,
        weighed = 30, // fights from one look at the memory to the next
        longest = 60 * 60 * 120; // frames: he pauses half of the time, and braces or looks at lists in the other half
    const long megabyte = 1 << 20,
        loaded = 32 * megabyte; // by how much one fight's pictures and sounds weigh more than those of another

    /// <summary>
    /// One entry is drawn with equal odds, so Z, which stands here four times among seventeen,
    /// comes about four times as often as each other key.
    /// </summary>
    static readonly Key[] keys =
    [
        Key.Z,
        Key.Z,
        Key.Z,
        Key.Z,
        Key.X,
        Key.Return,
        Key.Escape,
        Key.UpArrow,
        Key.DownArrow,
        Key.LeftArrow,
        Key.RightArrow,
        Key.Space,
        Key.Backspace,
        Key.A,
        Key.S,
        Key.Mouse0,
        Key.Mouse1,
    ];

    /// <summary>
    /// Keys pressed and not yet released. Fumble keeps at most three of them, and Play releases the
    /// rest after the fight so that none stays down for the next.
    /// </summary>
    readonly HashSet<Key> held = [];
    readonly List<string> errors = [];
    /// <summary>
    /// Read when xUnit builds the instance, before the test puts its own sink in place; Log.Sink is
    /// static, so Dispose has to put this one back.
    /// </summary>
    readonly Action<string> sink = Log.Sink;
    PlayedBattle? fight;
    Random chance = new(0);
    bool hasPad;

    public void Dispose()
    {
        Log.Sink = sink;
        fight?.Dispose();
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Every_fight_ends(bool isTouch)
    {
        // FIGHTS is the index at which the loop stops: with FIRST=5 and FIGHTS=8 it plays 5, 6 and
        // 7.
        int fights = Number("FIGHTS", 8),
            seed = Number("SEED", 1);
        // An exception that the game catches and only logs would not reach the test, so such lines
        // are gathered here and checked after each fight.
        Log.Sink = line =>
        {
            if (line.Contains("Exception"))
                errors.Add(line);
        };
        long before = 0,
            frames = 0;
        // age counts the fights in the present host, unweighed those since memory was last
        // measured.
        for (int i = Number("FIRST", 0), age = 0, unweighed = 0; i < fights; i++, age++)
        {
            // Seed 7 and fight 3 give 700003, so a fight draws the same numbers whichever fights
            // came before it. What the host carries over from earlier fights is not reset by this.
            chance = new(seed * 100_000 + i);
            hasPad = !isTouch || chance.Next(20) == 0; // fingers are asked for other screens then, and that ends most fights
            // A generator of its own, so that draws made by the test do not shift the numbers
            // taken from Chance.Play.
            Chance.Play = new(seed * 100_000 + i);
            // Begin starts from the field, so a fight that ended elsewhere, such as at the title,
            // calls for a new host, as do the first fight and every sixtieth in one host.
            if (fight is null || age >= fightsOfHost || Now != State.Player)
            {
                // Cleared before the constructor runs: should that throw, Dispose does not dispose
                // the old fight a second time.
                fight?.Dispose();
                fight = null;
                age = 0;
                fight = new(1, [.. Enumerable.Range(1, chance.Next(1, 5))], isTouch: isTouch);
            }
            else
                Begin();
            // Names the fight in a failure: "7.3: 12" is seed 7, fight 3, monster party 12. It is
            // read before Play, while the fight is still on.
            string what = $"{seed}.{i}: {PlayedBattle.Parts.InstantiateManager?.GetMonsterParty()?.Id}";
            int length = Play();
            frames += length;
            // Play returns this limit only when its loop ran out; a fight that ended has a smaller
            // count.
            Assert.True(
                length < longest,
                $"{what} does not end: {PlayedBattle.Controller?.State} {Now} {Scenes.Active?.Name} {Clock.Scale}, {Tell()}"
            );
            Assert.True(errors.Count == 0, $"{what}\n{string.Join('\n', errors)}");
            // The count is reset only by a measurement, so if the thirtieth fight ends at the
            // title, the next one that ends in the field is measured instead. The usual 8 fights
            // never get this far.
            if (++unweighed < weighed || Now != State.Player)
                continue;
            unweighed = 0;
            // Passing true collects garbage first, so that what remains is memory still in use.
            long memory = GC.GetTotalMemory(true);
            // The first measurement is the base for all later ones, so growth that is small from
            // one to the next still adds up to a failure.
            if (before == 0)
                before = memory;
            Assert.InRange(memory, 0, before + loaded);
            output.WriteLine($"{i + 1} fights, {memory / megabyte} MB");
        }
        output.WriteLine($"{fights} fights, {frames / 60 / fights} s each");
    }

    /// <summary>How everybody does.</summary>
    static string Tell() =>
        string.Join(
            "; ",
            PlayedBattle
                .Parts.GetUnits()
                .Select(u =>
                    $"{u.GetMonster()?.MesIdName ?? u.GetOwnedCharacterData()?.Name} {Skirmish.Of(u).CurrentHP} {string.Join(' ', Skirmish.Of(u).CurrentConditionList.Select(c => (Vorn.Defaine.ConditionType)c.ConditionType))}"
                )
        );

    /// <summary>None between scenes.</summary>
    static State? Now => Scenes.Any<Vorn.Scene.MainGame>()?.CurrentState();

    /// <summary>
    /// Falls back to the usual value when the variable is unset or is no whole number.
    /// </summary>
    static int Number(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int set) ? set : usual;

    /// <summary>
    /// Starts the next fight in the running game with random things, jobs, levels and monsters. It
    /// changes the party that is there, so its size stays what the constructor was given.
    /// </summary>
    void Begin()
    {
        var client = new OwnedCharacterClient();
        Content[] contents = [.. MasterManager.GetList<Content>()];
        // Added before the loop over the members, so that SetStrongestEquip can choose from these
        // things too. The same one may come more than once.
        for (int i = 0; i < 30; i++)
            new OwnedItemClient().AddOwnedItem(contents[chance.Next(contents.Length)].Id, 1);
        Job[] jobs = [.. MasterManager.GetList<Job>()];
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
        {
            // The job is released before it is used, and equipment comes last, when job and level
            // are settled. Levels run from 1 to 59, as the upper end of Next is left out.
            int job = jobs[chance.Next(jobs.Length)].Id;
            new UserDataClient().AddReleaseJob(job);
            client.ChangeCommand(member.Id, job);
            client.SwitchJob(member.Id, job);
            Data.TrainedParty.Raise(member, chance.Next(1, 60));
            client.SetStrongestEquip(member.Id);
            member.Parameter.CurrentConditionList.Clear();
        }
        MonsterParty[] parties = [.. MasterManager.GetList<MonsterParty>()];
        PlayedBattle.Parts.BattlePopPlug.SetPreeMptiveState((BattlePopPlug.PreeMptiveState)chance.Next(0, 7));
        fight!.Begin(parties[chance.Next(parties.Length)].Id, chance.Next(0, 4));
        // Play stops as soon as the state is Player, so without this wait it could return at once,
        // before the fight has begun.
        fight.Until(() => Now == State.Battle, 10);
    }

    /// <summary>To the field or to the title; how many frames that took.</summary>
    int Play()
    {
        int frame = 0;
        for (; frame < longest && Now != State.Player && Scenes.Active?.Name != "Title"; frame++)
        {
            // At this popup the random input pauses and Z is tapped every thirtieth frame, so that
            // it gets answered.
            if (PlayedBattle.Controller?.State == BattleState.GameOverPopup && frame % 30 == 0)
                fight!.Host.Tap(Key.Z);
            else
                Fumble();
            fight!.Host.Step();
        }
        // Undoes what Fumble may have left behind: keys down, focus lost, pad present.
        foreach (var key in held)
            Input.Put(InputEvent.Release(key));
        held.Clear();
        fight!.Host.Focus(true);
        Input.Put(InputEvent.Lost(pad));
        // Up to 1200 frames to close popups and bring the clock back to normal speed, with Z at
        // frames 0, 80, 160 and X at 40, 120. They are not part of the returned count.
        for (
            int i = 0;
            i < 1200 && Scenes.Active?.Name != "Title" && !(Now == State.Player && Scenes.Any<Popup>() is null && Clock.Scale == 1);
            i++
        )
        {
            if (i % 40 == 0)
                fight!.Host.Tap(i % 80 == 0 ? Key.Z : Key.X);
            fight!.Host.Step();
        }
        return frame;
    }

    /// <summary>
    /// One frame of random input, each kind with its own odds. At 60 frames a second a key is drawn
    /// about ten times a second, and the pad is lost about once in five.
    /// </summary>
    void Fumble()
    {
        if (chance.Next(6) == 0)
        {
            var key = keys[chance.Next(keys.Length)];
            // A key drawn while it is held is released; a new one is pressed only while fewer than
            // three are down.
            if (held.Remove(key))
                Input.Put(InputEvent.Release(key));
            else if (held.Count < 3 && held.Add(key))
                Input.Put(InputEvent.Press(key));
        }
        if (chance.Next(20) == 0)
            Input.Put(InputEvent.Mouse(new Vector2(chance.Next(PlayedField.Size.Item1), chance.Next(PlayedField.Size.Item2))));
        if (hasPad && chance.Next(30) == 0)
            Input.Put(InputEvent.Pad(pad, (PadAction)chance.Next(15), chance.Next(2)));
        if (hasPad && chance.Next(300) == 0)
            Input.Put(InputEvent.Found(new(pad, "pad", "", 0, 0, PadFamily.Xbox)));
        if (chance.Next(300) == 0)
            Input.Put(InputEvent.Lost(pad));
        if (chance.Next(400) == 0)
            fight!.Host.Focus(chance.Next(2) == 0);
    }
}
