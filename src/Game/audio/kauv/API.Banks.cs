using Engine;
using Vorn;

namespace KAUV;

/// Banks: files with one sound each, which has the number 0.
partial class API
{
    static readonly Kept<Dictionary<ulong, SoundBank>> keptBanks = new(static () => []);
    static Dictionary<ulong, SoundBank> banks => keptBanks.Value;
    static readonly Kept<ulong> keptNewest = new(static () => 0);
    static ref ulong newest => ref keptNewest.Value;

    /// <summary>Negative, and a bank of 0, when the file is no sound bank or the library is not there.</summary>
    public static int kauvCreateBank(out ulong dest, TextAsset sab)
    {
        dest = 0;
        if (!kauvIsActive())
            return Failed;
        try
        {
            banks[++newest] = new(sab.Bytes);
        }
        catch (FormatException e)
        {
            Log.Error($"The sound {sab.Name} cannot be played: {e.Message}");
            return Failed;
        }
        dest = newest;
        return 0;
    }

    /// <summary>From a file of the asset tree, or from anywhere.</summary>
    public static int kauvCreateBankFromPath(out ulong dest, string filepath, bool isExternalStrage = false)
    {
        dest = 0;
        try
        {
            return kauvCreateBank(
                out dest,
                new TextAsset(filepath, File.ReadAllBytes(isExternalStrage ? filepath : Path.Combine(Assets.Folder, filepath)))
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The sound {filepath} cannot be read: {e.Message}");
            return Failed;
        }
    }

    /// <summary>Sounds are small enough to be kept whole.</summary>
    public static int kauvCreateStreamBank(
        out ulong dest,
        string filepath,
        int streamBufferSize,
        int streamCount = 1,
        bool isExternalStorage = false
    ) => kauvCreateBankFromPath(out dest, filepath, isExternalStorage);

    /// <summary>Ends what plays from it.</summary>
    public static int kauvBankDestroy(ulong h, bool async = false)
    {
        if (!banks.Remove(h, out var bank))
            return Failed;
        bank.Dispose();
        return 0;
    }

    public static bool kauvBankIsValid(ulong h) => banks.ContainsKey(h);

    public static int kauvBankStopSounds(ulong h, float fadeOutTime = 0)
    {
        if (!banks.TryGetValue(h, out var bank))
            return Failed;
        bank.Stop(fadeOutTime);
        return 0;
    }

    public static int kauvBankGetRefSoundCount(ulong h) => banks.GetValueOrDefault(h)?.Playing ?? 0;

    public static int kauvBankGetNumSounds(ulong h) => banks.ContainsKey(h) ? 1 : 0;

    /// <summary>A new playing of the bank, ready to begin. Negative when there is none, or too much plays already.</summary>
    public static int kauvBankCreateSound(
        ulong h,
        out ulong dest,
        int number = 0,
        KAUV_SOUND_PORT port = KAUV_SOUND_PORT.AUTO,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    )
    {
        dest = number == 0 && banks.TryGetValue(h, out var bank) ? (ulong)Mixer.Ready(bank).Id : 0;
        return Result(dest != 0);
    }

    public static int kauvBankCreateMusic(
        ulong h,
        out ulong dest,
        int number = 0,
        KAUV_SOUND_PORT port = KAUV_SOUND_PORT.AUTO,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    )
    {
        dest = 0;
        return banks.GetValueOrDefault(h)?.Music.is_instrument != false
            ? Failed
            : kauvBankCreateSound(h, out dest, number, port, externalID);
    }

    public static int kauvBankCreateInstrument(
        ulong h,
        out ulong dest,
        int number = 0,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    ) => kauvBankCreateSound(h, out dest, number, externalID: externalID);

    // What a file holds, without playing it

    public static int kauvSabGetSoundCount(TextAsset pSab, out int numSound) => Count(pSab, _ => true, out numSound);

    public static int kauvSabGetSoundInfo(TextAsset pSab, int index, out SABSoundInfo? soundInfo) =>
        Look(pSab, index, (name, b) => new SABSoundInfo(name, 0, b.Gain, (float)b.Length, 0, 0, b.Loops), out soundInfo);

    public static int kauvSabGetMaterialCount(TextAsset pSab, out int numMaterial) => Count(pSab, _ => true, out numMaterial);

    public static int kauvSabGetMaterialInfo(TextAsset pSab, int index, out SABMaterialInfo? materialInfo) =>
        Look(pSab, index, (_, b) => new SABMaterialInfo(0, (byte)b.Channels, b.Rate, (uint)b.LoopStart, (uint)b.LoopEnd), out materialInfo);

    public static int kauvMabGetMusicCount(TextAsset pSab, out int numSound) => Count(pSab, b => !b.Music.is_instrument, out numSound);

    public static int kauvMabGetMusicInfo(TextAsset pSab, int index, out MABMusicInfo? soundInfo) =>
        Look(
            pSab,
            index,
            (name, b) =>
                new MABMusicInfo(
                    name,
                    b.Gain,
                    0,
                    0,
                    0,
                    false,
                    (uint)b.Rate,
                    (byte)Math.Max(1, b.Music.sections.Length),
                    (byte)Math.Max(1, b.Music.modes.Length)
                ),
            out soundInfo
        );

    public static int kauvMabGetInstrumentCount(TextAsset pSab, out int numInstrument) =>
        Count(pSab, b => b.Music.is_instrument, out numInstrument);

    public static int kauvMabGetInstrumentInfo(TextAsset pSab, int index, out MABInstrumentInfo? materialInfo) =>
        Look(pSab, index, (name, b) => new MABInstrumentInfo(name, 0, (float)b.Length, b.Gain, 0, 0), out materialInfo);

    public static int kauvMabGetMaterialCount(TextAsset pSab, out int numMaterial) => Count(pSab, _ => true, out numMaterial);

    public static int kauvMabGetMaterialInfo(TextAsset pSab, int index, out MABMaterialInfo? materialInfo) =>
        Look(
            pSab,
            index,
            (_, b) => new MABMaterialInfo(0, 0, (byte)b.Channels, b.Rate, (uint)b.LoopStart, (uint)b.LoopEnd),
            out materialInfo
        );

    static int Count(TextAsset file, Predicate<SoundBank> counts, out int count)
    {
        int result = Look(file, 0, (_, bank) => counts(bank) ? bank : null, out var found);
        count = found is null ? 0 : 1;
        return result;
    }

    static int Look<T>(TextAsset file, int index, Func<string, SoundBank, T?> tell, out T? info)
        where T : class
    {
        info = null;
        if (index != 0 || kauvCreateBank(out ulong h, file) < 0)
            return Failed;
        info = tell(file.Name, banks[h]);
        return kauvBankDestroy(h);
    }
}
