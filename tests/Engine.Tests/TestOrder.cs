using Xunit.Abstractions;

namespace Engine.Tests;

/// <summary>
/// Classes of tests run by name, so that what fails once fails again. SHUFFLE=7 ./test gives another order for each number:
/// that finds tests which live on what others left behind.
/// </summary>
public sealed class TestOrder : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> classes)
    {
        var all = classes.OrderBy(c => c.DisplayName, StringComparer.Ordinal).ToArray();
        if (int.TryParse(Environment.GetEnvironmentVariable("SHUFFLE"), out int seed))
            new Random(seed).Shuffle(all);
        return all;
    }
}
