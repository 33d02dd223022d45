/*
 * Plans the jobs of all converters, makes those whose print has changed and brings the asset tree
 * in line with the result. Run holds a lock while it works: the jobs run side by side and gather
 * their addresses in one map of owners, from which the address table is written. Files without an
 * owner are then deleted, so everything that should stay must be in that map by then. The checks
 * come last, because they look at the finished tree and table.
 */
using System.Collections.Concurrent;
using ContentBuilder.Assets;
using ContentBuilder.Checks;

namespace ContentBuilder;

/// <summary>Makes an asset tree from a project's content: all converters side by side, only what changed, and nothing else is left in the tree.</summary>
public sealed class Build(string root, string assets)
{
    /// <summary>
    /// Filled by jobs on several threads, hence a concurrent bag; its order means nothing.
    /// </summary>
    readonly ConcurrentBag<Problem> problems = [];

    /// <summary>
    /// Jobs end in any order, so the problems are sorted to be told in the same order each time.
    /// </summary>
    public IEnumerable<Problem> Problems =>
        problems.Distinct().OrderBy(p => p.File, StringComparer.Ordinal).ThenBy(p => p.Line).ThenBy(p => p.Text, StringComparer.Ordinal);

    /// <summary>Changes with the code that reads the assets.</summary>
    static string Code =>
        string.Join(
            ' ',
            new[] { typeof(Build), typeof(Engine.Node), typeof(Vorn.Data.Master.MasterManager) }.Select(t => t.Module.ModuleVersionId)
        );

    /// <summary>A long piece of music takes more than a gigabyte while it is played.</summary>
    static int Crowd => (int)Math.Clamp(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 31, 1, Environment.ProcessorCount);

    /// <summary>How many jobs there are.</summary>
    public int Total { get; private set; }

