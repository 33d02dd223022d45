using System.Numerics;

namespace KAUV;

/// <summary>The pitches in a moment of sound.</summary>
static class Spectrum
{
    /// <summary>How loud each pitch is on one side, in equal steps up to half the rate; 1 is a full sine.</summary>
    internal static void Read(ReadOnlySpan<float> stereo, int side, Span<float> loudness)
    {
        var waves = new Complex[stereo.Length / 2];
        for (int i = 0; i < waves.Length; i++)
            waves[i] = stereo[i * 2 + side] * (1 - Math.Cos(Math.Tau * i / waves.Length)); // the ends would sound like a click
        Transform(waves);
        for (int i = 0; i < loudness.Length; i++)
            loudness[i] = (float)(waves[(int)((long)i * waves.Length / 2 / loudness.Length)].Magnitude * 2 / waves.Length);
    }

    /// <summary>In place; the length is a power of two.</summary>
    static void Transform(Span<Complex> waves)
    {
        if (waves.Length < 2)
            return;
        int half = waves.Length / 2;
        var (even, odd) = (new Complex[half], new Complex[half]);
        for (int i = 0; i < half; i++)
            (even[i], odd[i]) = (waves[i * 2], waves[i * 2 + 1]);
        Transform(even);
        Transform(odd);
        for (int i = 0; i < half; i++)
        {
            var turned = odd[i] * Complex.FromPolarCoordinates(1, -Math.Tau * i / waves.Length);
            (waves[i], waves[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }
}
