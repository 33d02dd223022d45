using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>What the last build read and made, in a text file beside the asset tree.</summary>
sealed class History(string path)
{
    sealed record Seen(string Date, string Print);

    sealed record Done(string Print, string[] Addresses);

    readonly ConcurrentDictionary<string, Seen> files = [];
    readonly ConcurrentDictionary<string, Done> jobs = [];
    Dictionary<string, Seen> oldFiles = [];
    Dictionary<string, Done> oldJobs = [];
    string? accepted,
        news;

    public void Read()
    {
        if (!File.Exists(path))
            return;
        foreach (string[] words in File.ReadLines(path).Select(l => l.Split('\t')))
            if (words is ["file", var file, var date, var print])
                oldFiles[file] = new(date, print);
            else if (words is ["accepted", var all])
                accepted = all;
            else if (words is ["job", var job, var jobPrint, .. var addresses])
                oldJobs[job] = new(jobPrint, addresses);
    }

    public void Write() =>
        File.WriteAllLines(
            path,
            files
                .OrderBy(f => f.Key, StringComparer.Ordinal)
                .Select(f => $"file\t{f.Key}\t{f.Value.Date}\t{f.Value.Print}")
                .Concat(
                    jobs.OrderBy(j => j.Key, StringComparer.Ordinal)
                        .Select(j => string.Join('\t', ["job", j.Key, j.Value.Print, .. j.Value.Addresses]))
                )
                .Append($"accepted\t{accepted}")
        );

    /// <summary>Whether anything at all differs from the last tree of which there was nothing to tell.</summary>
    public bool HasNews(params ReadOnlySpan<string> more)
    {
        news = Hash(
            Encoding.UTF8.GetBytes(
                string.Join('\n', [.. jobs.OrderBy(j => j.Key, StringComparer.Ordinal).Select(j => j.Key + j.Value.Print), .. more])
            )
        );
        return news != accepted;
    }

    public void Accept() => accepted = news;

    /// <summary>One text for the contents of many files. Only those with a new date or size are read.</summary>
    public string Print(IEnumerable<Source> sources)
    {
        var all = new StringBuilder();
        foreach (var source in sources)
            all.Append(source.Path).Append(' ').Append(files.GetOrAdd(source.Path, _ => Look(source)).Print).Append('\n');
        return Hash(Encoding.UTF8.GetBytes(all.ToString()));
    }

    Seen Look(Source source)
    {
        var info = new FileInfo(source.FullPath);
        string date = info.Exists ? $"{info.LastWriteTimeUtc.Ticks}.{info.Length}" : "none";
        return oldFiles.GetValueOrDefault(source.Path) is { } seen && seen.Date == date
            ? seen
            : new(date, info.Exists ? Hash(source.Bytes) : "none");
    }

    static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 12));

    /// <summary>What the job made from the same sources, if all of it is still there.</summary>
    public string[]? Made(string job, string print, string folder) =>
        oldJobs.GetValueOrDefault(job) is { } done && done.Print == print && Array.TrueForAll(done.Addresses, a => IsThere(a, folder))
            ? done.Addresses
            : null;

    /// <summary>What is still there of all that the job made the last time.</summary>
    public IEnumerable<string> Last(string job, string folder) =>
        oldJobs.GetValueOrDefault(job)?.Addresses.Where(a => IsThere(a, folder)) ?? [];

    static bool IsThere(string address, string folder) =>
        address.Contains(Engine.Assets.PartSign) || File.Exists(Path.Combine(folder, address));

    public void Keep(string job, string print, string[] addresses) => jobs[job] = new(print, addresses);
}
