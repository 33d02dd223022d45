using Vorn;
using Vorn.Debugs;

namespace VornDebug;

/// <summary>What the story calls its flags and variables. Only the sources know, so there are names where the game is made.</summary>
static class FlagNames
{
    static readonly Kept<Dictionary<(string Store, int Index), string>> names = new(Read);

    public static bool AreKnown => names.Value.Count > 0;

    /// <param name="store">Empty for the flags of the story.</param>
    public static string Of(string store, int index, string otherwise) => names.Value.GetValueOrDefault((store, index), otherwise);

    static Dictionary<(string, int), string> Read()
    {
        var read = new Dictionary<(string, int), string>();
        string folder = Path.Combine(Workshop.Content, "story");
        if (Directory.Exists(folder))
            foreach (string file in Directory.GetFiles(folder, "flags*.csv"))
            foreach (string line in File.ReadLines(file))
                if (line.Split(',') is [var name, var store, var number] && int.TryParse(number, out int index))
                    read[(store.Trim(), index)] = name.Trim();
        return read;
    }
}
