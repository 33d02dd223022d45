/*
 * Tests the KAUV sound layer directly, without the AudioManager: sections, beat timing, layers,
 * place in space, effects and analysis. The constructor initialises it and starts a looping piece
 * whose pitch differs from section to section, so pitch tells which one is playing. Time passes
 * for the music as Ear renders samples, so the lengths listened to are part of each test and have
 * to add up. Bind makes a sound with its own bank and Play also starts it; Dispose releases the
 * layer and drains the mixer.
 */
using Engine;
using Engine.Tests;
using KAUV;

namespace Vorn.Tests;

/// Music that changes with what happens, heard section by section.
[Trait("Speed", "Slow")]
public sealed class MusicTests : IDisposable
{
    // Three sections of two bars with two beats each; a bar is a second.
    const string Head =
        """{"loop_start":0,"loop_end":264600,"music":{"tempo":120,"beats_per_bar":2,"end":264600,"sections":[{"name":"low","start":0},{"name":"middle","start":88200},{"name":"a very high section","start":176400}]}}""";
    /// <summary>
    /// The pitches of the three sections, and one for instruments that no section uses.
    /// </summary>
    const float Low = 220,
        Middle = 330,
        High = 550,
        Drum = 880;

    readonly Host host = new(new() { Hidden = true });
    /// <summary>
    /// Handles in order of creation; tests take the newest with banks[^1].
    /// </summary>
    readonly List<ulong> banks = [];
    readonly KauvMusic music;

    public MusicTests()
    {
        API.kauvInitialize(new TextAsset("mixer", "{}"));
        // The pitch changes at 2 and 4 seconds, where Head begins its sections: 88200 and 176400
        // samples, with 264600 for the whole six seconds.
        music = Play<KauvMusic>(
            Tone.File(
                6,
                t =>
                    t < 2 ? Low
                    : t < 4 ? Middle
                    : High,
                Head
            )
        );
        // The half-second stretches of Hear keep this small lead, so positions read between them
        // lie just past a beat, not on its edge.
        Ear.Listen(0.01); // a little behind every beat
    }

    public void Dispose()
    {
        API.kauvLayRelease();
        API.kauvRelease();
        host.Dispose();
        Ear.Listen(0.1);
    }

    T Bind<T>(byte[] file)
        where T : KauvSound, new()
    {
        // A sound needs both the asset and the bank made from it before it can be played.
        var asset = new TextAsset("test", file);
        Assert.Equal(0, API.kauvCreateBank(out ulong bank, asset));
        banks.Add(bank);
        var sound = new T();
        sound.SetAssetParams(asset, bank);
        return sound;
    }

    T Play<T>(byte[] file)
        where T : KauvSound, new()
    {
        var sound = Bind<T>(file);
        sound.Play(0, 0);
        return sound;
    }

    static byte[] Beep(string head = "{}") => Tone.File(1, Drum, head, 2, Mixer.Rate, 0.2f);

    /// What is heard within each next stretch of half a second.
    static void Hear(params float[] tones)
    {
        foreach (float tone in tones)
        {
            // One beat is 0.1 + 0.3 + 0.1 seconds. The edges are rendered but not judged, so a
            // change of section there doesn't blur the result.
            Ear.Listen(0.1);
            var heard = Ear.Listen(0.3);
            Assert.Equal(tone, new[] { Low, Middle, High }.MaxBy(t => Ear.Tone(heard, t)));
            Assert.Equal(0.2, Ear.Tone(heard, tone), 0.03);
            Ear.Listen(0.1);
        }
    }

