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
            var ahead = new List<double>();
            for (int i = 0; i < 20; i++)
            {
                var (sound, since) = (Mixer.Play(bank), Stopwatch.StartNew());
                Thread.Sleep(50);
                ahead.Add(sound.Elapsed - since.Elapsed.TotalSeconds); // what is mixed and still waits for the device
                sound.Stop();
            }
            ahead.Sort();
            Assert.InRange(ahead[10], -0.01, 0.028); // with the device's own buffers at most 40 ms
        }
        finally { Speaker.Close(); }
    }
}
