namespace Engine;

/// <summary>The one log file.</summary>
public static class Log
{
    public static Action<string> Sink { get; set; } = Console.Error.WriteLine;
    public static void Error(string text) => Sink(text);
    public static void Warn(string text) => Sink(text);
}
