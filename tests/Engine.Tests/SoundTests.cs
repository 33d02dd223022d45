/*
 * Plays generated sine tones through Mixer and checks the samples it returns. Bank makes a tone,
 * Render moves the mixer forward and hands back what was mixed, and Loudness and Crossings turn
 * that into the height and number of waves. The mixer is one for the whole program and keeps its
 * state between calls, so the order of renders and changes is part of each test, and Dispose puts
 * it back for the next one.
 */
namespace Engine.Tests;

/// <summary>The mixer moved by hand, its samples looked at.</summary>
[Trait("Speed", "Slow")]
public sealed class SoundTests : IDisposable
{
    readonly List<SoundBank> banks = [];

    SoundBank Bank(double seconds, float pitch = 220, string head = "{}", int channels = 2, int rate = 44100, float volume = 0.5f)
    {
        banks.Add(Tone.Bank(seconds, pitch, head, channels, rate, volume));
        return banks[^1];
    }

    /// <summary>
    /// xUnit calls this after each test. One test has already released its bank itself, so
    /// SoundBank.Dispose must bear a second call.
    /// </summary>
    public void Dispose()
    {
        foreach (var b in banks)
            b.Dispose();
        foreach (var c in Mixer.Categories)
            c.SetVolume(1);
        Mixer.EnterRoom(0);
        Render(2); // the limiter opens again
    }

    float[] Render(double seconds)
    {
        // Rounded to the nearest whole block, with two floats for each moment, left and right; so
        // a render can be up to half a block off the time asked for.
        var samples = new float[(int)(seconds * Mixer.Rate / Mixer.Block + 0.5) * Mixer.Block * 2];
        Mixer.Render(samples);
        return samples;
    }

    /// <summary>
    /// A sine's root mean square is its peak divided by the root of 2; multiplying back gives the
    /// peak, so a tone of volume 0.5 measures 0.5.
    /// </summary>
    static float Loudness(float[] samples, int channel = 0) =>
        MathF.Sqrt(samples.Where((_, i) => i % 2 == channel).Average(s => s * s)) * MathF.Sqrt(2);

    /// <summary>
    /// Counts the steps from below zero to zero or above in the left channel, one for each wave:
    /// 440 Hz over 0.4 s gives about 176.
    /// </summary>
    static int Crossings(float[] s) => Enumerable.Range(1, s.Length / 2 - 1).Count(i => s[i * 2 - 2] < 0 && s[i * 2] >= 0);

    [Theory]
    [InlineData(2, 44100)]
    [InlineData(1, 32000)]
    public void A_sound_is_heard_as_recorded_and_ends_by_itself(int channels, int rate)
    {
        var sound = Mixer.Play(Bank(0.5, 440, channels: channels, rate: rate));
        Assert.Equal(0.5, sound.Length, 0.001);
        var heard = Render(0.4);
        Assert.Equal(0.5f, Loudness(heard), 0.01f);
        Assert.InRange(Crossings(heard), 175, 177);
        Assert.Equal(0.4, sound.Elapsed, 0.004);
        Assert.Equal(SoundState.Playing, sound.State);
        Render(0.11);
        Assert.Equal(SoundState.Invalid, sound.State);
        Assert.Equal(0, Loudness(Render(0.1)));
        Assert.Equal(SoundState.Invalid, default(Sound).State);
    }

    [Fact]
    public void Nothing_ever_clicks()
    {
        // A sine of this pitch climbs by 0.0157 a sample at most; a jump would be far larger.
        var bank = Bank(3, 220);
        // The order matters: resume needs the pause before it, go on the suspend, and release
        // comes last because seek still plays the bank.
        var steps = new Dictionary<string, Action<Sound>>
        {
            ["volume"] = s => s.SetVolume(0.1f),
            ["pan"] = s => s.SetPan(-1),
            ["pitch"] = s => s.SetPitch(0.7f),
            ["pause"] = s => s.Pause(),
            ["resume"] = s => s.Resume(),
            ["category"] = _ => Mixer.Master.SetVolume(0.3f),
            ["suspend"] = _ => Mixer.Suspend(),
            ["go on"] = _ => Mixer.Resume(),
            ["seek"] = _ => Mixer.Play(bank, from: 1.001),
            ["room"] = _ => Mixer.EnterRoom(1),
            ["stop"] = s => s.Stop(),
            ["release"] = _ => bank.Dispose(),
        };
        var sound = Mixer.Play(bank);
        // Kept across the steps, so a jump between two renders is caught too.
        float before = 0;
        foreach (var (name, step) in steps)
        {
            step(sound);
            var heard = Render(0.0507);
            for (int i = 0; i < heard.Length; i += 2)
            {
                Assert.True(Math.Abs(heard[i] - before) < 0.035f, $"{name}: from {before} to {heard[i]} at {i / 2}");
                before = heard[i];
            }
        }
    }

