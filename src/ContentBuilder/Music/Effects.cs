/*
 * Works on finished stereo sound, held as two float arrays of equal length, left and right, at
 * Instrument.Rate. Room and Echo leave their input alone and return only the reflections, as long
 * as the input, so the caller has to mix them in and a tail beyond the end is cut. Limiter changes
 * the samples in place, while Loudness only measures and answers one number.
 */
namespace ContentBuilder.Music;

/// <summary>A short room: eight echoing walls that feed each other and swallow the highs.</summary>
static class Room
{
    /// <summary>
    /// Lengths in samples, about 25 to 67 milliseconds. They have no common factor, so the echoes
    /// of different walls seldom fall together.
    /// </summary>
    static readonly int[] Walls = [1123, 1327, 1559, 1801, 2089, 2357, 2633, 2939];

    public static float[][] Add(float[][] dry, double seconds)
    {
        // Smeared first, so that a drum does not come back as separate knocks.
        var send = new[] { Smear(Smear(dry[0], 223), 547), Smear(Smear(dry[1], 241), 509) };
        var lines = Walls.Select(w => new double[w]).ToArray();
        // What one trip along a wall leaves, chosen so that the sound falls by 60 dB in the given
        // seconds. For 1 second and 1123 samples it is 10^(-3 * 1123 / 44100), about 0.84; longer
        // walls keep less per trip, so all fade at the same pace.
        var keep = Walls.Select(w => Math.Pow(10, -3.0 * w / (seconds * Instrument.Rate))).ToArray();
        var damp = new double[8];
        var result = new[] { new float[send[0].Length], new float[send[0].Length] };
        var tap = new double[8];
        for (var i = 0; i < send[0].Length; i++)
        {
            double sum = 0,
                left = 0,
                right = 0;
            for (var w = 0; w < 8; w++)
            {
                // The slot still holds what was written one wall length ago, so it must be read
                // before the second loop overwrites it. The 0.55 smooths it, which makes highs
                // fade sooner than lows.
                damp[w] += 0.55 * (lines[w][i % Walls[w]] * keep[w] - damp[w]);
                tap[w] = damp[w];
                sum += tap[w];
                if (w % 2 == 0)
                    left += (w & 2) == 0 ? tap[w] : -tap[w];
                else
                    right += (w & 2) == 0 ? tap[w] : -tap[w];
            }
            // Needs the sum of all taps, hence a second loop. Taking a quarter of the sum from
            // each of eight taps mixes the walls without changing their total energy, so only keep
            // and damp make the room fade. The 4 is half the number of walls and must change with
            // it.
            for (var w = 0; w < 8; w++)
                lines[w][i % Walls[w]] = tap[w] - sum / 4 + send[w % 2][i];
            result[0][i] = (float)(left * 0.3);
            result[1][i] = (float)(right * 0.3);
        }
        return result;
    }

    /// <summary>
    /// An all-pass: it spreads a knock over time but keeps the strength of each frequency. A single
    /// 1 comes out as -0.6 at once, 0.64 after one delay and 0.384 after two.
    /// </summary>
    static float[] Smear(float[] sound, int delay)
    {
        const float share = 0.6f;
        var (result, line) = (new float[sound.Length], new float[delay]);
        for (var i = 0; i < sound.Length; i++)
        {
            var old = line[i % delay];
            var now = sound[i] + share * old;
            result[i] = old - share * now;
            line[i % delay] = now;
        }
        return result;
    }
}

/// <summary>An echo in time with the music; it changes sides and grows duller.</summary>
static class Echo
{
    /// <summary>
    /// The delay is in samples, and feedback has to stay below 1 for the echoes to die away.
    /// </summary>
    public static float[][] Add(float[][] send, int delay, double feedback)
    {
        var result = new[] { new float[send[0].Length], new float[send[0].Length] };
        double dullLeft = 0,
            dullRight = 0;
        for (var i = delay; i < send[0].Length; i++)
        {
            // Each side is fed from the other side's earlier echo. A knock on the left returns
            // left after one delay, right after two and left again after three, smoothed once more
            // each time.
            dullLeft += 0.3 * (send[0][i - delay] + result[1][i - delay] * feedback - dullLeft);
            dullRight += 0.3 * (send[1][i - delay] * 0.7 + result[0][i - delay] * feedback - dullRight);
            result[0][i] = (float)dullLeft;
            result[1][i] = (float)dullRight;
        }
        return result;
    }
}

