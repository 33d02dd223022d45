namespace System.Text;

/// <summary>Reads texts of two columns: a key, a tab, a value, and a line break of CR LF.</summary>
public static class TsvParser
{
    /// <summary>Lines with three and more columns are left out; of equal keys the later wins.</summary>
    public static Dictionary<string, string> Parse(string? text)
    {
        var map = new Dictionary<string, string>();
        foreach (string line in (text ?? "").Split("\r\n"))
            switch (line.Split('\t', StringSplitOptions.RemoveEmptyEntries))
            {
                case [var key]:
                    map[key] = "";
                    break;
                case [var key, var value]:
                    map[key] = value;
                    break;
            }
        return map;
    }
}
