using NVorbis;

namespace Engine;

/// <summary>
/// The samples of one sound. They are decoded on a thread of their own, much faster than they are played, and kept, so that loops, jumps
/// and many voices at once cost nothing. Where nobody listens it waits until somebody does.
/// </summary>
sealed class Recording
{
    internal const int MostLayers = 4;
    const int Chunk = 1 << 14,
        FadeLength = 64;
    readonly short[]?[] chunks;
    readonly int channels;
    readonly Thread decoder;
    readonly ManualResetEventSlim more = new();
    volatile int ready;
    bool hasBegun;
    volatile bool isDone,
        isStopped;

    internal Recording(ReadOnlyMemory<byte> ogg, int channels, int rate, int frames, bool fadeEnd)
    {
        (this.channels, Rate, Frames) = (channels, rate, frames);
        chunks = new short[]?[frames / Chunk + 1];
        decoder = new(() => Decode(ogg, fadeEnd)) { IsBackground = true, Name = "Sound decoder" };
        if (Speaker.IsOpen)
            Begin();
    }

    /// <summary>Somebody will hear it.</summary>
    internal void Begin()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        decoder.Start();
    }

    internal int Rate { get; }

    /// <summary>Pairs of channels that are heard together.</summary>
    internal int Layers => (channels + 1) / 2;
    internal int Frames { get; private set; }

    internal void Stop() => isStopped = true;

    internal bool IsReady(int upTo) => isDone || !hasBegun || ready >= upTo;

    /// <summary>For sounds that are moved by hand and must not depend on the speed of this machine.</summary>
    internal void Await(int upTo)
    {
        while (!IsReady(upTo))
        {
            more.Reset();
            if (!IsReady(upTo))
                more.Wait(100);
        }
    }

    /// <summary>Samples as left and right, silent before the beginning and after the end.</summary>
    internal void Read(int layer, int from, Span<float> stereo)
    {
        int count = stereo.Length / 2,
            i = Math.Clamp(-from, 0, count),
            end = Math.Clamp(Math.Min(ready, Frames) - from, 0, count);
        stereo[..(i * 2)].Clear();
        while (i < end)
        {
            int at = from + i,
                n = Math.Min(end - i, Chunk - at % Chunk);
            var source = chunks[at / Chunk].AsSpan(at % Chunk * channels, n * channels);
            var to = stereo.Slice(i * 2, n * 2);
            const float scale = 1 / 32768f;
            if (channels == 2)
                for (int k = 0; k < to.Length; k++)
                    to[k] = source[k] * scale;
            else if (channels == 1)
                for (int k = 0; k < source.Length; k++)
                    to[k * 2] = to[k * 2 + 1] = source[k] * scale;
            else
                for (int k = 0, s = layer * 2; k < to.Length; k += 2, s += channels)
                    (to[k], to[k + 1]) = (source[s] * scale, source[s + 1] * scale);
            i += n;
        }
        stereo[(Math.Max(i, end) * 2)..].Clear();
    }

    void Decode(ReadOnlyMemory<byte> ogg, bool fadeEnd)
    {
        try
        {
            System.Runtime.InteropServices.MemoryMarshal.TryGetArray(ogg, out var bytes);
            using var reader = new VorbisReader(new MemoryStream(bytes.Array!, bytes.Offset, bytes.Count, false));
            var buffer = new float[2048 * channels];
            while (!isStopped && ready < Frames && reader.ReadSamples(buffer, 0, buffer.Length) is > 0 and var read)
                Store(buffer.AsSpan(0, Math.Min(read, (Frames - ready) * channels)));
            Frames = ready; // a file may promise more than it has
            if (fadeEnd)
                FadeEnd();
        }
        catch (Exception e)
        {
            Log.Error($"A sound broke off after {ready} samples: {e.Message}");
            Frames = ready;
        }
        isDone = true;
        more.Set();
    }

    void Store(ReadOnlySpan<float> samples)
    {
        int at = ready;
        for (int i = 0; i < samples.Length; )
        {
            var chunk = chunks[at / Chunk] ??= new short[Math.Min(Chunk, Frames - at / Chunk * Chunk) * channels];
            int start = at % Chunk * channels,
                n = Math.Min(samples.Length - i, chunk.Length - start);
            for (int k = 0; k < n; k++)
                chunk[start + k] = (short)Math.Clamp(samples[i + k] * 32767, -32768, 32767);
            i += n;
            at += n / channels;
        }
        ready = at;
        more.Set();
    }

    /// <summary>A sound that is cut off would click.</summary>
    void FadeEnd()
    {
        for (int i = 0; i < FadeLength && i < Frames; i++)
        for (int c = 0; c < channels; c++)
        {
            int at = Frames - 1 - i;
            ref short sample = ref chunks[at / Chunk]![at % Chunk * channels + c];
            sample = (short)(sample * i / FadeLength);
        }
    }
}
