using System.Text;
namespace ContentBuilder.Music;

/// <summary>Plays scores and keeps what is heard as sound banks.</summary>
sealed class MusicConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources) => sources.Take("*.score").Select(source => Work.Of(source, ".bank", Make));

    static byte[] Make(Source source)
    {
        var score = ScoreReader.Read(source);
        var recording = Mixer.Play(score);
        using var file = new MemoryStream();
        file.Write(Encoding.UTF8.GetBytes($$"""{"category":"{{score.Category}}","loop_start":{{recording.LoopStart}},"loop_end":{{recording.LoopEnd}}}""" + "\n"));
        OggFile.Write(file, recording.Sound);
        return file.ToArray();
    }
}
