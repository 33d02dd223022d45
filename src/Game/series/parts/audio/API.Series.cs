/*
 * Carries the kauv calls out on the game's own Mixer. A handle leads to a sound, bank, category,
 * room or placed object, and a call that reports its outcome does so with an int below 0 for
 * failure. Music calls go through a MusicClock, which turns sections, bars, beats and units into
 * places in seconds, so a change of section becomes a turn given to the sound. Instruments borrow
 * that clock to begin on another piece's beat. Placed sounds are kept in places and heard anew
 * when the listener moves. Questions about a file open a bank briefly and destroy it.
 */
using System.Numerics;
using Engine;
using Vorn;

namespace KAUV;

partial class API
{
    public static bool kauvResultSucceeded(int result) => result >= 0;

    public static bool kauvResultFailed(int result) => result < 0;

    // The mixer always moves by itself, and nobody watches it from another machine.
    public static void kauvDisableAsyncUpdate(bool disable) { }

    public static bool kauvGetDisableAsyncUpdate() => false;

    public static void kauvUpdate() { }

    public static void kauvDebugHostInitialize(int port) { }

    public static void kauvDebugHostRelease() { }

    public static void kauvSetAssetManager(object assetMgr) { }

    public static int kauvSetMasterVolume(float vol, float fadetime)
    {
        Mixer.Master.SetVolume(vol, fadetime);
        return 0;
    }

    public static float kauvGetMasterVolume() => Mixer.Master.Volume;

    public static int kauvSetMasterPitch(float pitch, float fadetime)
    {
        Mixer.SetPitch(pitch, fadetime);
        return 0;
    }

    public static float kauvGetMasterPitch() => Mixer.Pitch;

    // Nothing in the banks waits for events or outer values.
    public static int kauvCallEvent(string name) => Failed;

    public static int kauvSetExternalParameter(string name, float value) => Failed;

    public static int kauvGetEventInfo(Span<EventInfo> pInfos, ref int pNumInfos) => Fill([], pInfos, ref pNumInfos);

    public static EventInfo[] GetEventInfo() => Read<EventInfo>(128, kauvGetEventInfo);

    /// <summary>How loud each side was in the last moment, and how many sides there are.</summary>
    public static int kauvGetVolumeLevels(Span<float> dest, out int channelCount)
    {
        channelCount = 2;
        // Left and right samples alternate, so 512 values are 256 moments of both sides.
        Span<float> heard = stackalloc float[512];
        Mixer.Recall(heard);
        dest.Clear();
        // Keeps the highest peak of each side, without its sign: 0.2, -0.5, -0.3, 0.1 gives 0.3 on
        // the left and 0.5 on the right. A dest with one place gets the left side only, and places
        // after the second stay 0 from the Clear above.
        for (int i = 0; i < heard.Length; i++)
            if (i % 2 < dest.Length)
                dest[i % 2] = Math.Max(dest[i % 2], Math.Abs(heard[i]));
        return 0;
    }

    /// <summary>How much a lowpass takes that is switched on without a value.</summary>
    const float LowpassDefault = 0.5f;

    /// <summary>
    /// Searches the table backwards, from the bank to its handle. 0 means that the sound has no
    /// bank or that its bank is no longer in the table.
    /// </summary>
    public static ulong kauvSoundGetParentBankHandle(ulong h) =>
        Sound(h).Bank is { } bank ? banks.FirstOrDefault(b => b.Value == bank).Key : 0;

    /// <summary>There are speakers to the left and right only.</summary>
    public static int kauvSoundGetPanning(ulong h, out float pan, out float frpan, out float udpan)
    {
        // Written before the handle is looked at, so both are 0 on failure too.
        frpan = udpan = 0;
        return Tell(h, Sound(h).Pan, out pan);
    }

    /// <summary>0 lets everything through, 1 only what comes through a wall.</summary>
    public static int kauvSoundSetLowpassValue(ulong h, float value, float fadeTime = 0) => Result(Sound(h).SetMuffled(value, fadeTime));

    public static int kauvSoundGetLowpassValue(ulong h, out float value) => Tell(h, Sound(h).Muffled, out value);

