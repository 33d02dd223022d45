using System.Text;
using Engine;

namespace ContentBuilder.Music;

/// <summary>Plays scores and keeps what is heard as sound banks.</summary>
sealed class MusicConverter : IConverter
{
    /// <summary>Music has a second version, for players who want it as it would have sounded long ago.</summary>
    public IEnumerable<Work> Plan(Sources sources)
    {
        foreach (var source in sources.Take("*.score"))
        {
            yield return Work.Of(source, ".bank", s => Make(ScoreReader.Read(s)));
            if (source.Place.StartsWith("music/", StringComparison.Ordinal))
                yield return new($"{source.Path} (original)", [source], output =>
                    output.Write(source.Place + "_original.bank", Make(OldMachine.Arrange(ScoreReader.Read(source))))
                );
        }
    }

    static byte[] Make(Score score)
    {
        var recording = Mixer.Play(score);
        using var file = new MemoryStream();
        file.Write(
            Encoding.UTF8.GetBytes(
                $$"""{"category":"{{score.Category}}","loop_start":{{recording.LoopStart}},"loop_end":{{recording.LoopEnd}}{{Plan(score)}}}"""
                    + "\n"
            )
        );
        OggFile.Write(file, recording.Sound);
        return file.ToArray();
    }

    /// <summary>So that the game can follow the beat and go from section to section. Sounds have neither.</summary>
    static string Plan(Score score) =>
        score.Chords.Count == 0
            ? ""
            : ",\"music\":"
                + Json.Write(
                    new MusicPlan
                    {
                        tempo = (float)score.Tempo,
                        beats_per_bar = (int)Math.Ceiling(score.BarLength),
                        end = score.Samples(score.Length),
                        sections = [.. score.Sections.Select(s => new MusicSection { name = s.Name, start = score.Samples(s.Start) })],
                    }
                );
}
