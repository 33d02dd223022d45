using Engine;
using KAUV;

partial class KauvPreviewer
{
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

    public bool IsPlaying(TextAsset soundAsset) =>
        bankDict.TryGetValue(soundAsset, out var data) && data.Sounds.Exists(s => API.kauvSoundGetState(s) == SoundState.Playing);
}
