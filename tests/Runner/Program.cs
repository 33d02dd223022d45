using System.Collections.Concurrent;
using Runner;

// Runs the tests. There is one engine in a process, so the classes of tests are given out to several processes.
// Without a word all of them run, with "rules" the fast ones, with any other word the tests whose name contains it.
bool isSlowWanted = args is not ["rules"];
string word = args is [var name] && isSlowWanted ? name : "";
List<TestReport> results = [];
var times = new TestTimes();

await Task.WhenAll(RunAssembly("Engine.Tests", 2), RunAssembly("Game.Tests", Math.Max(2, Environment.ProcessorCount - 2)));

times.Save();
int passed = results.Count(r => r.Event == TestEvent.Passed);
int failed = results.Count(r => r.Event == TestEvent.Failed);
Console.WriteLine($"{passed} passed, {failed} failed");
return passed > 0 && failed == 0 ? 0 : 1;

async Task RunAssembly(string assembly, int processes)
{
    using var lister = new TestWorker(assembly, word, isSlow: false);
    var classes = await lister.Run();
    Note(classes);
    var slow = Choose(TestEvent.SlowClass);
    List<Task> workers = [RunClasses(assembly, Choose(TestEvent.FastClass), isSlow: false)];
    for (int i = 0; i < processes && isSlowWanted; i++)
        workers.Add(RunClasses(assembly, slow, isSlow: true));
    await Task.WhenAll(workers);

    ConcurrentQueue<string> Choose(TestEvent kind) =>
        new(classes.Where(c => c.Event == kind).Select(c => c.Name).OrderByDescending(times.Expect));
}

async Task RunClasses(string assembly, ConcurrentQueue<string> classes, bool isSlow)
{
    using var worker = new TestWorker(assembly, word, isSlow);
    while (classes.TryDequeue(out string? name))
    {
        var reports = await worker.Run(name);
        Note(reports);
        lock (times)
            times.Note(name, reports.Sum(r => r.Seconds));
    }
}

void Note(List<TestReport> reports)
{
    lock (results)
        results.AddRange(reports);
    foreach (var report in reports)
        if (report.Event is TestEvent.Failed or TestEvent.Skipped)
            Console.WriteLine($"{report.Event}: {report.Name}\n{report.Failure}\n");
}
