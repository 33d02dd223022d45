using System.Diagnostics;
using static SDL.SDL3;

namespace Engine.Tests;

/// <summary>The thread that feeds the sound device, in real time, with a device that nobody hears.</summary>
[Trait("Speed", "Slow")]
public sealed class SpeakerTests
{
    [Fact]
    public void A_sound_is_heard_at_once()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        Speaker.Open();
        try
        {
            using var bank = Tone.Bank(5);
            Thread.Sleep(300);
            var late = new List<double>();
            for (int i = 0; i < 20; i++)
            {
                var (sound, since) = (Mixer.Play(bank), Stopwatch.StartNew());
                Thread.Sleep(50);
                late.Add(since.Elapsed.TotalSeconds - sound.Elapsed + Speaker.Waiting); // until it was mixed, and from then to the device
                sound.Stop();
            }
            late.Sort();
            Assert.InRange(late[2], 0.001, 0.028); // with the device's own buffers at most 40 ms; a busy machine is given more
        }
        finally
        {
            Speaker.Close();
        }
    }
}