    [Fact]
    public void Fades_take_their_time_and_states_follow()
    {
        var sound = Mixer.Play(Bank(5), fade: 1);
        Render(0.45);
        // Heard from 0.45 to 0.55 s of a fade of 1 s, so on average at half of 0.5.
        Assert.Equal(0.25f, Loudness(Render(0.1)), 0.01f);
        Render(0.45);
        sound.Pause(0.5f);
        Assert.Equal(SoundState.Playing, sound.State);
        Render(0.51);
        Assert.Equal(SoundState.Paused, sound.State);
        double at = sound.Position;
        Assert.Equal(0, Loudness(Render(0.5)));
        Assert.Equal(at, sound.Position);
        sound.Resume();
        Render(0.1);
        Assert.Equal(0.5f, Loudness(Render(0.1)), 0.01f);
        sound.Stop(0.2f);
        Render(0.1);
        Assert.Equal(SoundState.Playing, sound.State);
        Render(0.11);
        Assert.Equal(SoundState.Invalid, sound.State);
    }

    /// <summary>
    /// The loop runs from 0.1 to 0.7 s, 26460 samples or 60 waves of 441. So Position stays within
    /// it while Elapsed counts on to 5 s, far past the bank's one second.
    /// </summary>
    [Fact]
    public void A_loop_comes_back_without_a_seam()
    {
        // 100 Hz: a loop of whole waves must sound like one endless sine.
        var sound = Mixer.Play(Bank(1, 100, """{"loop_start":4410,"loop_end":30870}"""));
        var heard = Render(5);
        Assert.Equal(SoundState.Playing, sound.State);
        Assert.Equal(5, sound.Elapsed, 0.004);
        Assert.InRange(sound.Position, 0.1, 0.7);
        for (int i = 0; i < heard.Length / 2; i++)
            Assert.Equal(0.5f * MathF.Sin(MathF.Tau * 100 * (i % 441) / 44100), heard[i * 2], 0.01f);
    }

    [Fact]
    public void Pitch_pan_seek_and_categories()
    {
        var bank = Bank(4, 400, """{"category":"Test","gain":0.5}""");
        var sound = Mixer.Play(bank, from: 1);
        sound.SetPitch(1.5f);
        sound.SetPan(0.5f);
        Assert.Equal((1.5f, 0.5f), (sound.Pitch, sound.Pan));
        Render(0.1);
        // 400 Hz at pitch 1.5 gives 600 waves a second. Volume 0.5 times gain 0.5 leaves 0.25 on
        // the right, and pan 0.5 halves the left to 0.125. The position is 1 + 1.1 * 1.5 = 2.65.
        var heard = Render(1);
        Assert.InRange(Crossings(heard), 599, 601);
        Assert.Equal((0.125f, 0.25f), (Loudness(heard), Loudness(heard, 1)), new Near());
        Assert.Equal(2.65, sound.Position, 0.01);
        Mixer.Category("Test").SetVolume(0.5f, 0.2f);
        Render(0.21);
        Assert.Equal(0.125f, Loudness(Render(0.1), 1), 0.005f);
        Mixer.Category("Test").Stop();
        Assert.Equal(SoundState.Invalid, sound.State);
    }

    sealed class Near : IEqualityComparer<(float, float)>
    {
        public bool Equals((float, float) a, (float, float) b) =>
            Math.Abs(a.Item1 - b.Item1) < 0.005f && Math.Abs(a.Item2 - b.Item2) < 0.005f;

        public int GetHashCode((float, float) x) => 0;
    }

    [Fact]
    public void Music_turns_to_another_place_without_a_seam()
    {
        // 100 Hz: turns of whole waves leave one endless sine.
        var sound = Mixer.Play(Bank(2, 100, """{"loop_start":4410,"loop_end":30870}"""));
        Assert.True(sound.SetTurn(0.5, 0.2));
        Render(0.3);
        // Takes the place of the first turn, which was not reached. From 0.3 the sound runs to
        // 0.7, back to 0.1 and on to 0.25, 0.55 s in all; then it turns to 1.5 and has 0.2 s left
        // of the 0.75.
        sound.SetTurn(0.25, 1.5, 0.1f); // has just passed, so it waits for the loop
        Assert.Equal((0.25, 1.5), sound.Turn);
        var heard = Render(0.75);
        Assert.Equal((1.5 + 0.2, true), (sound.Position, sound.Turn is null), new NearPlace());
        int first = Mixer.Block * 103;
        for (int i = 0; i < heard.Length / 2; i++)
            Assert.Equal(0.5f * MathF.Sin(MathF.Tau * 100 * ((i + first) % 441) / 44100), heard[i * 2], 0.01f);
    }

