using Engine;
using Vorn;

namespace KAUV;

/// <summary>
/// The sound library as the game calls it, over the engine's mixer. Handles are 0 for nothing, and one of a sound fits wherever a sound is asked for,
/// be it an effect, music or an instrument. Times are seconds. A negative result tells that it could not be done; calls on what has ended are harmless.
/// </summary>
public static partial class API
{
    const int Failed = -1;

    static readonly Kept<KauvConfig?> keptConfig = new(static () => null);
    static ref KauvConfig? config => ref keptConfig.Value;

    static int Result(bool isDone) => isDone ? 0 : Failed;

    /// <summary>The mixer needs nothing set aside, so the numbers are of no matter to it.</summary>
    public static int kauvInitialize(
        TextAsset file,
        int numBanks = 0,
        uint numBankUpdateDestributes = 0,
        uint numVoiceTracks = 0,
        uint numMusicTracks = 0,
        uint numInstrumentTracks = 0,
        uint numMusics = 0,
        uint numEvents = 0,
        int numActions = 0,
        bool enableMainRestrictedAudioPort = false,
        bool enablePadSpeaker = false
    )
    {
        config = null;
        try
        {
            config = Json.Read<KauvConfig>(file.Text) ?? new();
        }
        catch (FormatException e)
        {
            Log.Error($"The sound configuration {file.Name} is broken: {e.Message}");
            return Failed;
        }
        foreach (var category in config.categories)
            Mixer.Category(category.name).Echo = category.echo;
        return 0;
    }

    public static int kauvRelease()
    {
        foreach (ulong bank in banks.Keys.ToArray())
            kauvBankDestroy(bank);
        config = null;
        return 0;
    }

    public static bool kauvIsActive() => config is not null;

    public static bool kauvIsSuspended() => Mixer.IsSuspended;

    public static void kauvSuspend() => Mixer.Suspend();

    public static void kauvResume() => Mixer.Resume();

    /// <summary>Fills a buffer as far as it goes; the number is first how much it holds, then how much came.</summary>
    delegate int Reader<T>(Span<T> pInfos, ref int pNumInfos);

    static int Fill<T>(IEnumerable<T> all, Span<T> pInfos, ref int pNumInfos)
    {
        T[] infos = [.. all.Take(Math.Min(pNumInfos, pInfos.Length))];
        infos.CopyTo(pInfos);
        pNumInfos = infos.Length;
        return 0;
    }

    static T[] Read<T>(int capacity, Reader<T> read)
    {
        var infos = new T[capacity];
        read(infos, ref capacity);
        return infos[..capacity];
    }
}
