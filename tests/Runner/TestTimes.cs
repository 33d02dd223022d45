using System.Text.Json;

namespace Runner;

/// <summary>How long each class took when it last ran: the longest begin first, so that nobody waits for them in the end.</summary>
sealed class TestTimes
{
    static readonly string file = Path.Combine(AppContext.BaseDirectory, "times.json");

    readonly Dictionary<string, double> seconds = File.Exists(file)
        ? JsonSerializer.Deserialize<Dictionary<string, double>>(File.ReadAllText(file))!
        : [];

    /// <summary>What has never run might take long.</summary>
    public double Expect(string name) => seconds.GetValueOrDefault(name, double.MaxValue);

    public void Note(string name, double time) => seconds[name] = time;

    public void Save() => File.WriteAllText(file, JsonSerializer.Serialize(seconds));
}