    [Fact]
    public void The_next_section_begins_when_the_present_one_ends()
    {
        Hear(Low, Low);
        // One bar has passed, so the position is bar 1, beat 0. With no section chosen, the next
        // index equals the present one and the state is READY.
        Assert.Equal(
            (0, 0, new Timing(1, 0, 0), KAUV_TRANSITION_STATE.TRANSITION_STATE_READY),
            (music.SectionIndex, music.NextSectionIndex, music.Just, music.TransitionState)
        );
        music.SetNextSecton(2);
        Assert.Equal((2, KAUV_TRANSITION_STATE.TRANSITION_STATE_WAIT), (music.NextSectionIndex, music.TransitionState));
        // The choice takes effect at the end of the two-second section, about a second from here.
        Assert.Equal(1, API.kauvMusicGetRemainTimeSecBeforeSyncPoint(music.Handle), 0.02f);
        Hear(Low, Low, High, High);
        music.SetNextSecton("middle"); // the way there leads round the loop
        Hear(High, High, Middle);
        // Changes the section but keeps the position in it: beat 1 of bar 0 stays, and one beat
        // later it is bar 1.
        music.SyncTo("low", 0.02f);
        Assert.Equal(new Timing(0, 1, 0), music.Just);
        Hear(Low);
        Assert.Equal((0, new Timing(1, 0, 0)), (music.SectionIndex, music.Just));
        // Section 2, bar 1, beat 1 is the last beat of the piece, so one stretch of High is left
        // before the loop begins again at Low.
        music.JumpTo(2, 1, 1, 0);
        Hear(High, Low); // the last beat of it
    }

    [Fact]
    public void Names_and_numbers_of_sections_that_are_not_there_change_nothing()
    {
        // Names are cut to 16 characters, and an index past the end gives "NULL".
        Assert.Equal(
            (3, "low", "a very high sect", "NULL"),
            (music.NumSections, music.GetSectionName(0), music.GetSectionName(2), music.GetSectionName(3))
        );
        // Sections go from 0 to 2 and the piece has no modes, so these calls fail with negative
        // results. The music must play on as if they had not been made.
        Assert.True(
            API.kauvMusicSetNextSection(music.Handle, 3) < 0
                && API.kauvMusicSetNextSectionByName(music.Handle, "none") < 0
                && API.kauvMusicSetMode(music.Handle, 1) < 0
        );
        Hear(Low, Low, Low, Low, Middle);
        music.Stop(0);
        Assert.Equal(
            (0, 0, KAUV_TRANSITION_STATE.TRANSITION_STATE_INVALID),
            (music.NumSections, music.SectionIndex, music.TransitionState)
        );
    }

    [Fact]
    public void Another_piece_takes_over_at_the_end_of_a_section()
    {
        // Bound but not started. Its first section sounds High, so hearing Middle below shows that
        // it came in at section 1.
        var other = Bind<KauvMusic>(Tone.File(6, t => t < 2 ? High : Middle, Head));
        API.kauvBankCreateMusic(banks[^1], out ulong next);
        // Three beats of the four in this section; the last is heard before the other piece takes
        // over.
        Hear(Low, Low, Low);
        Assert.Equal(0, API.kauvMusicSetNextMusic(music.Handle, next, sectionIndex: 1));
        Hear(Low, Middle);
        Assert.Equal((SoundState.Invalid, SoundState.Playing), (music.State, API.kauvSoundGetState(next)));
    }

    /// <summary>
    /// The drum is asked for at 0.81 seconds. A beat is 0.5 and a unit 0.125, so the next unit is
    /// at 0.875: beat 1, unit 3. IMMEDIATE reports the unit it falls in, which began at 0.75.
    /// </summary>
    [Theory]
    [InlineData(KauvSyncType.NEXT_UNIT, 0.875, 0, 1, 3)]
    [InlineData(KauvSyncType.NEXT_BEAT, 1, 1, 0, 0)]
    [InlineData(KauvSyncType.NEXT_2BAR, 2, 0, 0, 0)] // the next section counts anew
    [InlineData(KauvSyncType.IMMEDIATE, 0.81, 0, 1, 2)]
    public void Instruments_come_in_on_the_beat(KauvSyncType sync, double begins, int bar, int beat, int unit)
    {
        Ear.Listen(0.8);
        var drum = Bind<KauvInstrument>(Beep("""{"music":{"is_instrument":true}}"""));
        drum.Play(music, sync, 0, 0);
        Assert.Equal(new Timing(bar, beat, unit), drum.QuantizedTiming);
        // The play position is negative until the drum begins, so its negation is the time still
        // to wait.
        double wait = -drum.QuantizedPlaySec;
        Assert.Equal(begins - 0.81, wait, 0.004);
        // An immediate start leaves no silence to check, and the length would come out negative.
        if (wait > 0.02)
            Assert.InRange(Ear.Tone(Ear.Listen(wait - 0.01), Drum), 0, 0.01);
        // Covers the last hundredth of a second of the wait and the very start of the beep.
        Ear.Listen(0.02);
        Assert.Equal(0.2, Ear.Tone(Ear.Listen(0.1), Drum), 0.02);
        Assert.True(API.kauvResultFailed(API.kauvBankCreateMusic(banks[^1], out _))); // an instrument is no music
    }

