namespace Engine;

/// <summary>
/// A reverb: sound runs round in eight delays that feed each other, losing its highs on every way. Each room keeps its own, so that
/// leaving one lets it ring out while the next begins.
/// </summary>
sealed class Room
{
    const int Lines = 8;
    static readonly int[] lengths = [1103, 1259, 1433, 1601, 1787, 1993, 2203, 2411]; // primes, so that no two echoes fall together

    readonly float[][] delays = new float[Lines][];
    readonly int[] places = new int[Lines];
    readonly float[] dull = new float[Lines], decay = new float[Lines], early;
    readonly float damping, level;
    int earlyPlace, quiet = int.MaxValue;

    internal readonly int Number;
    internal Ramp Send = new(0);

    internal Room(int number, float seconds, float size, float damping, float level, float delay)
    {
        (Number, this.damping, this.level, early) = (number, damping, level, new float[(int)(delay * Mixer.Rate) * 2]);
        for (int i = 0; i < Lines; i++)
        {
            delays[i] = new float[(int)(lengths[i] * size)];
            decay[i] = MathF.Pow(10, -3f * delays[i].Length / (seconds * Mixer.Rate)); // 60 dB in these seconds
        }
    }

    internal void Add(float[] from, float[] to)
    {
        float send = Send.Now, end = Send.Advance(Mixer.Block), step = (end - send) / Mixer.Block;
        if (send == 0 && end == 0 && quiet > Mixer.Rate / Mixer.Block) return;
        float loudest = 0;
        Span<float> line = stackalloc float[Lines];
        for (int i = 0; i < from.Length; i += 2, send += step)
        {
            float left = early[earlyPlace], right = early[earlyPlace + 1];
            early[earlyPlace] = from[i] * send;
            early[earlyPlace + 1] = from[i + 1] * send;
            if ((earlyPlace += 2) == early.Length) earlyPlace = 0;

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
                if (++places[k] == delays[k].Length) places[k] = 0;
            }
            float a = (line[0] - line[2] + line[4] - line[6]) * level, b = (line[1] - line[3] + line[5] - line[7]) * level;
            to[i] += a;
            to[i + 1] += b;
            loudest = Math.Max(loudest, Math.Abs(a) + Math.Abs(b));
        }
        quiet = loudest > 1e-6f || end > 0 ? 0 : quiet + 1;
        if (quiet > Mixer.Rate / Mixer.Block) foreach (var d in delays) Array.Clear(d); // what is left would only slow the arithmetic
    }
}
