using System.Text;
using Engine;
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
        file.Write(Encoding.UTF8.GetBytes($$"""{"category":"{{score.Category}}","loop_start":{{recording.LoopStart}},"loop_end":{{recording.LoopEnd}}{{Plan(score)}}}""" + "\n"));
        OggFile.Write(file, recording.Sound);
        return file.ToArray();
    }

    /// <summary>So that the game can follow the beat and go from section to section. Sounds have neither.</summary>
    static string Plan(Score score) => score.Chords.Count == 0 ? "" : ",\"music\":" + Json.Write(new MusicPlan
    {
        tempo = (float)score.Tempo, beats_per_bar = (int)Math.Ceiling(score.BarLength), end = score.Samples(score.Length),
        sections = [.. score.Sections.Select(s => new MusicSection { name = s.Name, start = score.Samples(s.Start) })],
    });
}
