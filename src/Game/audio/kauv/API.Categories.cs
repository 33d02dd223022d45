/*
 * Resolves numeric handles to sound categories and to the effects of the one bus, and passes
 * changes on to the Mixer. A category handle is only a place in the config's list, looked up at
 * each call and then found by name in the Mixer; Change does this for suspend, resume and volume
 * alike. Effects are reached step by step: the bus handle first, then the handle of a slot on it,
 * then a parameter by that handle.
 */
using Engine;

namespace KAUV;

/// Groups of sounds that share a volume, and the rooms that all is heard in.
partial class API
{
    /// <summary>
    /// Handles count from 1 while the config's list counts from 0: handle 3 reads entry 2, and 0
    /// becomes -1, which finds nothing. Without a config the result is null, too.
    /// </summary>
    static SoundCategory? Category(ulong h) =>
        config?.categories.ElementAtOrDefault((int)h - 1) is { } known ? Mixer.Category(known.name) : null;

    const int MostInfos = 64;

    public static int kauvGetCategoryInfo(Span<CategoryInfo> pInfos, ref int numInfos) =>
        Fill((config?.categories ?? []).Select((c, i) => new CategoryInfo(i, c.name)), pInfos, ref numInfos);

    public static CategoryInfo[] GetCategoryInfo() => Read<CategoryInfo>(MostInfos, kauvGetCategoryInfo);

    public static int kauvGetCategoryHandle(out ulong dest, int number)
    {
        dest = config?.categories.ElementAtOrDefault(number) is null ? 0 : (ulong)number + 1;
        return Result(dest != 0);
    }

    public static int kauvCategorySuspend(ulong h, float fadeOutTime) => Change(h, fadeOutTime, static (c, fade) => c.Pause(fade));

    public static int kauvCategoryResume(ulong h, float fadeInTime) => Change(h, fadeInTime, static (c, fade) => c.Resume(fade));

    public static int kauvCategorySetVolume(ulong h, float vol, float fadeTime) =>
        Change(h, (vol, fadeTime), static (c, a) => c.SetVolume(a.vol, a.fadeTime));

    /// <summary>
    /// The values come in as one argument, so that the callers' lambdas can be static and capture
    /// nothing.
    /// </summary>
    static int Change<T>(ulong h, T value, Action<SoundCategory, T> change)
    {
        if (Category(h) is not { } category)
            return Failed;
        change(category, value);
        return 0;
    }

    /// <summary>Numbered from 1 on.</summary>
    public static int kauvGetEffectPresetInfo(Span<EffectPresetInfo> pInfos, ref int pNumInfos) =>
        Fill((config?.presets ?? []).Select((name, i) => new EffectPresetInfo(i + 1, name)), pInfos, ref pNumInfos);

    public static EffectPresetInfo[] GetEffectPresetInfo() => Read<EffectPresetInfo>(MostInfos, kauvGetEffectPresetInfo);

    /// <summary>What all is heard through; any other number is none.</summary>
    public static int kauvSetEffectPreset(int number, float fadeTime = 0)
    {
        Mixer.EnterRoom(number, fadeTime);
        return 0;
    }

    // One bus carries everything. Its slots are the rooms of the presets, and behind them the analysis of what is heard.

    const ulong MainBus = 1;
    /// <summary>
    /// With 3 rooms, slots 0 to 2 give the handles 1 to 3, and the analysis has slot 3 and handle
    /// 4. The rooms are counted once, when the class is initialised.
    /// </summary>
    static readonly ulong analysis = (ulong)Mixer.Rooms.Count + 1;

    /// <summary>
    /// The analysis handle lies one past the last room, so it gives null here and has no parameters
    /// to read or set.
    /// </summary>
    static Room? Room(ulong h) => Mixer.Rooms.ElementAtOrDefault((int)h - 1);

    public static int kauvGetBusHandle(out ulong dest, int number)
    {
        dest = number == 0 ? MainBus : 0;
        return Result(dest != 0);
    }

    public static int kauvGetBusEffectHandle(ulong h, out ulong dest, int slot)
    {
        dest = h == MainBus && slot >= 0 && (ulong)slot < analysis ? (ulong)slot + 1 : 0;
        return Result(dest != 0);
    }

    /// <summary>Rooms have a loudness, a length and a damping.</summary>
    public static int kauvEffectGetParameter(ulong h, out float dest, KAUV_EFFECT_PARAMETER_TYPES param)
    {
        float? value = (Room(h), param) switch
        {
            ({ } room, KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_WET_VOLUME) => room.Level,
            ({ } room, KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME) => room.Seconds,
            ({ } room, KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_DAMPING) => room.Damping,
            _ => null,
        };
        dest = value ?? 0;
        return Result(value is not null);
    }

    public static int kauvEffectSetParameter(ulong h, KAUV_EFFECT_PARAMETER_TYPES param, float value, float fadetime)
    {
        // Reading the parameter first turns away those that a room does not have, so the last else
        // below can only be the damping.
        if (kauvEffectGetParameter(h, out _, param) < 0 || Room(h) is not { } room)
            return Failed;
        // Only the loudness takes the fade; length and damping are set without it.
        if (param == KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_WET_VOLUME)
            room.SetLevel(value, fadetime);
        else if (param == KAUV_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME)
            room.Seconds = value;
        else
            room.Damping = value;
        return 0;
    }
}
