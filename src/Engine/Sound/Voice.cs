namespace Engine;

/// <summary>What the mixer knows of one playing. A stopped one fades out and is free again; its handle is invalid already.</summary>
sealed class Voice(int number)
{
    internal const float HighestPitch = 8;
    const int Margin = 4; // a sample before and two behind are needed between two

    internal Ramp Volume, Pitch, Pan, Fade;
    int at;           // in samples of the bank
    double between;   // 0 to 1 on the way to the next
    double played;
    bool isHeld, ends;

    internal int Id { get; private set; }
    internal SoundBank Bank { get; private set; } = null!;
    internal SoundCategory Category { get; private set; } = null!;
    internal SoundState State { get; private set; }
    internal bool IsFree { get; private set; } = true;
    internal double Elapsed => played / Bank.Recording.Rate;
    internal double Position => (at + between) / Bank.Recording.Rate;

    internal int Take(SoundBank bank, SoundCategory category)
    {
        Id = (Id / Mixer.MostVoices + 1 & 0x7FFFFF) * Mixer.MostVoices + number;
        (Bank, Category, State, IsFree) = (bank, category, SoundState.Ready, false);
        (Volume, Pitch, Pan, Fade) = (new(1), new(1), new(0), new(1));
        (at, between, played, isHeld, ends) = (0, 0, 0, false, false);
        return Id;
    }

    internal void Play(float fade, double from)
    {
        if (State != SoundState.Ready) return;
        State = SoundState.Playing;
        if (from > 0) at = Wrap((int)Math.Min(from * Bank.Recording.Rate, int.MaxValue / 2));
        if (fade <= 0 && from <= 0) return; // the very first sample keeps its attack
        Fade.Jump(0);
        Fade.To(1, fade);
    }

    internal void Stop(float fade)
    {
        if (State == SoundState.Ready || isHeld) { Free(); return; }
        ends = true;
        Fade.To(0, fade);
        if (fade < Ramp.Shortest) State = SoundState.Invalid;
    }

    internal void Pause(float fade)
    {
        if (State != SoundState.Playing || ends) return;
        Fade.To(0, fade);
        pausing = true;
        if (fade < Ramp.Shortest) State = SoundState.Paused;
    }
    bool pausing;

    internal void Resume(float fade)
    {
        if (ends || !pausing) return;
        State = SoundState.Playing;
        (pausing, isHeld) = (false, false);
        Fade.To(1, fade);
    }

    void Free() => (State, IsFree, pausing, Bank) = (SoundState.Invalid, true, false, null!);

    /// <summary>Adds the next block to its category. The samples it needs are copied together first, so that loops, ends and other speeds are no matter of the inner loop.</summary>
    internal void Mix(Span<float> scratch, bool mayWait)
    {
        if (State is SoundState.Ready || isHeld) return;
        var recording = Bank.Recording;
        double step = (Pitch.Now + Pitch.Advance(Mixer.Block)) / 2 * recording.Rate / Mixer.Rate;
        int needed = (int)(between + step * Mixer.Block) + Margin;
        int last = Bank.Loops ? Math.Min(at + needed, Bank.LoopEnd) : at + needed;
        if (mayWait) recording.Await(last); else if (!recording.IsReady(last)) return;

        var (left, right) = Gains();
        Volume.Advance(Mixer.Block);
        Pan.Advance(Mixer.Block);
        Fade.Advance(Mixer.Block);
        var (leftEnd, rightEnd) = Gains();
        float leftStep = (leftEnd - left) / Mixer.Block, rightStep = (rightEnd - right) / Mixer.Block;

        var source = scratch[..(needed * 2)];
        Fetch(at - 1, source);
        var bus = Category.Bus.AsSpan(0, Mixer.Block * 2);
        if (step == 1 && between == 0)
            for (int i = 0; i < bus.Length; i += 2)
            {
                bus[i] += source[i + 2] * left;
                bus[i + 1] += source[i + 3] * right;
                left += leftStep;
                right += rightStep;
            }
        else
        {
            double place = between;
            for (int i = 0; i < bus.Length; i += 2)
            {
                int s = (int)place * 2;
                float t = (float)(place - (int)place);
                bus[i] += Smooth(source[s], source[s + 2], source[s + 4], source[s + 6], t) * left;
                bus[i + 1] += Smooth(source[s + 1], source[s + 3], source[s + 5], source[s + 7], t) * right;
                left += leftStep;
                right += rightStep;
                place += step;
            }
        }
        Category.IsUsed = true;
        Go(step * Mixer.Block);
    }

    (float Left, float Right) Gains()
    {
        float gain = Volume.Now * Fade.Now * Bank.Gain;
        return (gain * Math.Min(1, 1 - Pan.Now), gain * Math.Min(1, 1 + Pan.Now));
    }

    /// <summary>The curve through four neighbours.</summary>
    static float Smooth(float a, float b, float c, float d, float t) =>
        b + t * .5f * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    void Fetch(int from, Span<float> stereo)
    {
        while (Bank.Loops && from + stereo.Length / 2 > Bank.LoopEnd)
        {
            int n = Math.Max(0, Bank.LoopEnd - from) * 2;
            Bank.Recording.Read(from, stereo[..n]);
            stereo = stereo[n..];
            from = Math.Max(from, Bank.LoopEnd) - Bank.LoopEnd + Bank.LoopStart;
        }
        Bank.Recording.Read(from, stereo);
    }

    void Go(double way)
    {
        played += way;
        between += way;
        at = Wrap(at + (int)between);
        between -= (int)between;
        if (Fade is { IsMoving: false, Now: 0 })
        {
            if (ends) { Free(); return; }
            if (pausing) (State, isHeld) = (SoundState.Paused, true);
        }
        if (!Bank.Loops && at >= Bank.Recording.Frames) Free();
    }

    int Wrap(int place) => Bank.Loops && place >= Bank.LoopEnd ? Bank.LoopStart + (place - Bank.LoopEnd) % (Bank.LoopEnd - Bank.LoopStart) : place;
}
