namespace Engine;

/// <summary>Who listens: nobody, a player who hears a gap where a sound is not there in time, or somebody who waits for it.</summary>
enum Hearing : byte
{
    None,
    Live,
    Patient,
}

/// <summary>
/// Mixes all sounds. With a window it runs on a thread of its own, in real time; without one it goes along with the frames, unheard, so
/// that sounds end in time all the same.
/// Neither needs the game's help, and neither knows of its time scale.
/// </summary>
public static class Mixer
{
    public const int Rate = 44100;
    internal const int Block = 128,
        MostVoices = 128,
        Scratch = 1 << 15; // frames, for the fastest sound and what it leaves behind

    internal static readonly Lock Gate = new();
    static readonly Voice[] voices = [.. Enumerable.Range(0, MostVoices).Select(i => new Voice(i))];
    static readonly List<SoundCategory> categories = [new("Master")];
    static readonly Room[] rooms =
    [
        new(1, seconds: 2.8f, size: 1.5f, damping: .35f, level: .32f, delay: .028f),
        new(2, seconds: .9f, size: .65f, damping: .5f, level: .22f, delay: .009f),
    ];
    static readonly float[] scratch = new float[Scratch * 2],
        block = new float[Block * 2],
        echo = new float[Block * 2];
    static Ramp running = new(1),
        pitch = new(1);
    static float limit = 1;
    static int taken = Block * 2; // of the block
    static double owed;

    static Mixer() =>
        Loop.Inner[1] += () =>
        {
            if (!Speaker.IsOpen)
                Skip(Clock.RealDelta);
        };

    /// <summary>"Master" first, then in the order in which they were first named.</summary>
    public static IReadOnlyList<SoundCategory> Categories => categories;
    public static SoundCategory Master => categories[0];

    public static SoundCategory Category(string name)
    {
        lock (Gate)
        {
            if (categories.Find(c => c.Name == name) is { } known)
                return known;
            categories.Add(new(name));
            return categories[^1];
        }
    }

    /// <summary>A new playing of a bank that waits for its <see cref="Sound.Play"/>. Invalid when too many play already.</summary>
    public static Sound Ready(SoundBank bank)
    {
        var category = Category(bank.Category);
        lock (Gate)
            return Array.Find(voices, v => v.IsFree) is { } voice ? new(voice.Take(bank, category)) : default;
    }

    public static Sound Play(SoundBank bank, float fade = 0, double from = 0)
    {
        var sound = Ready(bank);
        sound.Play(fade, from);
        return sound;
    }

    public static IReadOnlyList<Room> Rooms => rooms;

    /// <summary>The room that all is heard in: 1 a cave, 2 indoors, any other number none.</summary>
    public static void EnterRoom(int number, float over = 0)
    {
        lock (Gate)
            foreach (var room in rooms)
                room.Send.To(room.Number == number ? 1 : 0, over);
    }

    /// <summary>Of all sounds, on top of their own.</summary>
    public static float Pitch => pitch.Shown;

    public static void SetPitch(float value, float over = 0)
    {
        lock (Gate)
            pitch.To(Math.Clamp(value, 0, 2), over);
    }

    /// <summary>Everything stands still, and goes on where it was.</summary>
    public static void Suspend()
    {
        lock (Gate)
        {
            IsSuspended = true;
            running.To(0, 0);
        }
    }

    public static void Resume()
    {
        lock (Gate)
        {
            IsSuspended = false;
            running.To(1, 0);
        }
    }

    public static bool IsSuspended { get; private set; }

    /// <summary>The next samples, left and right in turn. For tests, and for whoever wants them in a file: the speaker takes its own.</summary>
    public static void Render(Span<float> stereo) => Render(stereo, Hearing.Patient);

    /// <summary>Copies what was mixed last, left and right in turn; at most <see cref="Memory"/> samples of each.</summary>
    public static void Recall(Span<float> stereo)
    {
        lock (Gate)
            for (int i = 0; i < stereo.Length; i++)
                stereo[i] = memory[(remembered - stereo.Length + i + memory.Length) % memory.Length];
    }

