namespace KAUV;

/// <summary>What a file tells of a sound. Its text has a line for each value.</summary>
public sealed record SABSoundInfo(
    string name,
    int number,
    float volume,
    float playLength,
    float innnerRange,
    float audiobleRange,
    bool isLoop
)
{
    public override string ToString() =>
        $"name : {name}\nnumber : {number}\nvolume : {volume}\nplayLength : {playLength}\ninnnerRange : {innnerRange}\naudiobleRange : {audiobleRange}\nisLoop : {isLoop}\n";
}

/// <summary>The recording of a sound; the loop is in samples.</summary>
public sealed record SABMaterialInfo(byte format, byte channel, int sampleRate, uint loopStart, uint loopEnd);

/// <summary>What a file tells of a piece of music.</summary>
public sealed record MABMusicInfo(
    string name,
    float volume,
    float audiobleRange,
    ushort number,
    float innerRange,
    bool useGranular,
    uint sampleRate,
    byte numSection,
    byte numMode
)
{
    public override string ToString() =>
        $"name : {name}\nvolume: {volume}\naudiobleRange: {audiobleRange}\nnumber: {number}\ninnerRange: {innerRange}\nuseGranular: {useGranular}\nsampleRate: {sampleRate}\nnumSection: {numSection}\nnumMode: {numMode}\n";
}

/// <summary>What a file tells of an instrument.</summary>
public sealed record MABInstrumentInfo(string name, ushort number, float playLength, float volume, float innerRange, float audiobleRange)
{
    public override string ToString() =>
        $"name : {name}\nnumber : {number}\nplayLength : {playLength}\nvolume : {volume}\naudiobleRange : {audiobleRange}\ninnerRange : {innerRange}\n";
}

/// <summary>The recording of a piece of music.</summary>
public sealed record MABMaterialInfo(uint number, byte sampleFormat, byte channel, int sampleRate, uint loopStart, uint loopEnd)
{
    public override string ToString() =>
        $"number : {number}\nformat : {sampleFormat}\nchannel : {channel}\nsampleRate : {sampleRate}\nloopStart : {loopStart}\nloopEnd : {loopEnd}\n";
}

/// <summary>What the library can be told to do by name.</summary>
public sealed record EventInfo(int Number, string Name);
