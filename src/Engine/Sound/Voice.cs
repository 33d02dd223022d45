/*
 * Plays one recording for the mixer, block by block, and is used again afterwards. Take readies a
 * free voice, Play starts it, and each Mix adds a block to the bus of its category, then moves on
 * through Go. Stop and Pause start a fade if something is heard, and Go frees or holds the voice
 * once the fade stands at 0. The place in the recording is at plus between; at below 0 means that
 * it still waits.
 */
namespace Engine;

/// <summary>What the mixer knows of one playing. A stopped one fades out and is free again; its handle is invalid already.</summary>
sealed partial class Voice(int number)
{
    internal const float HighestPitch = 8;
    const int Margin = 4; // a sample before and two behind are needed between two

    internal Ramp Volume,
        Pitch,
        Pan,
        Muffled,
        Near,
        Side;
    readonly Ramp[] layers = new Ramp[Recording.MostLayers];
    Ramp fade;
    double between; // 0 to 1 on the way to the next sample
    double played;
    bool isHeld,
        ends,
        pausing;
    float dullLeft,
        dullRight;

    internal int Id { get; private set; }
    internal SoundBank Bank { get; private set; } = null!;
    internal SoundCategory Category { get; private set; } = null!;
    internal SoundState State { get; private set; }
    internal bool IsFree { get; private set; } = true;
    internal double Elapsed => played / Bank.Recording.Rate;
    internal double Position => (at + between) / Bank.Recording.Rate;
    internal float Loudness => State == SoundState.Playing && at >= 0 ? Volume.Now * fade.Now * Near.Now * Bank.Gain : 0;

    internal ref Ramp Layer(int layer) => ref layers[Math.Clamp(layer, 0, layers.Length - 1)];

    internal int Mode { get; private set; }
    internal bool IsModeMoving => Array.Exists(layers, static l => l.IsMoving);

    internal void SetMode(int mode, float share, float over)
    {
        if (Bank.Music.modes.ElementAtOrDefault(mode) is not { } wanted)
            return;
        // Moves from the present level towards the wanted one: level 1, a wanted 0 and a share of
        // 0.25 give 0.75. Mode itself changes only with a full share.
        for (int i = 0; i < Math.Min(layers.Length, wanted.volumes.Length); i++)
            Set(ref layers[i], float.Lerp(layers[i].Now, wanted.volumes[i], Math.Clamp(share, 0, 1)), over);
        if (share >= 1)
            Mode = mode;
    }

    internal int Take(SoundBank bank, SoundCategory category)
    {
        // Id / MostVoices counts the takes, and the voice's number is added: number 3 gets
        // MostVoices + 3, then 2 * MostVoices + 3, until the count wraps.
        Id = (Id / Mixer.MostVoices + 1 & 0x7FFFFF) * Mixer.MostVoices + number;
        (Bank, Category, State, IsFree) = (bank, category, SoundState.Ready, false);
        (Volume, Pitch, Pan, Muffled, Near, Side, fade) = (new(1), new(1), new(0), new(0), new(1), new(0), new(1));
        layers.AsSpan().Fill(new(1));
        (at, next, last) = (0, null, default);
        (between, played, isHeld, ends, dullLeft, dullRight) = (0, 0, false, false, 0, 0);
        // Mode is set by itself, since SetMode returns early for a bank without modes; the layers
        // then stay at 1.
        SetMode(Mode = 0, 1, 0);
        return Id;
    }

    /// <summary>What has not been heard yet begins with the new value.</summary>
    internal void Set(ref Ramp ramp, float value, float over)
    {
        if (over <= 0 && played <= 0)
            ramp.Jump(value);
        else
            ramp.To(value, over);
    }

    internal void Play(float fadeIn, double from, double wait)
    {
        if (State != SoundState.Ready)
            return;
        State = SoundState.Playing;
        Begin(from, wait);
        if (fadeIn <= 0 && from <= 0)
            return; // the very first sample keeps its attack
        // A start inside the recording rises from 0 even without fadeIn, as it would click in the
        // midst of a wave.
        fade.Jump(0);
        fade.To(1, fadeIn);
    }

    internal void Stop(float over)
    {
        if (State == SoundState.Ready || isHeld || at < 0)
        {
            Free();
            return;
        }
        ends = true;
        fade.To(0, over);
        // With a short fade it is invalid at once, yet Mix goes on with it until Go finds the fade
        // at 0 and frees it.
        if (over < Ramp.Shortest)
            State = SoundState.Invalid;
    }

    internal void Pause(float over)
    {
        if (State != SoundState.Playing || ends)
            return;
        fade.To(0, over);
        (pausing, isHeld) = (true, at < 0);
        // Before the first sample there is nothing to fade, so it is held at once; after a longer
        // fade Go does it.
        if (over < Ramp.Shortest || isHeld)
            State = SoundState.Paused;
    }

    internal void Resume(float over)
    {
        if (ends || !pausing)
            return;
        State = SoundState.Playing;
        (pausing, isHeld) = (false, false);
        fade.To(1, over);
    }

    void Free() => (State, IsFree, pausing, Bank) = (SoundState.Invalid, true, false, null!);

