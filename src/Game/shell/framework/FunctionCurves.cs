/*
 * Turns key frames into values over time. A curve checks its keys once in Base, then answers
 * Get(c) for a given moment, or Get() for the time its own Timer has counted. Only the Time
 * variants carry a Timer, and for them Start must come first, or the time stays at 0. Lerper joins
 * neighbouring keys by straight lines; Bezier bends over all values at once and uses a Lerper
 * inside to turn time into a share of the curve.
 */
using Engine;

namespace System.FunctionCurves;

/// <summary>A value at a moment, in seconds.</summary>
public readonly record struct KeyFrame(double k, double v)
{
    public static KeyFrame[] CreateSimpleLinear(float time, float start, float end) => [new(0, start), new(time, end)];
}

/// <summary>The keys of a curve do not begin at 0 or are out of order.</summary>
public sealed class InvalidKeyFrameListException(string msg) : Exception(msg);

/// <summary>Scaled seconds since the start; it can stand still.</summary>
public sealed class Timer
{
    double start,
        time,
        paused;

    public void Start(double end) => (time, start) = (end, Clock.Time);

    public void Reset() => start = time = paused = 0;

    /// <summary>
    /// While paused, the time since the pause is taken off again, so the result stands still at
    /// paused - start.
    /// </summary>
    public double Update() => start == 0 ? 0 : Clock.Time - start - (paused == 0 ? 0 : Clock.Time - paused);

    public bool IsStarted() => time > 0;

    /// <summary>
    /// Also true before Start and after Reset, as 0 &gt;= 0; IsStarted tells these cases apart.
    /// </summary>
    public bool IsFinished() => Update() >= time;

    public bool IsPaused() => IsStarted() && !IsFinished() && paused != 0;

    public void Pause(bool flag)
    {
        if (!IsStarted() || IsFinished() || flag == IsPaused())
            return;
        // Moves the start by the length of the pause: started at 10, paused at 12 and resumed at
        // 15, it becomes 13, and the count goes on from 2.
        if (!flag)
            start += Clock.Time - paused;
        paused = flag ? Clock.Time : 0;
    }
}

/// <summary>A curve over key frames, read at a moment or, once started, at the time that has passed.</summary>
public abstract partial class Base
{
    protected readonly KeyFrame[] keyFrames;
    readonly Timer? key;

    protected Base(KeyFrame[] keyFrames, bool runs)
    {
        // At least one key is needed, as an empty array fails here. Equal neighbours pass the
        // check below, which allows a jump in value.
        if (keyFrames[0].k != 0)
            throw new InvalidKeyFrameListException("先頭のキーが 0 になっていないようです / The first key of a curve is not at 0");
        for (int i = 1; i < keyFrames.Length; i++)
            if (keyFrames[i].k < keyFrames[i - 1].k)
                throw new InvalidKeyFrameListException(
                    $"キーフレーム[{i}]が順序どおりに並んでいないようです:{keyFrames[i].k} / The keys of a curve are out of order"
                );
        this.keyFrames = keyFrames;
        key = runs ? new Timer() : null;
    }

    public double CurrentKey => key?.Update() ?? 0;
    public abstract double Get(double c);

    public virtual double Get() => Get(CurrentKey);

    public void Start()
    {
        if (key is null)
            Log.Error("key is null");
        else
            key.Start(keyFrames[^1].k);
    }

    /// <summary>
    /// A curve without a timer is never finished, so waiting for it would not end.
    /// </summary>
    public bool IsFinished() => key?.IsFinished() ?? false;

    public bool IsStarted() => key?.IsStarted() ?? false;

    public void Reset() => key?.Reset();
}

/// <summary>Straight lines between the keys.</summary>
public class Lerper : Base
{
    public Lerper(params KeyFrame[] keyFrames)
        : this(keyFrames, false) { }

    protected Lerper(KeyFrame[] keyFrames, bool runs)
        : base(keyFrames, runs) { }

    public override double Get(double c)
    {
        for (int i = 0; i < keyFrames.Length - 1; i++)
        {
            var (a, b) = (keyFrames[i], keyFrames[i + 1]);
            // The first span that holds c wins, so at a doubled key the earlier value counts. The
            // test for equal keys avoids 0 / 0 when the first two both lie at 0.
            if (a.k <= c && c <= b.k)
                return a.k == b.k ? a.v : double.Lerp(a.v, b.v, (c - a.k) / (b.k - a.k));
        }
        return keyFrames[^1].v;
    }
}

public sealed class TimeLerper(params KeyFrame[] keyFrames) : Lerper(keyFrames, true);

/// <summary>One smooth bend with the frames' values as its control points.</summary>
public class Bezier : Base
{
    /// <summary>
    /// Working space used again by each Get(r), which overwrites it from the keys.
    /// </summary>
    readonly double[] buffer;
    readonly Lerper rates;

    public Bezier(params KeyFrame[] keyFrames)
        : this(keyFrames, false) { }

    protected Bezier(KeyFrame[] keyFrames, bool runs)
        : base(keyFrames, runs)
    {
        int n = keyFrames.Length;
        double end = keyFrames[^1].k;
        buffer = new double[n];
        // Spreads the keys evenly over the time and gives each its real share: keys at 0, 1 and 4
        // become shares 0, 0.25 and 1 at times 0, 2 and 4. One key or an end of 0 would divide by
        // zero, so the share stays 0.
        rates =
            n == 1 || end == 0
                ? new Lerper(new KeyFrame(0, 0))
                : new Lerper(keyFrames.Select((f, i) => new KeyFrame(end * i / (n - 1), f.k / end)).ToArray());
    }

    /// <summary>
    /// Takes a share of the curve, not seconds. Each row blends neighbours until one value is left:
    /// 0, 10, 0 at 0.5 gives 5, 5, then 5.
    /// </summary>
    public override double Get(double r)
    {
        for (int i = 0; i < buffer.Length; i++)
            buffer[i] = keyFrames[i].v;
        for (int row = buffer.Length - 1; row > 0; row--)
        for (int i = 0; i < row; i++)
            buffer[i] = double.Lerp(buffer[i], buffer[i + 1], r);
        return buffer[0];
    }

    public override double Get() => Get(rates.Get(CurrentKey));
}

public sealed class TimeBezier(params KeyFrame[] keyFrames) : Bezier(keyFrames, true);
