/*
 * Times the parsing of every master table from made-up text, which the field texts builds
 * beforehand so that only Load is measured.
 */
using BenchmarkDotNet.Attributes;
using Vorn.Data.Master;

namespace Benchmarks;

/// <summary>All master tables with 500 rows each, from text to rows. Goal: 100 ms.</summary>
[MemoryDiagnoser]
public class MasterBenchmarks
{
    readonly (MasterTableInfo Table, string Text)[] texts =
    [
        .. MasterTableInfo.All.Select(t => (t, string.Join("\r\n", Enumerable.Range(0, 500).Select(i => Line(t, i)).Prepend(t.Header)))),
    ];

    /// <summary>
    /// In row 2, column 0 gives 2, number column 4 gives 8, number column 3 stays empty, and a text
    /// column gives SOME_TEXT_2 wherever it stands.
    /// </summary>
    static string Line(MasterTableInfo table, int row) =>
        string.Join(
            ',',
            table.Columns.Select(
                (c, i) =>
                    i == 0 ? $"{row}"
                    : c.IsText ? $"SOME_TEXT_{row}"
                    : i % 3 == 0 ? ""
                    : $"{row * i}"
            )
        );

    [Benchmark]
    public void Load()
    {
        foreach (var (table, text) in texts)
            table.Load(text);
    }
}
