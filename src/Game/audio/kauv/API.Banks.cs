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

    /// <summary>Ends what plays from it.</summary>
    public static int kauvBankDestroy(ulong h, bool async = false)
    {
        if (!banks.Remove(h, out var bank))
            return Failed;
        bank.Dispose();
        return 0;
    }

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
}