    [Fact]
    public void Modes_mix_the_layers()
    {
        music.Stop(0);
        // Four channels make two stereo layers with the same tone at 0.2, so calm (1, 0) gives 0.2
        // and wild (1, 1) gives 0.4.
        var layered = Play<KauvMusic>(
            Tone.File(6, _ => Low, """{"music":{"modes":[{"name":"calm","volumes":[1,0]},{"name":"wild","volumes":[1,1]}]}}""", channels: 4)
        );
        Assert.Equal((2, 2, "wild"), (layered.NumModes, layered.NumLayers, layered.GetModeName(1)));
        Loud(0.2);
        layered.SetMode("wild");
        Assert.Equal((1, KAUV_MODE_STATE.MODE_STATE_FADING), (layered.ModeIndex, layered.ModeState));
        // Lets the change of mode finish fading before the level is measured.
        Ear.Listen(0.55);
        Loud(0.4);
        // Half of calm and half of wild gives the layers 1 and 0.5, which is 0.3.
        layered.BlendMode(0, 0.5f, 0);
        Ear.Listen(0.05);
        Loud(0.3);
        static void Loud(double volume) => Assert.Equal(volume, Ear.Tone(Ear.Listen(0.2), Low), 0.02);
    }

    [Theory]
    [InlineData(0, 5, 1, 1)] // near: from all around
    [InlineData(0, 20, .5, .5)] // half way out
    [InlineData(20, 0, 0, .5)] // to the right
    [InlineData(0, 40, 0, 0)] // too far
    public void A_sound_is_heard_from_its_place(float x, float z, double left, double right)
    {
        music.Stop(0);
        API.kauvLayInitialize();
        host.Step();
        // The listener stands away from the origin and the sound is placed relative to it, so the
        // distance between them counts, not the sound's own coordinates.
        var listener = new Node("ears") { Place = new(100, 0, 0) };
        listener.Add<KauvListener>();
        host.Step();
        // Bound first and played later, so that it has its place before it starts.
        var sound = Bind<KauvSound>(Beep());
        (sound.Is3DSound, sound.transform.position) = (true, new(100 + x, 0, z));
        sound.Play(0, 0);
        Ear.Listen(0.02);
        var heard = Ear.Listen(0.2);
        Assert.Equal((left, right), (Side(0), Side(1)));
        // Samples alternate left and right, so even indices are the left side. The peak is
        // compared with the beep's 0.2.
        double Side(int side) => Math.Round(heard.Where((_, i) => i % 2 == side).Max() / 0.2, 1);
    }

    [Fact]
    public void Effects_can_be_tuned_and_what_is_heard_measured()
    {
        var cave = new KauvEffectController(0, 0);
        float before = cave.GetEffectParam(KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME);
        cave.SetEffectParam(KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME, 1, 0);
        Assert.Equal(1, cave.GetEffectParam(KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME));
        // Resetting brings back the value read before the change.
        cave.ResetParameters(0);
        Assert.Equal(before, cave.GetEffectParam(KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME));

        Ear.Listen(0.5);
        var (left, right) = (new float[256], new float[256]);
        new KauvSpectrumAnalyzer(256, 0, Mixer.Rooms.Count).GetAnalysisResult(left, right);
        // The loudest of 256 bins is turned back into a pitch. A bin is Mixer.Rate / 512 wide, 86
        // Hz at 44100 samples a second, so the margin of 90 is about one bin.
        Assert.InRange(Array.IndexOf(left, left.Max()) * Mixer.Rate / 512f, Low - 90, Low + 90);
        Assert.Equal(left.Max(), right.Max(), 0.001f);
    }
}