    /// <summary>Gives the number of jobs that had to be done.</summary>
    public int Run(IEnumerable<IConverter> converters)
    {
        // Must come before the lock: the lock file lies beside the tree, and opening it fails if
        // the parent folder is not there.
        Directory.CreateDirectory(assets);
        using var turn = WaitForTurn();
        var sources = new Sources(root);
        var history = new History(assets + ".history");
        history.Read();

        var jobs = converters
            .SelectMany(c =>
            {
                // The print of the converter's code goes into that of each of its jobs, so a
                // change of the code has them made again though no source changed.
                string code = history.Print(sources.CodeOf(c));
                return c.Plan(sources).Select(job => (job, code));
            })
            .ToArray();
        // Can only be asked once ToArray has run all the plans, since these take the sources.
        foreach (var source in sources.Unused)
            problems.Add(new(source.Path, 0, "nothing is made from this kind of file", Fails: false));
        Total = jobs.Length;
        int made = 0;
        var owners = new ConcurrentDictionary<string, string>();
        // Crowd allows one job for each 2 GiB of memory: with 16 GiB it is 8, or the number of
        // processors if that is lower.
        var crowd = new ParallelOptions { MaxDegreeOfParallelism = Crowd };
        // Without buffering a thread fetches one job at a time, so that no short jobs wait behind
        // a long one in the same thread's share.
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), crowd, entry =>
        {
            var (job, code) = entry;
            string print = code + history.Print(job.Sources);
            // Null means that the job must be done; otherwise these are the addresses it made
            // before, and its files are left as they are.
            string[]? addresses = history.Made(job.Name, print, assets);
            if (addresses == null)
            {
                Interlocked.Increment(ref made);
                var told = Make(job, out addresses);
                // Without the addresses of the last time, RemoveAllBut would delete the files that
                // the failed job could not make anew.
                if (told.Exists(p => p.Fails))
                    addresses = [.. addresses.Union(history.Last(job.Name, assets))]; // a game that is running needs them
                if (told.Count > 0)
                    print = ""; // it is done again next time, and tells the same again
                history.Keep(job.Name, print, addresses);
            }
            else
                history.Keep(job.Name, print, addresses);
            // The first job to claim an address stays its owner; the other one is reported. Reused
            // jobs claim theirs too, or their files would be removed.
            foreach (string address in addresses)
                if (!owners.TryAdd(address, job.Name))
                    problems.Add(new(job.Name, 0, $"'{address}' is also made from {owners[address]}"));
        });

        var book = WriteTable(owners);
        RemoveAllBut(owners.Keys);
        if (history.HasNews(book.Text, Code))
        {
            Engine.Assets.Folder = assets;
            problems.AddRange(Check.All(sources, assets, book, owners));
            // Even a problem that does not fail the build keeps it from being accepted.
            if (problems.IsEmpty)
                history.Accept();
        }
        history.Write();
        return made;
    }

    /// <summary>Gives everything its key, and what has no source yet a stand-in.</summary>
    AddressBook WriteTable(ConcurrentDictionary<string, string> owners)
    {
        var output = new Output(assets);
        var book = new AddressBook(Wanted.Read());
        void Add(string address)
        {
            // Looks up the owner of a faulty address, so each address must be in owners before it
            // is added.
            if (book.Add(address) is { } fault)
                problems.Add(new(owners[address], 0, fault));
        }
        // What was made counts; a stand-in only fills the gap.
        foreach (
            string address in owners
                .Keys.OrderBy(a => a.StartsWith(StandIns.Folder, StringComparison.Ordinal))
                .ThenBy(a => a, StringComparer.Ordinal)
        )
            if (!address.StartsWith(StandIns.Folder, StringComparison.Ordinal) || !book.HasPlace(address))
                Add(address);
        // The list is fixed before the loop, since Missing asks the book that the loop fills.
        foreach (var asset in book.Missing.ToArray())
        {
            string address = StandIns.Write(output, asset);
            owners[address] = "stand-ins";
            Add(address);
        }
        output.Write(Engine.AddressTable.Address, book.Text);
        // Gives the table an owner as well, so that RemoveAllBut keeps it.
        owners[Engine.AddressTable.Address] = "stand-ins";
        return book;
    }

    /// <summary>
    /// Turns whatever the job throws into a problem, so one broken job does not stop the others.
    /// What it had written until then still counts among its addresses.
    /// </summary>
    List<Problem> Make(Work job, out string[] addresses)
    {
        var output = new Output(assets);
        try
        {
            job.Make(output);
        }
        catch (ProblemException e)
        {
            output.Problems.Add(e.Problem);
        }
        catch (Exception e)
        {
            // The whole trace is put on one line, as a problem is one line of text.
            output.Problems.Add(new(job.Name, 0, e.ToString().ReplaceLineEndings(" ")));
        }
        problems.AddRange(output.Problems);
        addresses = [.. output.Addresses];
        return output.Problems;
    }

    void RemoveAllBut(ICollection<string> addresses)
    {
        var keep = addresses.ToHashSet();
        foreach (string file in Directory.GetFiles(assets, "*", SearchOption.AllDirectories))
            if (!keep.Contains(Path.GetRelativePath(assets, file).Replace('\\', '/')))
                File.Delete(file);
        // Longest paths first: "a/b/c" goes before "a/b", which is then empty itself and can go
        // too.
        foreach (string folder in Directory.GetDirectories(assets, "*", SearchOption.AllDirectories).OrderByDescending(f => f.Length))
            if (!Directory.EnumerateFileSystemEntries(folder).Any())
                Directory.Delete(folder);
    }

    /// <summary>Two builds of one tree at the same time wait for each other.</summary>
    FileStream WaitForTurn()
    {
        // Tries 1200 times with 100 ms between them, so about two minutes; after that the
        // IOException goes to the caller. The open file is the lock, and closing it at the end of
        // Run lets the next build in.
        for (int tries = 0; ; tries++)
            try
            {
                return new(assets + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < 1200)
            {
                Thread.Sleep(100);
            }
    }
}

static class Bags
{
    public static void AddRange<T>(this ConcurrentBag<T> bag, IEnumerable<T> more)
    {
        foreach (var one in more)
            bag.Add(one);
    }
}
