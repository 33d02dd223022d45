/*
 * Encodes float channels as Ogg Vorbis and appends them to a stream that it leaves open, so
 * MusicConverter can put its JSON line in front. Write sends the three header packets first and
 * then feeds the sound in chunks, while Flush moves finished pages to the stream.
 */
using OggVorbisEncoder;

namespace ContentBuilder.Music;

/// <summary>Writes Ogg Vorbis.</summary>
static class OggFile
{
    const float Quality = 0.5f; // above this the encoder spoils stereo
    const int Chunk = 1024;

    public static void Write(Stream file, float[][] sound)
    {
        var info = VorbisInfo.InitVariableBitRate(sound.Length, Instrument.Rate, Quality);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        // Forced out so that the audio starts on a fresh page, as Ogg Vorbis requires.
        Flush(stream, file, true);

        var encoder = ProcessingState.Create(info);
        // Decoders do not give back the first samples that this encoder is fed. They must not be the attack.
        encoder.WriteData([.. sound.Select(_ => new float[Chunk])], Chunk, 0);
        // With 2500 samples the passes feed 1024, 1024 and 452; a fourth finds nothing left, marks
        // the end and drains the last packets before it breaks.
        for (int at = 0; ; at += Chunk)
        {
            int count = Math.Min(Chunk, sound[0].Length - at);
            if (count > 0)
                encoder.WriteData(sound, count, at);
            else
                encoder.WriteEndOfStream();
            while (!stream.Finished && encoder.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                Flush(stream, file, false);
            }
            if (count <= 0)
                break;
        }
        Flush(stream, file, true);
    }

    static void Flush(OggStream stream, Stream file, bool force)
    {
        while (stream.PageOut(out var page, force))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
