using System.Reflection;
using System.Text.Json;
using Xunit;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Runner;

/// <summary>What a process of tests tells while it runs them, each a line of its output.</summary>
public sealed record TestReport(TestEvent Event, string Name, double Seconds = 0, string? Failure = null);

public enum TestEvent
{
    /// <summary>There is a class of this name, whose tests are quick and open no host.</summary>
    FastClass,

    /// <summary>There is a class of this name, which opens hosts or takes its time.</summary>
    SlowClass,

    /// <summary>That is all of the class, or of the list.</summary>
    ClassDone,
    Begun,
    Passed,
    Failed,
    Skipped,
}

/// <summary>An assembly of tests as a program: runs the classes that are named on its input. An empty name asks which there are.</summary>
public static class TestProcess
{
    static TextWriter reports = TextWriter.Null;

    /// <summary>Tests whose name does not contain the word are left out.</summary>
    public static void Run(Assembly assembly, string word)
    {
        reports = Console.Out;
        Console.SetOut(Console.Error); // what tests print is no report
        while (Console.ReadLine() is { } name)
        {
            if (name == "")
                List(assembly, word);
            else
                Run(assembly, FindTests(assembly, name).Where(t => IsWanted(t.DisplayName, word)));
            Tell(new(TestEvent.ClassDone, name));
        }
    }

    static void List(Assembly assembly, string word)
    {
        foreach (var type in assembly.GetTypes().Where(t => !t.IsAbstract).OrderBy(t => t.FullName, StringComparer.Ordinal))
        {
            var tests = type.GetMethods().Where(m => m.IsDefined(typeof(FactAttribute)));
            if (!tests.Any(t => IsWanted($"{type.FullName}.{t.Name}", word)))
                continue;
            bool isSlow = type.CustomAttributes.Any(a => a.ConstructorArguments is [{ Value: "Speed" }, { Value: "Slow" }]);
            Tell(new(isSlow ? TestEvent.SlowClass : TestEvent.FastClass, type.FullName!));
        }
    }

    static bool IsWanted(string test, string word) => test.Contains(word, StringComparison.OrdinalIgnoreCase);

    static List<ITestCase> FindTests(Assembly assembly, string name)
    {
        List<ITestCase> found = [];
        var listener = new Listener(m => found.AddRange(m is ITestCaseDiscoveryMessage test ? [test.TestCase] : []));
        using var discoverer = new XunitTestFramework(listener).GetDiscoverer(Reflector.Wrap(assembly));
        var end = new DelegatingMessageSink<IDiscoveryCompleteMessage>(listener);
        discoverer.Find(name, false, end, new Defaults());
        end.Finished.WaitOne();
        return found;
    }

    static void Run(Assembly assembly, IEnumerable<ITestCase> tests)
    {
        var end = new DelegatingMessageSink<ITestAssemblyFinished>(new Listener(Hear));
        using var executor = new XunitTestFramework(end).GetExecutor(assembly.GetName());
        executor.RunTests(tests, end, new Defaults());
        end.Finished.WaitOne();
    }

    static void Hear(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestStarting test:
                Tell(new(TestEvent.Begun, test.Test.DisplayName));
                break;
            case ITestPassed test:
                Tell(new(TestEvent.Passed, test.Test.DisplayName, (double)test.ExecutionTime));
                break;
            case ITestSkipped test:
                Tell(new(TestEvent.Skipped, test.Test.DisplayName, 0, test.Reason));
                break;
            case ITestFailed test:
                Tell(new(TestEvent.Failed, test.Test.DisplayName, (double)test.ExecutionTime, Describe(test)));
                break;
            case IFailureInformation failure: // outside a test: a class that could not be cleaned up, say
                Tell(new(TestEvent.Failed, message.GetType().Name, 0, Describe(failure)));
                break;
        }
    }

    static void Tell(TestReport report) => reports.WriteLine(JsonSerializer.Serialize(report));

    static string Describe(IFailureInformation failure) =>
        $"{ExceptionUtility.CombineMessages(failure)}\n{ExceptionUtility.CombineStackTraces(failure)}";

    sealed class Listener(Action<IMessageSinkMessage> hear) : IMessageSink
    {
        public bool OnMessage(IMessageSinkMessage message)
        {
            hear(message);
            return true;
        }
    }

    /// <summary>Tests are found and run as the framework does by itself.</summary>
    sealed class Defaults : ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
    {
        public T GetValue<T>(string name) => default!;

        public void SetValue<T>(string name, T value) { }
    }
}
