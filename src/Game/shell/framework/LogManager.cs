/*
 * Passes warnings and errors on to the engine's Log only while their tag is switched on. The
 * switches start out equal to Reload.HasSources, except General, which starts on; SetTagPermission
 * changes them later through the shared Instance.
 */
using Engine;

namespace Vorn.Management;

/// <summary>Warnings and errors under tags that can be switched on and off.</summary>
public sealed class LogManager
{
    public enum Tag
    {
        /// <summary>
        /// The values serve as indexes into tagList, so they must run from 0 without gaps or
        /// doubles.
        /// </summary>
        General,
        UserData,
        Save,
        WebView,
        Message,
        Battle,
        KeyConfig,
    }

    readonly bool[] tagList = new bool[Enum.GetValues<Tag>().Length];

    /// <summary>Who makes the game hears everything.</summary>
    LogManager()
    {
        Array.Fill(tagList, Reload.HasSources);
        tagList[(int)Tag.General] = true;
    }

    static readonly Kept<LogManager> own = new(static () => new());
    public static LogManager Instance => own.Value;

    public void SetTagPermission(Tag tag, bool value) => tagList[(int)tag] = value;

    public bool IsPermissionTag(Tag tag) => tagList[(int)tag];

    public void LogWarning(Tag tag, object value)
    {
        if (IsPermissionTag(tag))
            Log.Warn($"Tag : {tag} Log : {value}");
    }

    public void LogError(Tag tag, object value)
    {
        if (IsPermissionTag(tag))
            Log.Error($"Tag : {tag} Log : {value}");
    }
}
