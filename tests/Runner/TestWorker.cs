using System.Diagnostics;
using System.Text;
using System.Text.Json;

namespace Runner;

/// <summary>A process that runs the tests of an assembly, class by class. When one breaks off or hangs, the next class gets a new process.</summary>
sealed class TestWorker(string assembly, string word, bool isSlow) : IDisposable
{
    /// <summary>Who tells nothing for so long hangs.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(3);

    readonly StringBuilder errors = new();
    Process? process;

    /// <summary>The results of a class; without a name, the classes that there are.</summary>
    public async Task<List<TestReport>> Run(string name = "")
    {
        process ??= Start();
        lock (errors)
            errors.Clear();
        List<TestReport> reports = [];
        try
        {
            process.StandardInput.WriteLine(name);
            while (await process.StandardOutput.ReadLineAsync().WaitAsync(patience) is { } line)
            {
                var report = JsonSerializer.Deserialize<TestReport>(line)!;
                if (report.Event == TestEvent.ClassDone)
                    return reports;
                reports.Add(report);
            }
        }
        catch (Exception e) when (e is TimeoutException or IOException or JsonException)
        {
            lock (errors)
                errors.AppendLine(e.Message);
        }
        Dispose();
        string running = reports is [.., { Event: TestEvent.Begun, Name: var test }] ? test : $"{assembly} {name}";
        lock (errors)
            reports.Add(new(TestEvent.Failed, running, 0, $"The process broke off; what followed in {name} did not run.\n{errors}"));
        return reports;
    }

    Process Start()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "..", "..", assembly, "release", $"{assembly}.dll");
        var start = new ProcessStartInfo("dotnet", [program, "test", word])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        // Tests run for minutes, and much of it once: code is made once, too, and no thread collects garbage beside them.
        start.Environment["DOTNET_TieredPGO"] = "0";
        start.Environment["DOTNET_gcConcurrent"] = "0";
        start.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        if (!isSlow) // then no host opens, and the error says why
            start.Environment["SDL_VIDEO_DRIVER"] = "only for classes with [Trait(\"Speed\", \"Slow\")]";
        var started = Process.Start(start)!;
        started.ErrorDataReceived += (_, line) =>
        {
            lock (errors)
                errors.AppendLine(line.Data);
        };
        started.BeginErrorReadLine();
        return started;
    }

    public void Dispose()
    {
        process?.Kill(entireProcessTree: true);
        process?.Dispose();
        process = null;
    }
}
