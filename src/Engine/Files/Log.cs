namespace Engine;

/// <summary>What went wrong, or is worth knowing afterwards. All of it goes to the one log file once there is one, and to the error stream.</summary>
public static class Log
{
    const int MostRepeats = 10;
    const long LargestFile = 4 << 20;
    static readonly Lock writing = new();
    static readonly Dictionary<string, int> counts = [];
    static StreamWriter? file;

    /// <summary>Gets every line; tests listen here.</summary>
    public static Action<string> Sink { get; set; } = Keep;

    /// <summary>For whoever has to tell the player why something cannot go on: mostly a file was named last.</summary>
    public static string LastError { get; private set; } = "";

    public static void Error(string text)
    {
        LastError = text;
        Sink(text);
    }

    public static void Warn(string text) => Sink(text);

    public static void Info(string text) => Sink(text);

    /// <summary>Goes on with the log file in the private folder, or begins it anew when it has grown large. Crashes are noted there, too.</summary>
    public static void Open()
    {
        try
        {
            Directory.CreateDirectory(Files.Folder);
            var info = new FileInfo(Path.Combine(Files.Folder, "log.txt"));
            var stream = new FileStream(
                info.FullName,
                info is { Exists: true, Length: < LargestFile } ? FileMode.Append : FileMode.Create,
                FileAccess.Write,
                FileShare.ReadWrite
            );
            lock (writing)
            {
                file?.Dispose();
                file = new(stream) { AutoFlush = true };
                file.WriteLine($"---- {DateTime.Now:yyyy-MM-dd HH:mm:ss}, {Environment.OSVersion}");
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Warn($"There is no log file: {e.Message}");
            return;
        }
        AppDomain.CurrentDomain.UnhandledException -= Note;
        AppDomain.CurrentDomain.UnhandledException += Note;
    }

    static void Note(object sender, UnhandledExceptionEventArgs crash) => Error($"Crash: {crash.ExceptionObject}");

    /// <summary>What comes every frame is kept a few times only.</summary>
    static void Keep(string text)
    {
        lock (writing)
        {
            if (counts.Count > 10_000)
                counts.Clear();
            int count = counts[text] = counts.GetValueOrDefault(text) + 1;
            if (count > MostRepeats)
                return;
            if (count == MostRepeats)
                text += " (and so on)";
            Console.Error.WriteLine(text);
            try
            {
                file?.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {text}");
            }
            catch (IOException)
            {
                file = null; // a full disk
            }
        }
    }
}
