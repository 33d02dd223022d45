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
            int good = 0;
            for (int i = 0; i < 200 && good < 3; i++) // a busy machine is given more tries
            {
                var (sound, since) = (Mixer.Play(bank), Stopwatch.StartNew());
                Thread.Sleep(50);
                double late = since.Elapsed.TotalSeconds - sound.Elapsed + Speaker.Waiting; // until it was mixed, and from then to the device
                good += late is > 0.001 and < 0.028 ? 1 : 0; // with the device's own buffers at most 40 ms
                sound.Stop();
            }
            Assert.Equal(3, good);
        }
        finally
        {
            Speaker.Close();
        }
    }
}
