using System.Buffers.Binary;
using System.Text;

namespace Engine;

/// <summary>A sound file in memory: one line of JSON that tells its category, loop and gain, then Ogg Vorbis. Disposing it ends what plays from it.</summary>
public sealed partial class SoundBank : IDisposable
{
    [JsonRecord]
    sealed partial class Head
    {
        public string category = "Master";
        public int loop_start,
            loop_end;
        public float gain = 1;
        public MusicPlan? music;
    }

    readonly Head head;

    /// <summary>A FormatException tells what is wrong with the file.</summary>
    public SoundBank(byte[] file)
    {
        int line = file.AsSpan().IndexOf((byte)'\n');
        head =
            line > 0
                ? Json.Read<Head>(Encoding.UTF8.GetString(file, 0, line)) ?? new()
                : throw new FormatException("A sound bank begins with a line of JSON");
        var ogg = file.AsSpan(line + 1);
        int start = ogg.IndexOf("\u0001vorbis"u8),
            end = ogg.LastIndexOf("OggS"u8);
        if (start < 0 || end < start || end + 14 > ogg.Length)
            throw new FormatException("There is no Ogg Vorbis behind the first line of the sound bank");
        int channels = ogg[start + 11],
            rate = BinaryPrimitives.ReadInt32LittleEndian(ogg[(start + 12)..]);
        long frames = BinaryPrimitives.ReadInt64LittleEndian(ogg[(end + 6)..]);
        bool hasPairs = channels is 1 or 2 || channels % 2 == 0 && channels is > 2 and <= Recording.MostLayers * 2;
        if (!hasPairs || rate is < 8000 or > 192000 || frames is < 0 or > int.MaxValue)
            throw new FormatException($"A sound of {channels} channels, {rate} Hz and {frames} samples cannot be played");
        (Channels, Music) = (channels, head.music ?? new());
        Recording = new(file.AsMemory(line + 1), channels, rate, (int)frames, fadeEnd: head.loop_end <= head.loop_start);
    }

    public string Category => head.category;
    public float Gain => head.gain;
    public int Channels { get; }
    public int Rate => Recording.Rate;
    public int Layers => Recording.Layers;
    public MusicPlan Music { get; }
    public bool Loops => LoopEnd > LoopStart;

    /// <summary>Seconds from the first sample to the last, or to the end of the loop.</summary>
    public double Length => (double)(Loops ? LoopEnd : Recording.Frames) / Recording.Rate;

    public int LoopStart => Math.Max(0, head.loop_start);
    public int LoopEnd => Math.Min(head.loop_end, Recording.Frames);

    /// <summary>Where the file says that the loop ends; that may be behind the last sample.</summary>
    internal int ToldEnd => head.loop_end;
    internal Recording Recording { get; }

    /// <summary>How many playings of it there are.</summary>
    public int Playing => Mixer.Count(this);

    /// <summary>Ends them all.</summary>
    public void Stop(float fade = 0) => Mixer.StopAll(this, fade);

    public void Dispose()
    {
        Stop();
        Recording.Stop();
    }
}
