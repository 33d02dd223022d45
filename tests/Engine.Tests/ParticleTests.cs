/*
 * Checks when a particle stream counts as playing, by stepping a hidden host a set number of
 * frames around the expected end. Make builds the stream from one line of template text, so each
 * test names just the settings it needs.
 */
namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class ParticleTests
{
    static Particles Make(string words)
    {
        var template = new TemplateLibrary(_ => $"smoke Particles {words}").Find("effect")!;
        Assert.Empty(template.Problems);
        var node = template.Copy();
        node.Active = true;
        return node.Find("smoke")!.Get<Particles>()!;
    }

    [Fact]
    public void A_stream_ends_with_its_last_one_and_begins_anew_when_shown_again()
    {
        using var host = new Host(new() { Hidden = true });
        var smoke = Make("Length=.5 Rate=20 Life=.25,.25");
        // The counts fit sixty steps a second: .5 s of emitting and .25 s of life end at step 45,
        // between 30 and 46.
        host.Step(30);
        Assert.True(smoke.IsPlaying); // the last ones live on
        host.Step(16);
        Assert.False(smoke.IsPlaying || smoke.IsPaused);

        smoke.Node.Active = false;
        smoke.Node.Active = true;
        host.Step(5);
        smoke.Pause();
        host.Step(100);
        Assert.Equal((false, true), (smoke.IsPlaying, smoke.IsPaused));
        smoke.Play();
        host.Step(24);
        Assert.True(smoke.IsPlaying);
        Clock.Scale = 0;
        host.Step(100);
        Clock.Scale = 1;
        Assert.True(smoke.IsPlaying);
        // 5 + 24 + 17 steps again make 46; the hundred paused ones and the hundred at scale 0
        // don't count.
        host.Step(17);
        Assert.False(smoke.IsPlaying);
    }

    [Fact]
    public void An_endless_stream_ends_when_it_is_stopped()
    {
        using var host = new Host(new() { Hidden = true });
        var smoke = Make("Length=.1 Loops=on Burst=3 Life=.5,.5");
        host.Step(200);
        smoke.Stop();
        // After the stop the last particles live for .5 s, which is 30 steps: 25 is too early, 32
        // is enough.
        host.Step(25);
        Assert.True(smoke.IsPlaying);
        host.Step(7);
        Assert.False(smoke.IsPlaying);
    }
}
