/*
 * Starts the library through the KauvInitializer on the same node, and ends it again after
 * destroying the banks in bankDict. StartPreview and EndPreview belong together, with IsPreviewing
 * telling whether there is something to end.
 */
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
        // KauvInitializer calls this on waking, before it starts the library itself, so without a
        // preview it must do nothing.
        if (!IsPreviewing || Initializer is null)
            return;
        // The keys are copied because Stop takes entries out of the dictionary.
        foreach (var sound in bankDict.Keys.ToArray())
            Stop(sound);
        KauvInitializer.Release();
        IsPreviewing = false;
    }

    public void Stop(TextAsset soundAsset)
    {
        if (bankDict.Remove(soundAsset, out var data))
            API.kauvBankDestroy(data.Bank);
    }
}
