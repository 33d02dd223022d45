using System.Numerics;
using Vorn;

namespace KAUV;

/// <summary>Where a sound is, and how far it carries.</summary>
public sealed class SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM
{
    /// <summary>Beyond the outer range nothing is heard, within the inner one all of it.</summary>
    public float audibleRange = 30,
        innerRange = 10;

    /// <summary>How clearly it comes from one side within the inner range: 0 from all around, 1 as outside.</summary>
    public float interiorFactor;
    public Vector3 pos;

    /// <summary>It is as high as this, so a listener on another level is as near.</summary>
    public float yThickness;
    public bool enableVolumeAttenuation = true;
}

/// Sounds that have a place in the world, and who listens to them.
partial class API
{
    const float MoveTime = 0.05f; // seconds, longer than a frame

    static readonly Kept<Dictionary<ulong, SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM>> keptPlaces = new(static () => []);
    static Dictionary<ulong, SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM> places => keptPlaces.Value;
    static readonly Kept<(Vector3 Place, Vector3 Right)> keptListener = new(static () => default);
    static ref (Vector3 Place, Vector3 Right) listener => ref keptListener.Value;
    static readonly Kept<bool> keptIsLaidOut = new(static () => false);
    static ref bool isLaidOut => ref keptIsLaidOut.Value;

    public static int kauvLayInitialize()
    {
        (isLaidOut, listener) = (true, (Vector3.Zero, Vector3.UnitX));
        return 0;
    }

    public static void kauvLayRelease()
    {
        foreach (ulong h in places.Keys)
            kauvSoundStop(h, 0);
        places.Clear();
        isLaidOut = false;
    }

    public static bool kauvLayIsActive() => isLaidOut;

    public static int kauvLayCreateDynamicSoundObject(
        out ulong dest,
        ulong hBank,
        int soundnumber,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    ) => kauvLayCreateDynamicSoundObjectWithDetailParam(out dest, hBank, soundnumber, new(), externalID);

    public static int kauvLayCreateDynamicSoundObjectWithDetailParam(
        out ulong dest,
        ulong hBank,
        int soundnumber,
        SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM param,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    ) => Place(kauvBankCreateSound(hBank, out dest, soundnumber, externalID: externalID), ref dest, param);

    public static int kauvLayCreateDynamicMusicObject(
        out ulong dest,
        ulong hBank,
        int soundnumber,
        ulong externalID = Define.KAUV_INVALID_EXTERNAL_ID
    ) => Place(kauvBankCreateMusic(hBank, out dest, soundnumber, externalID: externalID), ref dest, new());

    static int Place(int made, ref ulong h, SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM param)
    {
        if (made < 0)
            return made;
        if (!isLaidOut)
        {
            kauvSoundStop(h, 0);
            h = 0;
            return Failed;
        }
        places[h] = param;
        return Result(Hear(h, param, isMove: false));
    }

    /// <summary>Only for sounds that were made with a place. Whatever moves is heard moving; anything else is there at once.</summary>
    public static int kauvSoundSetPosition(ulong h, float x, float y, float z, bool isMove)
    {
        if (!places.TryGetValue(h, out var place))
            return Failed;
        place.pos = new(x, y, z);
        return Result(Hear(h, place, isMove));
    }

    static bool Hear(ulong h, SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM place, bool isMove)
    {
        var way = place.pos - listener.Place;
        way.Y = MathF.CopySign(Math.Max(0, Math.Abs(way.Y) - place.yThickness / 2), way.Y);
        float distance = way.Length(),
            inner = Math.Max(place.innerRange, 0.001f);
        float volume = place.enableVolumeAttenuation
            ? Math.Clamp((place.audibleRange - distance) / Math.Max(place.audibleRange - inner, 0.001f), 0, 1)
            : 1;
        float side = distance > 0 ? Vector3.Dot(way, listener.Right) / distance : 0;
        if (distance < inner)
            side *= float.Lerp(distance / inner, 1, place.interiorFactor);
        return Sound(h).SetPlace(volume, side, isMove ? MoveTime : 0);
    }
}
