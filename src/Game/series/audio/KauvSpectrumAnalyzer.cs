namespace KAUV;

/// <summary>Reads how loud each pitch is in what is heard.</summary>
public sealed class KauvSpectrumAnalyzer
{
    readonly ulong heffect_;
    readonly float[] leftBuffer_,
        rightBuffer_;

    public KauvSpectrumAnalyzer(int spectrumSize, int busNumber, int effectSlotNumber)
    {
        API.kauvGetBusHandle(out ulong bus, busNumber);
        API.kauvGetBusEffectHandle(bus, out heffect_, effectSlotNumber);
        (leftBuffer_, rightBuffer_) = (new float[spectrumSize], new float[spectrumSize]);
    }

    /// <summary>As many values as each array holds.</summary>
    public void GetAnalysisResult(float[] left, float[] right)
    {
        API.kauvEffectGetAnalysisResult(heffect_, leftBuffer_, rightBuffer_);
        leftBuffer_.AsSpan(0, Math.Min(left.Length, leftBuffer_.Length)).CopyTo(left);
        rightBuffer_.AsSpan(0, Math.Min(right.Length, rightBuffer_.Length)).CopyTo(right);
    }
}
