namespace ContentBuilder.Music;

/// <summary>Plays one part from beginning to end, with the small unevenness of hands.</summary>
static class Performer
{
    public static float[][] Play(Score score, Part part, int total)
    {
        var instrument = OldMachine.Instruments.GetValueOrDefault(part.Instrument) ?? Orchestra.Instruments[part.Instrument];
        float[][] sound = [new float[total], new float[total]];
        var starts = part.Notes.ToLookup(n => score.Samples(n.Start));
        var ends = part.Notes.ToLookup(n => score.Samples(n.End));
        foreach (var chord in starts.OrderBy(c => c.Key))
        {
            var rolled = 0;
            foreach (var note in chord.OrderBy(n => n.Pitch))
            {
                // Only single lines are slurred, chords are not; plucked and struck chords are rolled a little.
                var end = score.Samples(note.End);
                var alone = chord.Count() == 1;
                int? from = alone && ends[chord.Key].Count() == 1 ? ends[chord.Key].First().Pitch : null;
                var stroke = new Stroke(
                    note.Pitch,
                    note.SlideTo,
                    (end - chord.Key) / (double)Instrument.Rate,
                    Touch(score, note),
                    0,
                    from,
                    alone && starts[end].Count() == 1
                );
                var at = chord.Key + (instrument is PluckedString or StruckTone ? rolled++ * Instrument.Rate / 90 : 0);
                if (instrument.Wide)
                {
                    Add(score, sound[0], instrument.Play(stroke with { Player = -1 }), at);
                    Add(score, sound[1], instrument.Play(stroke with { Player = 1 }), at);
                }
                else
                {
                    var played = instrument.Play(stroke);
                    foreach (var channel in sound)
                        Add(score, channel, played, at);
                }
            }
        }
        return sound;
    }

    /// <summary>The bar's first beat weighs more, and no two strokes are the same.</summary>
    static double Touch(Score score, Note note)
    {
        var beat = note.Start % score.BarLength;
        var weight =
            beat < 1e-6 ? 1.05
            : beat % 1 < 1e-6 ? 1
            : 0.95;
        return Math.Min(1, note.Loud * weight * (1 + 0.04 * new Noise((int)(note.Start * 48) * 131 + note.Pitch).Next()));
    }

    /// <summary>What belongs to the loop sounds once more a loop later, while the end still rings.</summary>
    static void Add(Score score, float[] sound, float[] played, int at)
    {
        for (var i = 0; i < played.Length && at + i < sound.Length; i++)
            sound[at + i] += played[i];
        if (score.LoopStart is not { } loop || at < score.Samples(loop))
            return;
        at += score.Samples(score.Length) - score.Samples(loop);
        for (var i = 0; i < played.Length && at + i < sound.Length; i++)
            sound[at + i] += played[i];
    }
}
