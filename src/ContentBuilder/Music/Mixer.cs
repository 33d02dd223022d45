namespace ContentBuilder.Music;

/// <summary>A finished piece. Play from the start; at LoopEnd go back to LoopStart.</summary>
sealed record Recording(float[][] Sound, int LoopStart, int LoopEnd);

/// <summary>Plays a score: parts to one reference loudness, then levels, places, room and echo.</summary>
static class Mixer
{
    const int Rate = Instrument.Rate;
    const double Reference = -20;

    public static Recording Play(Score score)
    {
        var loops = score.LoopStart is not null;
        var end = score.Samples(score.Length);
        var loopStart = score.Samples(score.LoopStart ?? 0);
        var loopLength = end - loopStart;
        var total = end + 6 * Rate;

        float[][] dry = New(total),
            room = New(total),
            echo = New(total);
        // A part is as long as the piece: two at a time, so that a dozen of them don't fill the memory.
        foreach (var pair in score.Parts.Chunk(2))
        {
            var played = new (float[][] Sound, double Gain)[pair.Length];
            Parallel.For(0, pair.Length, i => played[i] = Measure(Performer.Play(score, pair[i], total), pair[i]));
            for (var p = 0; p < pair.Length; p++)
                Mix(pair[p], played[p].Sound, played[p].Gain, dry, room, echo);
        }
        if (score.Parts.Any(p => p.Echo > 0))
            Sum(dry, Echo.Add(echo, (int)(score.SecondsPerBeat * 0.75 * Rate), 0.38));
        Sum(dry, Room.Add(room, 1.3));
        foreach (var channel in dry)
            RemoveRumble(channel);

        var louder = (float)Math.Pow(10, (score.Loudness - Loudness.Of(dry)) / 20);
        foreach (var channel in dry)
            for (var i = 0; i < total; i++)
                channel[i] *= louder;
        Limiter.Apply(dry, 0.84);

        return loops ? Loop(dry, loopStart, loopLength) : Trim(dry);
    }

    /// <summary>Every part is measured, so "level -6" means 6 dB under the tune whatever the instrument.</summary>
    static (float[][] Sound, double Gain) Measure(float[][] sound, Part part) =>
        (sound, Math.Pow(10, (Reference + part.Level - Loudness.Of(sound)) / 20));

    static void Mix(Part part, float[][] sound, double gain, float[][] dry, float[][] room, float[][] echo)
    {
        for (var side = 0; side < 2; side++)
        {
            var place = gain * Math.Sqrt(1 + (side == 0 ? -part.Pan : part.Pan));
            for (var i = 0; i < dry[side].Length; i++)
            {
                var heard = (float)(sound[side][i] * place);
                dry[side][i] += heard;
                room[side][i] += heard * (float)(part.Room / 100);
                echo[side][i] += heard * (float)(part.Echo / 100);
            }
        }
    }

    /// <summary>
    /// The loop's seam lies a few seconds after its first bar line: by then the first and the second pass sound
    /// alike to the sample, room and echo included. What is left of a difference is faded over.
    /// </summary>
    static Recording Loop(float[][] sound, int loopStart, int loopLength)
    {
        var from = loopStart + Math.Min(5 * Rate, loopLength / 2);
        var to = from + loopLength;
        const int fade = Rate / 20,
            margin = Rate / 10,
            ahead = 2048;
        foreach (var channel in sound)
            for (var i = 1; i <= fade; i++)
            {
                var share = 1 - (i - 1f) / fade;
                channel[to - i] += (channel[from - i] - channel[to - i]) * share;
            }
        // A little beyond the end, fading, for decoders that look ahead and players that do not loop.
        var result = sound
            .Select(c =>
                c[..to].Concat(c[from..(from + margin)].Select((s, i) => s * Math.Min(1, (margin - i) / (float)(margin - ahead)))).ToArray()
            )
            .ToArray();
        return new Recording(result, from, to);
    }

    static Recording Trim(float[][] sound)
    {
        var end = sound[0].Length;
        while (end > 1000 && Math.Abs(sound[0][end - 1]) < 0.0008 && Math.Abs(sound[1][end - 1]) < 0.0008)
            end--;
        var result = sound.Select(c => c[..end]).ToArray();
        foreach (var channel in result)
            for (var i = 0; i < 800; i++)
                channel[end - 1 - i] *= i / 800f;
        return new Recording(result, 0, 0);
    }

    static void RemoveRumble(float[] sound)
    {
        double last = 0,
            level = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            level = 0.9965 * (level + sound[i] - last);
            last = sound[i];
            sound[i] = (float)level;
        }
    }

    static float[][] New(int length) => [new float[length], new float[length]];

    static void Sum(float[][] into, float[][] from)
    {
        for (var side = 0; side < 2; side++)
        for (var i = 0; i < into[side].Length; i++)
            into[side][i] += from[side][i];
    }
}