/// <summary>Catches peaks before they clip, by turning down a few milliseconds ahead.</summary>
static class Limiter
{
    public static void Apply(float[][] sound, double ceiling)
    {
        // In samples, about 5 milliseconds.
        const int ahead = 220;
        var length = sound[0].Length;
        var need = new double[length];
        for (var i = 0; i < length; i++)
            need[i] = Math.Min(1, ceiling / Math.Max(1e-9, Math.Max(Math.Abs(sound[0][i]), Math.Abs(sound[1][i]))));
        // The least gain within reach, then its running mean: never above what is needed, and never a step.
        var least = new double[length];
        // Indices whose need rises from first to last, so the first is always the least in the
        // window. An older index with an equal or greater need can never be the least again and is
        // dropped.
        var queue = new LinkedList<int>();
        // Runs on past the end, because the result for a sample is known only once the window
        // reaches 220 samples beyond it.
        for (var i = 0; i < length + ahead; i++)
        {
            if (i < length)
            {
                while (queue.Last is { } last && need[last.Value] >= need[i])
                    queue.RemoveLast();
                queue.AddLast(i);
            }
            while (queue.First is { } first && first.Value < i - 2 * ahead)
                queue.RemoveFirst();
            if (i >= ahead)
                least[i - ahead] = need[queue.First!.Value];
        }
        double sum = 0;
        // Starts early to fill the sum: at sample 0 it holds the 441 values from -220 to 220, with
        // the edge values repeated outside the sound. Each of them is at most need[i], since its
        // own window includes sample i.
        for (var i = -2 * ahead; i < length; i++)
        {
            sum += least[Math.Clamp(i + ahead, 0, length - 1)];
            if (i - ahead - 1 >= -ahead)
                sum -= least[Math.Clamp(i - ahead - 1, 0, length - 1)];
            if (i < 0)
                continue;
            // The mean is low enough already; Min only catches rounding in the running sum. Both
            // channels get the same gain, so the sound does not shift sideways.
            var gain = (float)Math.Min(need[i], sum / (2 * ahead + 1));
            sound[0][i] *= gain;
            sound[1][i] *= gain;
        }
    }
}

/// <summary>Loudness as the ear weighs it (the broadcast measure, in LUFS), silence left out.</summary>
public static class Loudness
{
    public static double Of(float[][] sound)
    {
        // Power of each tenth of a second, both channels added; an incomplete tenth at the end is
        // not counted.
        var power = new double[sound[0].Length / 4410];
        foreach (var channel in sound)
        {
            var weighed = Weigh(channel);
            for (var b = 0; b < power.Length; b++)
            for (var i = b * 4410; i < (b + 1) * 4410; i++)
                power[b] += weighed[i] * weighed[i] / 4410;
        }
        // Windows of 0.4 seconds that start every 0.1 seconds. Shorter sounds make one window, and
        // an empty one counts as silence.
        var blocks =
            power.Length < 4
                ? [power.DefaultIfEmpty().Average()]
                : Enumerable.Range(0, power.Length - 3).Select(b => (power[b] + power[b + 1] + power[b + 2] + power[b + 3]) / 4).ToArray();
        var heard = blocks.Where(p => Decibel(p) > -70).ToArray();
        if (heard.Length == 0)
            return -70;
        // Averages are taken of power, not of decibels. With equally many windows at -20 and -40
        // the mean is about -23 and the gate -33, so the result is -20. The loudest window always
        // passes.
        var gate = Decibel(heard.Average()) - 10;
        return Decibel(heard.Where(p => Decibel(p) > gate).Average());
    }

    /// <summary>
    /// The tiny addend keeps the logarithm finite for silence, which gives about -121.
    /// </summary>
    static double Decibel(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    static double[] Weigh(float[] sound)
    {
        // A copy, because Biquad overwrites what it is given.
        var result = Array.ConvertAll(sound, s => (double)s);
        // A shelf for the head, then a cut below the range of voices.
        var k = Math.Tan(Math.PI * 1681.97 / Instrument.Rate);
        var (high, band, q) = (Math.Pow(10, 4.0 / 20), Math.Pow(10, 4.0 / 20 * 0.4997), 0.7072);
        var a = 1 + k / q + k * k;
        Biquad(
            result,
            (high + band * k / q + k * k) / a,
            2 * (k * k - high) / a,
            (high - band * k / q + k * k) / a,
            2 * (k * k - 1) / a,
            (1 - k / q + k * k) / a
        );
        k = Math.Tan(Math.PI * 38.135 / Instrument.Rate);
        q = 0.5003;
        a = 1 + k / q + k * k;
        Biquad(result, 1, -2, 1, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a);
        return result;
    }

    /// <summary>
    /// Expects coefficients already divided by the leading one, as Weigh does with a.
    /// </summary>
    static void Biquad(double[] sound, double b0, double b1, double b2, double a1, double a2)
    {
        double x1 = 0,
            x2 = 0,
            y1 = 0,
            y2 = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var x = sound[i];
            var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            sound[i] = y;
        }
    }
}
