using Engine;

namespace Vorn.Tests;

/// Listens to what the mixer would play next.
static class Ear
{
    public static float[] Listen(double seconds)
    {
        var samples = new float[(int)(seconds * Mixer.Rate) * 2];
        Mixer.Render(samples);
        return samples;
    }

    public static float Loudness(double seconds) => MathF.Sqrt(Listen(seconds).Average(s => s * s));

    /// How loud a pure tone is in it; 1 for a full sine.
    public static double Tone(float[] samples, double pitch)
    {
        double real = 0,
            imaginary = 0;
        int count = samples.Length / 2;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * pitch * i / Mixer.Rate);
            real += samples[i * 2] * cos;
            imaginary += samples[i * 2] * sin;
        }
        return 2 * Math.Sqrt(real * real + imaginary * imaginary) / count;
    }
}