    /// <summary>
    /// Switching on keeps a value that is already above 0 and takes LowpassDefault otherwise.
    /// Switching off writes 0 over the value, and nothing here remembers it: after 0.8 is switched
    /// off and Muffled reads 0, switching on gives 0.5.
    /// </summary>
    public static int kauvSoundSetEnableLowpass(ulong h, bool enable) =>
        Result(
            Sound(h)
                .SetMuffled(
                    !enable ? 0
                    : Sound(h).Muffled is > 0 and var set ? set
                    : LowpassDefault
                )
        );

    /// <summary>
    /// There is no switch of its own: on means a value above 0, so setting the lowpass value to 0
    /// also reads as off.
    /// </summary>
    public static int kauvSoundGetEnableLowpass(ulong h, out bool enable) => Tell(h, Sound(h).Muffled > 0, out enable);

    // Every change is smooth, always.
    public static int kauvSoundSetPanSmoothing(ulong h, bool enable) => Result(enable);

    public static int kauvSoundSetVolumeSmoothing(ulong h, bool enable) => Result(enable);

    /// <summary>
    /// Tells true whatever was asked for before, because kauvSoundSetPanSmoothing stores nothing.
    /// </summary>
    public static int kauvSoundGetPanSmoothing(ulong h, out bool enable) => Tell(h, true, out enable);

    public static int kauvSoundGetVolumeSmoothing(ulong h, out bool enable) => Tell(h, true, out enable);

    public static int kauvSoundGetZeroOne(ulong h, int slot, out float zeroone)
    {
        zeroone = 0;
        return Failed;
    }

    /// <summary>
    /// The fade travels as an argument beside the handle, so the static lambda captures nothing and
    /// no closure is made for the call.
    /// </summary>
    public static int kauvCategoryStop(ulong h, float fadeOutTime) => Change(h, fadeOutTime, static (c, fade) => c.Stop(fade));

    public static int kauvEffectResetParameters(ulong h, float fadetime)
    {
        // Without a room nothing is reset, and the second lookup turns that into the result.
        Room(h)?.Reset(fadetime);
        return Result(Room(h) is not null);
    }

    public static int kauvEffectSetBypass(ulong h, bool bypass)
    {
        // The assignment is skipped when there is no room; the line below reports it.
        Room(h)?.IsBypassed = bypass;
        return Result(Room(h) is not null);
    }

    /// <summary>How loud each pitch is, from the lowest to half the mixer's rate in equal steps.</summary>
    public static int kauvEffectGetAnalysisResult(ulong h, Span<float> left, Span<float> right)
    {
        // Only the handle kept in analysis has a spectrum. Any other leaves left and right as they
        // were.
        if (h != analysis)
            return Failed;
        // Two values for each remembered moment, left and right in turn. The 0 and 1 below choose
        // the side that is read.
        var heard = new float[Mixer.Memory * 2];
        Mixer.Recall(heard);
        Spectrum.Read(heard, 0, left);
        Spectrum.Read(heard, 1, right);
        return 0;
    }

    /// <summary>
    /// Gives the first section of that name, or -1 when none has it. Callers pass the -1 on as an
    /// index, and kauvMusicSyncTo puts it to HasSection before using it.
    /// </summary>
    static int FindSection(ulong h, string name) => Array.FindIndex(new MusicClock(h).Plan.sections, s => s.name == name);

    static int FindMode(ulong h, string name) => Array.FindIndex(new MusicClock(h).Plan.modes, m => m.name == name);

    /// <summary>
    /// The seek time counts from the start of the section, not of the piece: with a section that
    /// starts at 12 seconds, a seekTime of 3 begins at 15.
    /// </summary>
    public static int kauvMusicPlayFrom(ulong h, int sectionIndex, int modeIndex = 0, float fadeInTime = 0, float seekTime = 0) =>
        Begin(h, sectionIndex, modeIndex, fadeInTime, c => c.Start(sectionIndex) + seekTime);

    public static int kauvMusicPlayFromTiming(
        ulong h,
        int bar,
        int beat = 0,
        int unit = 0,
        float fadeInTime = 0,
        int sectionIndex = 0,
        int modeIndex = 0
    ) => Begin(h, sectionIndex, modeIndex, fadeInTime, c => c.PlaceOf(sectionIndex, bar, beat, unit));

