using Engine;
using KAUV;

/// <summary>Plays sound banks one by one, without the audio manager.</summary>
public sealed partial class KauvPreviewer : Component
{
    sealed record BankData(ulong Bank, List<ulong> Sounds);

    readonly Dictionary<TextAsset, BankData> bankDict = [];

    public bool IsPreviewing { get; private set; }
    public KauvInitializer? Initializer => Node.Get<KauvInitializer>();

    public void StartPreview()
    {
        Initializer?.Initialize();
        IsPreviewing = Initializer is not null && API.kauvIsActive();
    }

    public void EndPreview()
    {
        if (!IsPreviewing || Initializer is null)
            return;
        foreach (var sound in bankDict.Keys.ToArray())
            Stop(sound);
        KauvInitializer.Release();
        IsPreviewing = false;
    }

    public void Play(TextAsset soundAsset)
    {
        if (!bankDict.TryGetValue(soundAsset, out var data))
        {
            API.kauvCreateBank(out ulong bank, soundAsset);
            bankDict[soundAsset] = data = new(bank, []);
        }
        // The bank itself tells what it holds: effects and music make a sound, what is neither is an instrument.
        if (
            API.kauvResultFailed(API.kauvBankCreateMusic(data.Bank, out ulong sound))
            && API.kauvResultFailed(API.kauvBankCreateInstrument(data.Bank, out sound))
        )
            return;
        API.kauvSoundPlay(sound, 0, 0);
        data.Sounds.Add(sound);
    }

    public void Stop(TextAsset soundAsset)
    {
        if (bankDict.Remove(soundAsset, out var data))
            API.kauvBankDestroy(data.Bank);
    }
}
