/*
 * Opens the sound banks among the built assets and reports names, categories and loops that do not
 * fit. Banks reads the category names from the mixer settings once, then hands each bank to Wrong,
 * which yields plain messages. Banks ties these to the owner of the address, so a problem names
 * the owner and not the built asset.
 */
using System.Text.Json;
using Engine;

namespace ContentBuilder.Checks;

/// <summary>Sound banks as the game opens them.</summary>
static class SoundChecks
{
    const string Settings = "sounds/mixer.json";

    public static IEnumerable<Problem> Banks(string folder, IReadOnlyDictionary<string, string> owners)
    {
        string settings = Path.Combine(folder, Settings);
        // Without mixer settings the list stays empty, and Wrong then leaves out the category
        // check.
        string[] categories = File.Exists(settings)
            ?
            [
                .. JsonDocument
                    .Parse(File.ReadAllBytes(settings))
                    .RootElement.GetProperty("categories")
                    .EnumerateArray()
                    .Select(c => c.GetProperty("name").GetString()!),
            ]
            : [];
        return owners
            .Where(o => o.Key.EndsWith(".bank", StringComparison.Ordinal))
            .OrderBy(o => o.Key, StringComparer.Ordinal)
            .SelectMany(o => Wrong(o.Key, Path.Combine(folder, o.Key), categories).Select(text => new Problem(o.Value, 0, text)));
    }

    static IEnumerable<string> Wrong(string address, string path, string[] categories)
    {
        // Only the last ending is cut off: "door.bank" gives "door", but "door.old.bank" gives
        // "door.old" and is reported.
        string name = Path.GetFileNameWithoutExtension(address);
        if (name.Contains('.'))
            yield return $"'{name}': the name of a sound has no dot, else the game finds no sound there";
        // C# allows no yield return in a try block that has a catch, nor in the catch, so the
        // message is kept and yielded afterwards.
        SoundBank? bank = null;
        string? broken = null;
        try
        {
            bank = new(File.ReadAllBytes(path));
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            broken = e.Message;
        }
        if (bank is null)
        {
            yield return broken!;
            yield break;
        }
        if (categories.Length > 0 && !categories.Contains(bank.Category))
            yield return $"{Settings} has no category '{bank.Category}'{Near.Hint(bank.Category, categories)}";
        if (bank.Loops && bank.ToldEnd > bank.Recording.Frames)
            yield return $"its loop ends at {bank.ToldEnd}, but it has {bank.Recording.Frames} samples";
        bank.Dispose();
    }
}