    /// <summary>
    /// Common start of both ways to play from a place. The place comes as a function so that it is
    /// worked out only after the section is known to exist.
    /// </summary>
    static int Begin(ulong h, int section, int mode, float fade, Func<MusicClock, double> place)
    {
        var music = new MusicClock(h);
        if (!music.HasSection(section))
            return Failed;
        // The mode is set before Play and over no time, so the first moment is heard in it without
        // a blend from another mode.
        music.Sound.SetMode(mode, over: 0);
        return Result(music.Sound.Play(fade, place(music)));
    }

    public static int kauvMusicSetNextSectionByName(ulong h, string sectionName) => kauvMusicSetNextSection(h, FindSection(h, sectionName));

    public static int kauvMusicSetNextSectionAndTimingByName(
        ulong h,
        string sectionName,
        int bar,
        int beat = 0,
        int unit = 0,
        float fadeInOffset = -0.5f,
        float fadeInTime = 0.5f,
        bool useTransitionEffect = false
    ) => kauvMusicSetNextSectionAndTiming(h, FindSection(h, sectionName), bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    /// <summary>At once.</summary>
    public static int kauvMusicJumpTo(ulong h, int sectionIndex, int bar, int beat = 0, int unit = 0)
    {
        var music = new MusicClock(h);
        // A turn without a moment, null, is taken at once, while turns at a sync point carry the
        // place where they happen.
        return music.HasSection(sectionIndex)
            ? Result(music.Sound.SetTurn(null, music.PlaceOf(sectionIndex, bar, beat, unit), TurnTime))
            : Failed;
    }

    /// <summary>At once, to where the other section would be if both had begun together.</summary>
    public static int kauvMusicSyncTo(ulong h, int nextSectionIndex, float fadeInTime = 0.5f)
    {
        var music = new MusicClock(h);
        if (!music.HasSection(nextSectionIndex))
            return Failed;
        double start = music.Start(nextSectionIndex),
            length = music.EndOf(nextSectionIndex) - start;
        // Keeps the distance from the section's start and wraps it into the length of the other
        // one. With the present section starting at 10 and the place at 25, 15 seconds have
        // passed; a section from 40 to 46 is then entered at 40 + 15 % 6 = 43. The check for
        // length comes first because a remainder by 0 is NaN for doubles.
        return Result(length > 0 && music.Sound.SetTurn(null, start + (music.Place - music.Start(music.Section)) % length, fadeInTime));
    }

    public static int kauvMusicSyncToByName(ulong h, string nextSectionName, float fadeInTime = 0.5f) =>
        kauvMusicSyncTo(h, FindSection(h, nextSectionName), fadeInTime);

    /// <summary>Another piece, ready to begin, takes over at the end of the section.</summary>
    public static int kauvMusicSetNextMusic(ulong h, ulong targetMusicHandle, int sectionIndex = 0, int modeIndex = 0)
    {
        var (music, target) = (new MusicClock(h), new MusicClock(targetMusicHandle));
        // The target must be Ready, since it is started below with a mode and a place of its own.
        if (!music.IsLive || !target.HasSection(sectionIndex) || target.Sound.State != SoundState.Ready)
            return Failed;
        double end = music.EndOf(music.Section);
        target.Sound.SetMode(modeIndex, over: 0);
        // The target is started now and told to wait, so the change needs no later call at the end
        // of the section.
        target.Sound.Play(from: target.Start(sectionIndex), wait: music.Until(end));
        // The old piece has nowhere to go on: double.MaxValue lies beyond the end of anything it
        // could hold.
        return Result(music.Sound.SetTurn(music.Ahead(end), double.MaxValue, TurnTime));
    }

    public static int kauvMusicSetModeByName(ulong h, string modeName) => kauvMusicSetMode(h, FindMode(h, modeName));

    public static int kauvMusicBlendModeByName(ulong h, string modeName, float rate, float fadeTime) =>
        kauvMusicBlendMode(h, FindMode(h, modeName), rate, fadeTime);

    /// <summary>
    /// Without a sound or bank the number of layers is 0, so every index is refused.
    /// </summary>
    public static int kauvMusicSetLayerVolume(ulong h, int index, float vol, float fadeTime = 0) =>
        index >= 0 && index < kauvGetNumLayers(h) ? Result(Sound(h).SetLayer(index, vol, fadeTime)) : Failed;

    /// <summary>
    /// Another name for kauvMusicGetJust, so both give the same timing.
    /// </summary>
    public static Timing kauvMusicCalcCurrentTiming(ulong h) => kauvMusicGetJust(h);

    /// <summary>The unit that is nearest, be it still to come.</summary>
    public static Timing kauvMusicGetNear(ulong h)
    {
        var music = new MusicClock(h);
        // Half a unit more turns cutting off into rounding: a count of 7.4 becomes 7.9 and stays
        // unit 7, while 7.6 becomes 8.1 and is unit 8.
        return music.TimingOf(music.Count(music.Place) + 0.5);
    }

    public static int kauvMusicGetUnitPerBeat(ulong h) => new MusicClock(h).Plan.units_per_beat;

    public static int kauvMusicGetUnitPerBar(ulong h) => new MusicClock(h).UnitsPerBar;

    public static float kauvMusicGetTempo(ulong h) => new MusicClock(h).Plan.tempo;

    /// <summary>Units since the beginning of the section.</summary>
    public static float kauvMusicGetMusicalTime(ulong h)
    {
        var music = new MusicClock(h);
        return (float)music.Count(music.Place);
    }

    /// <summary>
    /// The bar, beat and unit are looked up in the section that is playing now, not in one that a
    /// turn will lead to.
    /// </summary>
    public static float kauvMusicGetRemainTimeSecUntilTiming(ulong h, int bar, int beat = 0, int unit = 0)
    {
        var music = new MusicClock(h);
        return music.Until(music.PlaceOf(music.Section, bar, beat, unit));
    }

    /// <summary>The next such moment after a time that is needed to get ready.</summary>
    public static float kauvMusicGetRemainTimeSecUntil(ulong h, KauvSyncType syncType, float syncTimeSec = 0)
    {
        var music = new MusicClock(h);
        // When there is no such moment the answer is Failed as a float, which must not be taken
        // for a time.
        return music.Next(syncType, syncTimeSec) is { } place ? music.Until(place) : Failed;
    }

    /// <summary>The present one while no other is asked for.</summary>
    public static int kauvMusicGetNextSectionIndex(ulong h)
    {
        var music = new MusicClock(h);
        // A turn holds the place it leads to, not an index, so the section is found again from
        // that place.
        return music.Sound.Turn is { } turn ? music.SectionAt(turn.To) : music.Section;
    }

    public static Timing kauvMusicGetSyncPointTiming(ulong h)
    {
        var music = new MusicClock(h);
        // Without a turn the default timing comes back. It looks like any other value, so a caller
        // cannot tell from it alone that no turn is set.
        return music.Sound.Turn is { } turn ? music.TimingOf(music.Count(turn.At)) : default;
    }

    /// <summary>
    /// Places are seconds and become samples through the bank's rate: a turn at 2.5 seconds with a
    /// rate of 48000 is sample 120000. Rounding keeps a place that lies a hair too low from losing
    /// a sample. 0 stands for no turn or no bank.
    /// </summary>
    public static int kauvMusicGetSyncPointSample(ulong h) =>
        Sound(h) is { Turn: { } turn, Bank: { } bank } ? (int)Math.Round(turn.At * bank.Rate) : 0;

    public static float kauvMusicGetRemainTimeSecBeforeSyncPoint(ulong h)
    {
        var music = new MusicClock(h);
        // 0 also stands for no turn at all, not only for one that is due.
        return music.Sound.Turn is { } turn ? music.Until(turn.At) : 0;
    }

    public static int kauvMusicGetModeSyncPointSample(ulong h) => 0;

    /// <summary>
    /// Knows only two steps: 0 as long as the modes are moving and 1 when they rest, with nothing
    /// between to show progress.
    /// </summary>
    public static float kauvMusicGetModeTransitionRate(ulong h) => Sound(h).IsModeMoving ? 0 : 1;

    public static float kauvMusicGetRemainTimeSecBeforeModeSyncPoint(ulong h) => 0;

    public static int kauvGetNumLayers(ulong h) => Sound(h).Bank?.Layers ?? 0;

    // Instruments play to the beat of another piece

    static readonly Kept<Dictionary<ulong, Timing>> keptBegins = new(static () => []);

    /// <summary>
    /// The musical moment for each instrument handle. kauvInstrumentPlay writes the entries and
    /// also clears out those whose sound has become Invalid.
    /// </summary>
    static Dictionary<ulong, Timing> begins => keptBegins.Value;

    /// <summary>The tone raises it by so many half steps. Without music it begins at once.</summary>
    public static int kauvInstrumentPlay(ulong h, ulong musicHandle, KauvSyncType syncType, int tone, float fadeInTime)
    {
        // Removing entries while walking the keys is allowed for a Dictionary in .NET; adding one
        // here would break the loop.
        foreach (ulong old in begins.Keys)
            if (Sound(old).State == SoundState.Invalid)
                begins.Remove(old);
        var music = new MusicClock(musicHandle);
        // When Next finds no moment for this sync type, the present place is taken and the
        // instrument begins at once.
        double moment = music.IsLive ? music.Next(syncType) ?? music.Place : 0;
        if (music.IsLive)
            begins[h] = music.TimingOf(music.Count(moment));
        // Twelve half steps double the pitch: tone 12 gives 2, -12 gives 0.5 and 7 about 1.5. The
        // f in 12f matters, as whole numbers would drop the fraction.
        Sound(h).SetPitch(MathF.Pow(2, tone / 12f));
        // The wait is held at 0 or above, for a moment that has just gone by.
        return Result(Sound(h).Play(fadeInTime, wait: music.IsLive ? Math.Max(0, music.Until(moment)) : 0));
    }

    /// <summary>
    /// Time spent waiting counts as 0 here: an Elapsed of -0.4 gives 0, while
    /// kauvInstrumentGetQuantizedPlaySec gives -0.4.
    /// </summary>
    public static float kauvInstrumentGetPlaySec(ulong h) => (float)Math.Max(0, Sound(h).Elapsed);

    /// <summary>Below 0 while it waits for its moment.</summary>
    public static float kauvInstrumentGetQuantizedPlaySec(ulong h) => (float)Sound(h).Elapsed;

    /// <summary>The moment of the music at which it began.</summary>
    public static Timing kauvInstrumentGetQuantizedTiming(ulong h) => begins.GetValueOrDefault(h);

    public static int kauvLayListenerSetTransformation(
        float posx,
        float posy,
        float posz,
        float dirx,
        float diry,
        float dirz,
        float upx,
        float upy,
        float upz,
        bool isMove
    )
    {
        if (!isLaidOut)
            return Failed;
        // Keeps the place and the direction to the listener's right. Up (0, 1, 0) crossed with
        // forward (0, 0, 1) gives (1, 0, 0); swapping the two would exchange left and right. Up
        // and forward must not be parallel, because their product then has no length to normalize.
        listener = (new(posx, posy, posz), Vector3.Normalize(Vector3.Cross(new(upx, upy, upz), new(dirx, diry, dirz))));
        // Each placed sound depends on where the listener is, so all are worked out again. One
        // that Hear refuses is dropped, and kauvSoundAddPosition then fails for its handle.
        foreach (var (h, place) in places)
            if (!Hear(h, place, isMove))
                places.Remove(h);
        return 0;
    }

    public static int kauvLayCreateDynamicSoundObjectWithParam(
        out ulong dest,
        ulong hBank,
        int soundnumber,
        float x,
        float y,
        float z,
        float audibleRange,
        float innerRange,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    ) =>
        kauvLayCreateDynamicSoundObjectWithDetailParam(
            out dest,
            hBank,
            soundnumber,
            new()
            {
                pos = new(x, y, z),
                audibleRange = audibleRange,
                innerRange = innerRange,
            },
            externalID
        );

    /// <summary>
    /// Arguments run from left to right, so creating the instrument has written dest before Place
    /// receives it by ref. The instrument starts with an empty placement, without the position and
    /// ranges that the method above fills in.
    /// </summary>
    public static int kauvLayCreateDynamicInstrumentObject(
        out ulong dest,
        ulong hBank,
        int soundnumber,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    ) => Place(kauvBankCreateInstrument(hBank, out dest, soundnumber, externalID), ref dest, new());

    public static int kauvSoundAddPosition(ulong h, float x, float y, float z, bool isMove = true) =>
        places.TryGetValue(h, out var place) ? kauvSoundSetPosition(h, place.pos.X + x, place.pos.Y + y, place.pos.Z + z, isMove) : Failed;

    /// <summary>Takes it nearer or farther in the direction where it is.</summary>
    public static int kauvSoundSetDistance(ulong h, float distance)
    {
        // Fails for a sound that has no place, so the lookup in places below finds an entry.
        if (kauvSoundGetDistance(h, out float now) < 0)
            return Failed;
        // A direction of length 1 from the listener to the sound. From (0, 0, 0) to (3, 0, 4) the
        // distance is 5 and the way (0.6, 0, 0.8), so a new distance of 10 puts it at (6, 0, 8).
        // On the listener's own spot there is no direction and nothing to divide by, so Z is
        // taken.
        var way = now > 0 ? (places[h].pos - listener.Place) / now : Vector3.UnitZ;
        var pos = listener.Place + way * distance;
        return kauvSoundSetPosition(h, pos.X, pos.Y, pos.Z, isMove: true);
    }

    public static int kauvSoundGetDistance(ulong h, out float distance)
    {
        // A distance of 0 also comes back for a sound without a place; only the result tells the
        // two apart.
        distance = places.TryGetValue(h, out var place) ? Vector3.Distance(place.pos, listener.Place) : 0;
        return Result(place is not null);
    }

    /// <summary>From a file of the asset tree, or from anywhere.</summary>
    public static int kauvCreateBankFromPath(out ulong dest, string filepath, bool isExternalStrage = false)
    {
        // Reading the file can throw before kauvCreateBank has written dest, and the handle must
        // have a value then too.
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
            // A missing file or folder is an IOException as well and ends here as a failure. Other
            // exceptions go on to the caller.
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

    public static bool kauvBankIsValid(ulong h) => banks.ContainsKey(h);

    public static int kauvBankStopSounds(ulong h, float fadeOutTime = 0)
    {
        if (!banks.TryGetValue(h, out var bank))
            return Failed;
        bank.Stop(fadeOutTime);
        return 0;
    }

    public static int kauvBankGetRefSoundCount(ulong h) => banks.GetValueOrDefault(h)?.Playing ?? 0;

    /// <summary>
    /// A bank holds one sound, which is why Look below accepts no index but 0.
    /// </summary>
    public static int kauvBankGetNumSounds(ulong h) => banks.ContainsKey(h) ? 1 : 0;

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

    /// <summary>
    /// An instrument file gives 0 here and still succeeds, as it could be read;
    /// kauvMabGetInstrumentCount sorts the other way round.
    /// </summary>
    public static int kauvMabGetMusicCount(TextAsset pSab, out int numSound) => Count(pSab, b => !b.Music.is_instrument, out numSound);

    /// <summary>
    /// A piece without sections or modes is reported as having one of each, so that the counts are
    /// never 0 for it.
    /// </summary>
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

    /// <summary>
    /// Lets Look hand out the bank itself when it matches and null when not. The result tells
    /// whether the file could be read, the count whether it matched. The bank is already destroyed
    /// when found arrives, so it may only be compared with null.
    /// </summary>
    static int Count(TextAsset file, Predicate<SoundBank> counts, out int count)
    {
        int result = Look(file, 0, (_, bank) => counts(bank) ? bank : null, out var found);
        count = found is null ? 0 : 1;
        return result;
    }

    /// <summary>
    /// Makes a bank from the file, lets tell read it and destroys it again. What tell returns
    /// should hold copied values, since the bank does not outlive the call. An index other than 0
    /// fails before the file is opened.
    /// </summary>
    static int Look<T>(TextAsset file, int index, Func<string, SoundBank, T?> tell, out T? info)
        where T : class
    {
        info = null;
        if (index != 0 || kauvCreateBank(out ulong h, file) < 0)
            return Failed;
        // Must come before the destroy below, as the handle leads to the bank only until then.
        info = tell(file.Name, banks[h]);
        return kauvBankDestroy(h);
    }
}