    /// <summary>
    /// Adds the next block to its category. The samples it needs are copied together first, so that loops, ends and other speeds are no
    /// matter of the inner loop.
    /// </summary>
    internal void Mix(Span<float> scratch, float speed, Hearing hearing)
    {
        if (State is SoundState.Ready || isHeld)
            return;
        var recording = Bank.Recording;
        // Samples of the recording for each one of the mixer, at the block's mean pitch: a
        // recording of half the mixer's rate gives 0.5 at pitch and speed 1.
        double step = (Pitch.Now + Pitch.Advance(Mixer.Block)) / 2 * speed * recording.Rate / Mixer.Rate;
        int needed = (int)(between + step * Mixer.Block) + Margin;
        // While the whole block lies before the beginning, only Pitch and the place move on; the
        // other ramps wait, so a fade-in is not used up unheard.
        if (at + needed > 0)
        {
            // It begins with some of it decoded ahead, so that a busy machine does not tear its first moments.
            int end = Math.Min(After(at, null).At, at + (played <= 0 ? Math.Max(needed, Rate / 4) : needed));
            if (hearing != Hearing.None)
                recording.Begin();
            // Patient also waits for the turn's target and a tenth of a second behind it, since
            // After skips a turn that is not decoded that far. Live does not wait: it returns
            // before Go, so the voice keeps its place and tries again with the next block.
            if (hearing == Hearing.Patient)
                recording.Await(Math.Max(end, next?.To + Rate / 10 ?? 0));
            else if (hearing == Hearing.Live && !recording.IsReady(end))
                return;

            // Taken before and after the ramps advance, so that Add can glide from one to the
            // other within the block.
            var (left, right) = Gains();
            Volume.Advance(Mixer.Block);
            Pan.Advance(Mixer.Block);
            Near.Advance(Mixer.Block);
            Side.Advance(Mixer.Block);
            fade.Advance(Mixer.Block);
            var (leftEnd, rightEnd) = Gains();

            Span<float> bus = Category.Bus,
                source = scratch[..(needed * 2)];
            // The filter must work on this voice alone, not on what others have put into the bus,
            // so it gets a buffer of its own.
            bool isMuffled = Muffled.Now > 0 || Muffled.IsMoving;
            var into = isMuffled ? stackalloc float[Mixer.Block * 2] : bus;
            for (int layer = 0; layer < recording.Layers; layer++)
            {
                float level = layers[layer].Now,
                    levelEnd = layers[layer].Advance(Mixer.Block);
                // The ramp has advanced already, so a silent layer keeps time with the others.
                if (level == 0 && levelEnd == 0 || hearing == Hearing.None)
                    continue;
                Fetch(layer, source, scratch[source.Length..]);
                Add(source, into, step, left * level, right * level, leftEnd * levelEnd, rightEnd * levelEnd);
            }
            if (hearing == Hearing.None)
                Muffled.Advance(Mixer.Block);
            else if (isMuffled)
                Muffle(into, bus);
            Category.IsUsed |= hearing != Hearing.None;
        }
        Go(step * Mixer.Block);
    }

    (float Left, float Right) Gains()
    {
        float gain = Volume.Now * fade.Now * Near.Now * Bank.Gain,
            pan = Math.Clamp(Pan.Now + Side.Now, -1, 1);
        // The middle leaves both sides whole, and only the far side gets quieter: a pan of 0.5
        // gives left 0.5 and right 1.
        return (gain * Math.Min(1, 1 - pan), gain * Math.Min(1, 1 + pan));
    }

    void Add(Span<float> source, Span<float> bus, double step, float left, float right, float leftEnd, float rightEnd)
    {
        float leftStep = (leftEnd - left) / Mixer.Block,
            rightStep = (rightEnd - right) / Mixer.Block;
        // Without a fraction the curve would give just the samples themselves, so it is spared.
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
                // source begins one sample before at, so place 2.5 takes its samples 2 to 5, and t
                // = 0.5 lies between 3 and 4.
                int s = (int)place * 2;
                float t = (float)(place - (int)place);
                bus[i] += Smooth(source[s], source[s + 2], source[s + 4], source[s + 6], t) * left;
                bus[i + 1] += Smooth(source[s + 1], source[s + 3], source[s + 5], source[s + 7], t) * right;
                left += leftStep;
                right += rightStep;
                place += step;
            }
        }
    }

    /// <summary>The curve through four neighbours.</summary>
    static float Smooth(float a, float b, float c, float d, float t) =>
        b + t * .5f * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    void Muffle(Span<float> from, Span<float> to)
    {
        // Muffling 0 gives 1, 0.5 about 0.17 and 1 gives 0.03: the share of the way to the input
        // that the output goes with each sample.
        float quickness = MathF.Pow(.03f, (Muffled.Now + Muffled.Advance(Mixer.Block)) / 2); // 1 lets everything through
        for (int i = 0; i < to.Length; i += 2)
        {
            to[i] += dullLeft += (from[i] - dullLeft) * quickness;
            to[i + 1] += dullRight += (from[i + 1] - dullRight) * quickness;
        }
    }

    void Go(double way)
    {
        played += way;
        between += way;
        // at moves by whole samples: 0.75 and a way of 2.5 make 3.25, so 3 go to Move and 0.25
        // stays.
        Move((int)between);
        between -= (int)between;
        if (fade is { IsMoving: false, Now: 0 })
        {
            if (ends)
            {
                Free();
                return;
            }
            if (pausing)
                (State, isHeld) = (SoundState.Paused, true);
        }
        // A turn may lead behind the end, where the old way fades out: with 1000 frames, a turn to
        // 1001 and a fade of 300, the voice lives until 1301.
        if (at >= Math.Max(Bank.Recording.Frames, last.To + last.Fade))
            Free();
    }
}