    sealed class NearPlace : IEqualityComparer<(double, bool)>
    {
        public bool Equals((double, bool) a, (double, bool) b) => Math.Abs(a.Item1 - b.Item1) < 0.01 && a.Item2 == b.Item2;

        public int GetHashCode((double, bool) x) => 0;
    }

    [Fact]
    public void A_sound_waits_for_its_moment_to_the_sample()
    {
        var sound = Mixer.Ready(Bank(1, 100));
        sound.Play(from: 0.5, wait: 0.1);
        Assert.Equal(-0.1, sound.Elapsed, 0.0001);
        var heard = Render(0.2);
        // 0.1 s is 4410 samples on two channels. The tone begins on a whole wave, where a sine is
        // itself zero, so the first sound is looked for two samples later.
        Assert.All(heard[..(4410 * 2)], s => Assert.Equal(0, s));
        Assert.NotEqual(0, heard[4412 * 2]);
        sound.Stop();
    }

    [Fact]
    public void Walls_and_distance_take_from_a_sound()
    {
        var sound = Mixer.Play(Bank(2, 4000));
        sound.SetPlace(0.5f, 1);
        var heard = Render(0.1);
        Assert.Equal((0, 0.25f), (Loudness(heard), Loudness(heard, 1)), new Near());
        sound.SetPlace(1, 0);
        sound.SetMuffled(1);
        Render(0.1);
        Assert.InRange(Loudness(Render(0.1)), 0.005f, 0.1f);
        sound.SetMuffled(0);
        Render(0.1);
        Assert.Equal(0.5f, Loudness(Render(0.1)), 0.01f);
    }

    [Fact]
    public void Layers_are_heard_together_each_at_its_volume()
    {
        // Four channels are two stereo layers of 0.2 that add up to 0.4; with layer 1 at half it
        // is 0.2 + 0.1.
        var sound = Mixer.Play(Bank(1, channels: 4, volume: 0.2f));
        Assert.Equal(0.4f, Loudness(Render(0.1)), 0.01f);
        sound.SetLayer(1, 0.5f);
        Render(0.05);
        Assert.Equal((0.3f, 0.5f), (Loudness(Render(0.1)), sound.Layer(1)), new Near());
    }

    [Fact]
    public void Many_loud_sounds_stay_within_bounds()
    {
        var bank = Bank(1, volume: 0.9f);
        for (int i = 0; i < 30; i++)
            Mixer.Play(bank);
        // Simply added, 30 tones of 0.9 would reach 27; the lower bound shows that they are not
        // pressed down too far.
        Assert.InRange(Render(0.5).Max(), 0.8f, 1f);
    }

    [Fact]
    public void A_room_answers_and_falls_silent()
    {
        Mixer.EnterRoom(1);
        Mixer.Play(Bank(0.2, 500));
        Render(0.25);
        float[] soon = Render(0.2),
            later = Render(1),
            end = Render(6);
        Assert.InRange(Loudness(soon), 0.005f, 0.3f);
        Assert.InRange(Loudness(later), Loudness(soon) / 50, Loudness(soon) * 0.9f);
        Assert.InRange(Loudness(end[^2000..]), 0, 1e-6f);
    }

    [Fact]
    public void Without_a_speaker_sounds_run_out_with_the_frames()
    {
        // Nobody calls Render here, so Loop.Step must move the mixer on: 0.5 s last 30 steps of a
        // sixtieth, between the 29 and the 32 tried.
        var sound = Mixer.Play(Bank(0.5));
        for (int i = 0; i < 29; i++)
            Loop.Step();
        Assert.Equal(SoundState.Playing, sound.State);
        for (int i = 0; i < 3; i++)
            Loop.Step();
        Assert.Equal(SoundState.Invalid, sound.State);
    }

    /// <summary>
    /// One of these has a good head but no sound behind it, another a head that is no JSON.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{}\nno sound")]
    [InlineData("nonsense\nOggS")]
    public void A_broken_bank_is_told_at_once(string file) =>
        Assert.Throws<FormatException>(() => new SoundBank(System.Text.Encoding.UTF8.GetBytes(file)));
}
