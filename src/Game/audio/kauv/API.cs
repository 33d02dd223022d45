using Engine;
namespace KAUV;

/// <summary>The sound library as the game calls it, over the engine's mixer. Handles are 0 for nothing, calls on what has ended are harmless, and times are seconds.</summary>
public static class API
{
    static readonly Dictionary<ulong, SoundBank> banks = [];
    static ulong newest;
    static KauvConfig? config;

    /// <summary>What the library was told of one of its categories or effects.</summary>
    public sealed record Info(int Number, string Name);

    public static bool kauvIsActive() => config is not null;
    /// <summary>Negative when the configuration cannot be read.</summary>
    public static int kauvInitialize(TextAsset file)
    {
        try { config = Json.Read<KauvConfig>(file.Text) ?? new(); }
        catch (FormatException e)
        {
            Log.Error($"The sound configuration {file.Name} is broken: {e.Message}");
            return -1;
        }
        foreach (var category in config.categories) Mixer.Category(category.name).Echo = category.echo;
        return 0;
    }
    public static void kauvRelease()
    {
        foreach (ulong bank in banks.Keys.ToArray()) kauvBankDestroy(bank);
        config = null;
    }

    public static bool kauvIsSuspended() => Mixer.IsSuspended;
    public static void kauvSuspend() => Mixer.Suspend();
    public static void kauvResume() => Mixer.Resume();
    public static void kauvSetMasterVolume(float volume, float fadeTime) => Mixer.Master.SetVolume(volume, fadeTime);
    public static float kauvGetMasterVolume() => Mixer.Master.Volume;

    /// <summary>Negative, and a bank of 0, when the file is no sound bank.</summary>
    public static int kauvCreateBank(out ulong bank, TextAsset file)
    {
        bank = 0;
        try
        {
            banks[++newest] = new(file.Bytes);
            bank = newest;
            return 0;
        }
        catch (FormatException e) { Log.Error($"The sound {file.Name} cannot be played: {e.Message}"); return -1; }
    }
    public static void kauvBankDestroy(ulong bank) { if (banks.Remove(bank, out var known)) known.Dispose(); }
    /// <summary>A new playing of the bank, ready to begin. Negative when there is none, or too much plays already.</summary>
    public static int kauvBankCreateSound(ulong bank, out ulong sound)
    {
        sound = banks.TryGetValue(bank, out var known) ? (ulong)Mixer.Ready(known).Id : 0;
        return sound == 0 ? -1 : 0;
    }

    public static void kauvSoundPlay(ulong h, float fadeInTime, float seekTime) => Sound(h).Play(fadeInTime, seekTime);
    public static void kauvSoundStop(ulong h, float fadeOutTime) => Sound(h).Stop(fadeOutTime);
    public static void kauvSoundSuspend(ulong h, float fadeOutTime) => Sound(h).Pause(fadeOutTime);
    public static void kauvSoundResume(ulong h, float fadeInTime) => Sound(h).Resume(fadeInTime);
    public static SoundState kauvSoundGetState(ulong h) => Sound(h).State;
    public static void kauvSoundSetVolume(ulong h, float volume, float fadeTime) => Sound(h).SetVolume(volume, fadeTime);
    public static float kauvSoundGetVolume(ulong h) => Sound(h).Volume;
    public static void kauvSoundSetPitch(ulong h, float pitch, float fadeTime) => Sound(h).SetPitch(pitch, fadeTime);
    public static float kauvSoundGetPitch(ulong h) => Sound(h).Pitch;
    public static void kauvSoundSetPanning(ulong h, float pan, float fadeTime) => Sound(h).SetPan(pan, fadeTime);
    public static float kauvSoundGetPlayLength(ulong h) => (float)Sound(h).Length;
    public static float kauvSoundGetElapsedTime(ulong h) => (float)Sound(h).Elapsed;
    static Sound Sound(ulong handle) => new((int)handle);

    public static Info[] GetCategoryInfo() => Infos(config?.categories.Select(c => c.name), 0);
    public static void kauvCategorySetVolume(string category, float volume, float fadeTime) => Mixer.Category(category).SetVolume(volume, fadeTime);
    public static void kauvCategoryStop(string category, float fadeTime) => Mixer.Category(category).Stop(fadeTime);
    public static void kauvCategorySuspend(string category, float fadeTime) => Mixer.Category(category).Pause(fadeTime);
    public static void kauvCategoryResume(string category, float fadeTime) => Mixer.Category(category).Resume(fadeTime);

    /// <summary>Numbered from 1 on.</summary>
    public static Info[] GetEffectPresetInfo() => Infos(config?.presets, 1);
    /// <summary>What all is heard through; any other number is none.</summary>
    public static void kauvSetEffectPreset(int preset, float fadeTime) => Mixer.EnterRoom(preset, fadeTime);

    static Info[] Infos(IEnumerable<string>? names, int first) => [.. (names ?? []).Select((name, i) => new Info(i + first, name))];
}
