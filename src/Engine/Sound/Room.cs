namespace Engine;

/// <summary>
/// A reverb: sound runs round in eight delays that feed each other, losing its highs on every way. Each room keeps its own, so that
/// leaving one lets it ring out while the next begins.
/// </summary>
public sealed class Room
{
    const int Lines = 8;
    static readonly int[] lengths = [1103, 1259, 1433, 1601, 1787, 1993, 2203, 2411]; // primes, so that no two echoes fall together

    readonly float[][] delays = new float[Lines][];
    readonly int[] places = new int[Lines];
    readonly float[] dull = new float[Lines],
        decay = new float[Lines],
        early;
    int earlyPlace,
        quiet = int.MaxValue;

    internal readonly int Number;
    internal Ramp Send = new(0);

    internal Room(int number, float seconds, float size, float damping, float level, float delay)
    {
        (Number, early, this.level, first) = (number, new float[(int)(delay * Mixer.Rate) * 2], new(level), (seconds, damping, level));
        for (int i = 0; i < Lines; i++)
            delays[i] = new float[(int)(lengths[i] * size)];
        (Seconds, Damping) = (seconds, damping);
    }

    /// <summary>Until the last of a sound is gone.</summary>
    public float Seconds
    {
        get;
        set
        {
            field = Math.Clamp(value, 0.1f, 20);
            for (int i = 0; i < Lines; i++)
                decay[i] = MathF.Pow(10, -3f * delays[i].Length / (field * Mixer.Rate)); // 60 dB in this time
        }
    }

    /// <summary>How quickly it loses its highs, 0 to 1.</summary>
    public float Damping
    {
        get;
        set => field = Math.Clamp(value, 0, .99f);
    }

    /// <summary>How loud it answers.</summary>
    public float Level => level.Shown;

    public void SetLevel(float value, float over = 0)
    {
        lock (Mixer.Gate)
            level.To(Math.Clamp(value, 0, 1), over);
    }

    /// <summary>Nothing more is sent into it, whoever is in the room.</summary>
    public bool IsBypassed
    {
        get;
        set
        {
            field = value;
            lock (Mixer.Gate)
                open.To(value ? 0 : 1, 0);
        }
    }
    Ramp open = new(1);

    /// <summary>As it was built.</summary>
    public void Reset(float over = 0)
    {
        (Seconds, Damping) = (first.Seconds, first.Damping);
        SetLevel(first.Level, over);
    }

    readonly (float Seconds, float Damping, float Level) first;
    Ramp level;

    /// <summary>A block of silence that nobody hears.</summary>
    internal void Pass()
    {
        Send.Advance(Mixer.Block);
        open.Advance(Mixer.Block);
        level.Advance(Mixer.Block);
    }

    internal void Add(float[] from, float[] to)
    {
        float send = Send.Now * open.Now,
            end = Send.Advance(Mixer.Block) * open.Advance(Mixer.Block),
            step = (end - send) / Mixer.Block;
        if (send == 0 && end == 0 && quiet > Mixer.Rate / Mixer.Block)
            return;
        float loudest = 0,
            damping = Damping,
            level = this.level.Now,
            levelStep = (this.level.Advance(Mixer.Block) - level) / Mixer.Block;
        Span<float> line = stackalloc float[Lines];
        for (int i = 0; i < from.Length; i += 2, send += step, level += levelStep)
        {
            float left = early[earlyPlace],
                right = early[earlyPlace + 1];
            early[earlyPlace] = from[i] * send;
            early[earlyPlace + 1] = from[i + 1] * send;
            if ((earlyPlace += 2) == early.Length)
                earlyPlace = 0;

            float sum = 0;
            for (int k = 0; k < Lines; k++)
            {
                float heard = delays[k][places[k]];
                dull[k] += (heard - dull[k]) * (1 - damping);
                line[k] = dull[k] * decay[k];
                sum += line[k];
            }
            sum *= 2f / Lines;
            for (int k = 0; k < Lines; k++)
            {
                // Each line gets all the others, mirrored, which keeps the energy; even ones the left side, odd ones the right.
                delays[k][places[k]] = line[k] - sum + ((k & 1) == 0 ? left : right);
                if (++places[k] == delays[k].Length)
                    places[k] = 0;
            }
            float a = (line[0] - line[2] + line[4] - line[6]) * level,
                b = (line[1] - line[3] + line[5] - line[7]) * level;
            to[i] += a;
            to[i + 1] += b;
            loudest = Math.Max(loudest, Math.Abs(a) + Math.Abs(b));
        }
        quiet = loudest > 1e-6f || end > 0 ? 0 : quiet + 1;
        if (quiet > Mixer.Rate / Mixer.Block)
            foreach (var d in delays)
                Array.Clear(d); // what is left would only slow the arithmetic
    }
}