    public const int Memory = 2048;
    static readonly float[] memory = new float[Memory * 2];
    static int remembered;

    internal static void Render(Span<float> stereo, Hearing hearing)
    {
        while (stereo.Length > 0)
        {
            if (taken == block.Length)
            {
                lock (Gate)
                    Mix(hearing);
                taken = 0;
            }
            int n = Math.Min(stereo.Length, block.Length - taken);
            block.AsSpan(taken, n).CopyTo(stereo);
            taken += n;
            stereo = stereo[n..];
        }
    }

    /// <summary>Lets time pass unheard.</summary>
    internal static void Skip(double seconds)
    {
        owed += seconds * Rate / Block;
        for (; owed >= 1; owed--)
            lock (Gate)
                Mix(Hearing.None);
    }

    internal static Voice? Find(int id)
    {
        var voice = voices[id % MostVoices];
        return voice.Id == id && voice.State != SoundState.Invalid ? voice : null;
    }

    internal static void Each(SoundCategory category, Action<Voice> action)
    {
        lock (Gate)
            foreach (var v in voices)
                if (!v.IsFree && (category == Master || v.Category == category))
                    action(v);
    }

    internal static void StopAll(SoundBank bank, float fade)
    {
        lock (Gate)
            foreach (var v in voices)
                if (!v.IsFree && v.Bank == bank)
                    v.Stop(fade);
    }

    internal static int Count(SoundBank bank)
    {
        lock (Gate)
            return voices.Count(v => v.State != SoundState.Invalid && v.Bank == bank);
    }

    static void Mix(Hearing hearing)
    {
        Array.Clear(block);
        float before = running.Now,
            after = running.Advance(Block);
        if (before == 0 && after == 0)
            return;
        float speed = (pitch.Now + pitch.Advance(Block)) / 2;
        foreach (var v in voices)
            if (!v.IsFree)
                v.Mix(scratch, speed, hearing);
        if (hearing == Hearing.None)
        {
            foreach (var c in categories)
                c.Level.Advance(Block);
            foreach (var room in rooms)
                room.Pass();
            return;
        }

        Array.Clear(echo);
        float master = Master.Level.Now * before,
            masterEnd = Master.Level.Advance(Block) * after;
        foreach (var c in categories)
        {
            float level = c == Master ? 1 : c.Level.Now,
                levelEnd = c == Master ? 1 : c.Level.Advance(Block);
            if (!c.IsUsed)
                continue;
            Add(c.Bus, block, level * master, levelEnd * masterEnd);
            if (c.Echo > 0)
                Add(c.Bus, echo, level * master * c.Echo, levelEnd * masterEnd * c.Echo);
            Array.Clear(c.Bus);
            c.IsUsed = false;
        }
        foreach (var room in rooms)
            room.Add(echo, block);
        Limit();
        block.CopyTo(memory, remembered);
        remembered = (remembered + block.Length) % memory.Length;
    }

    static void Add(float[] from, float[] to, float gain, float end)
    {
        float step = (end - gain) / Block;
        for (int i = 0; i < to.Length; i += 2, gain += step)
        {
            to[i] += from[i] * gain;
            to[i + 1] += from[i + 1] * gain;
        }
    }

    /// <summary>Turns down what would be too loud, and slowly up again; what still slips through is rounded off.</summary>
    static void Limit()
    {
        const float loudest = .95f,
            recovery = 1.005f;
        float peak = 0;
        foreach (float s in block)
            peak = Math.Max(peak, Math.Abs(s));
        float next = Math.Min(Math.Min(1, limit * recovery), peak > loudest ? loudest / peak : 1),
            step = (next - limit) / Block;
        if (limit < 1 || next < 1)
            for (int i = 0; i < block.Length; i += 2, limit += step)
            {
                block[i] = Round(block[i] * limit);
                block[i + 1] = Round(block[i + 1] * limit);
            }
        limit = next;

        static float Round(float s) =>
            Math.Abs(s) <= loudest ? s : MathF.CopySign(1 - (1 - loudest) * (1 - loudest) / (Math.Abs(s) - 2 * loudest + 1), s);
    }
}
