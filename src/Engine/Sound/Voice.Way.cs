namespace Engine;

/// The way through the file: straight on, round its loop, and over turns to other places.
sealed partial class Voice
{
    /// <summary>From one sample to another. For so many samples the old way is still heard, fading.</summary>
    readonly record struct Cut(int At, int To, int Fade);

    int at; // the next sample; below 0 before the beginning
    Cut? next;
    Cut last;

    int Rate => Bank.Recording.Rate;
    internal (double, double)? Turn => next is { } t ? ((double)t.At / Rate, (double)t.To / Rate) : null;
    internal double? Turning => last.Fade > 0 ? (double)(at - last.To) / Rate : null;

    void Begin(double from, double wait)
    {
        int start = (int)Math.Min(Math.Round(from * Rate), int.MaxValue / 2);
        if (Bank.Loops && start >= Bank.LoopEnd)
            start = Bank.LoopStart + (start - Bank.LoopEnd) % (Bank.LoopEnd - Bank.LoopStart);
        if (wait <= 0)
        {
            at = Math.Max(0, start);
            return;
        }
        played = at = -(int)Math.Round(wait * Rate * Pitch.Now);
        if (start > 0)
            next = new(0, start, 0);
    }

    internal void SetTurn(double? place, double to, float fade)
    {
        int end = Bank.Recording.Frames + 1; // behind it there is no loop either
        next = new(place is { } p ? (int)Math.Round(p * Rate) : at, (int)Math.Min(Math.Round(to * Rate), end), (int)(fade * Rate));
    }

    /// <summary>Where the way leads off next. A turn to what is not decoded yet waits until it comes by again.</summary>
    Cut After(int from, Cut? turn)
    {
        var loop = Bank.Loops && from <= Bank.LoopEnd ? new(Bank.LoopEnd, Bank.LoopStart, 0) : new Cut(int.MaxValue / 2, 0, 0);
        return turn is { } t && t.At >= from && t.At <= loop.At && Bank.Recording.IsReady(t.To + Rate / 10) ? t : loop;
    }

    /// <summary>The samples from the one before the next on.</summary>
    void Fetch(int layer, Span<float> stereo, Span<float> spare)
    {
        var (from, way, turn) = (at, last, next);
        Read(layer, from - 1, stereo[..2], spare, way);
        for (stereo = stereo[2..]; ; )
        {
            var cut = After(from, turn);
            int n = Math.Min(cut.At - from, stereo.Length / 2) * 2;
            Read(layer, from, stereo[..n], spare, way);
            if (n == stereo.Length)
                return;
            stereo = stereo[n..];
            if (cut == turn)
                turn = null;
            (from, way) = (cut.To, cut);
        }
    }

    void Read(int layer, int from, Span<float> stereo, Span<float> spare, Cut way)
    {
        var recording = Bank.Recording;
        recording.Read(layer, from, stereo);
        if (way.Fade == 0 || from >= way.To + way.Fade)
            return;
        var old = spare[..stereo.Length];
        recording.Read(layer, way.At + from - way.To, old);
        for (int i = 0; i < stereo.Length; i++)
            stereo[i] = float.Lerp(old[i], stereo[i], Math.Clamp((float)(from + i / 2 - way.To) / way.Fade, 0, 1));
    }

    void Move(int steps)
    {
        for (var cut = After(at, next); steps >= cut.At - at; cut = After(at, next))
        {
            steps -= cut.At - at;
            if (cut == next)
                next = null;
            (at, last) = (cut.To, cut);
        }
        at += steps;
        if (at >= last.To + last.Fade)
            last = default;
    }
}
