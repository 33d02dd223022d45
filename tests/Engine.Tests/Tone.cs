/*
 * Builds sound banks in memory: one line of text, then an Ogg Vorbis stream holding a sine wave.
 * Bank passes its arguments to the File overload with a fixed pitch, which wraps that pitch in a
 * function and calls the other overload, where the encoding happens. There the packets go from the
 * encoder state into the Ogg stream, and from there page by page into the file.
 */
using OggVorbisEncoder;

namespace Engine.Tests;

/// <summary>Sound banks with plain sines.</summary>
static class Tone
{
    internal static SoundBank Bank(
        double seconds,
        float pitch = 220,
        string head = "{}",
        int channels = 2,
        int rate = 44100,
        float volume = 0.5f
    ) => new(File(seconds, pitch, head, channels, rate, volume));

    internal static byte[] File(double seconds, float pitch, string head, int channels, int rate, float volume) =>
        File(seconds, _ => pitch, head, channels, rate, volume);

    /// <summary>The pitch may change with the time; the wave goes on without a jump.</summary>
    internal static byte[] File(
        double seconds,
        Func<double, float> pitch,
        string head,
        int channels = 2,
        int rate = 44100,
        float volume = 0.2f
    )
    {
        var info = VorbisInfo.InitVariableBitRate(channels, rate, 0.5f); // from 0.6 on this encoder spoils stereo
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        using var file = new MemoryStream();
        // The text must end in exactly this line break, as the first Ogg page follows directly
        // after it.
        file.Write(System.Text.Encoding.UTF8.GetBytes(head + "\n"));
        void Flush(bool force)
        {
            while (stream.PageOut(out var page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
        // Forces the three header packets out, so that the first sound packet starts on a page of
        // its own.
        Flush(true);
        var state = ProcessingState.Create(info);
        const int chunk = 1024;
        int count = (int)(seconds * rate);
        var samples = new float[count];
        // The phase is summed up in cycles instead of computed as pitch times time, which would
        // jump whenever the pitch changes. At 220 Hz and 44100 samples a second each step adds
        // about 0.005.
        for (double i = 0, wave = 0; i < count; i++, wave += pitch(i / rate) / rate)
            samples[(int)i] = volume * (float)Math.Sin(Math.Tau * wave);
        var all = Enumerable.Repeat(samples, channels).ToArray();
        state.WriteData(Enumerable.Repeat(new float[chunk], channels).ToArray(), chunk, 0); // decoders do not give the first ones back
        for (int at = 0; ; at += chunk)
        {
            // Falls to zero or below once the samples are used up, which ends the stream and then
            // the loop. 2500 samples give 1024, 1024, 452 and then -572; no samples at all end it
            // in the first round.
            int n = Math.Min(chunk, count - at);
            if (n > 0)
                state.WriteData(all, n, at);
            else
                state.WriteEndOfStream();
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                Flush(false);
            }
            if (n <= 0)
                break;
        }
        Flush(true);
        return file.ToArray();
    }
}
