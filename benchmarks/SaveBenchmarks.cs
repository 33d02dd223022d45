/*
 * Measures writing, reading, packing and unpacking of a made-up save, each on its own. Write
 * builds the nested records from the inside out, and Read opens them again layer by layer. Pack
 * deflates and then enciphers, and UnpackFile goes the opposite way. The fields saved and file are
 * made once per instance, so reading and unpacking do not pay for writing.
 */
using System.IO.Compression;
using System.Text;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>A save of a late game: texts in texts in texts, then packed and enciphered. Goals: written in 10 ms, read in 20 ms.</summary>
[MemoryDiagnoser]
public partial class SaveBenchmarks
{
    [JsonRecord]
    public sealed partial class Entry
    {
        public int Id { get; set; }
        public int ContentId { get; set; }
        public int Level { get; set; }
    }

    [JsonRecord]
    public sealed partial class Figure
    {
        public int Id { get; set; }
        public string Name { get; set; } = "";
        public string Parameter { get; set; } = "";
        public string Abilities { get; set; } = "";
        public string Jobs { get; set; } = "";
        public string ByCommand { get; set; } = "";
    }

    [JsonRecord]
    public sealed partial class Game
    {
        public string Figures { get; set; } = "";
        public string Items { get; set; } = "";
        public double PlayTime { get; set; } = 123456.789;
    }

    [JsonRecord]
    public sealed partial class Slot
    {
        public int Id { get; set; }
        public string PictureData { get; set; } = "";
        public string UserData { get; set; } = "";
    }

    static readonly Cipher cipher = new("pass", "salt", 10);
    /// <summary>
    /// 60,000 bytes become 80,000 characters of Base64. From i = 8,324 on the product exceeds int,
    /// so this relies on unchecked arithmetic, where it wraps around.
    /// </summary>
    static readonly string picture = Convert.ToBase64String(Enumerable.Range(0, 60_000).Select(i => (byte)(i * i * 31 >> 3)).ToArray());
    readonly string saved = Write();
    readonly byte[] file = Pack(Write());

    /// <summary>
    /// Each entry is written to a text of its own, and the list holds those texts, not objects.
    /// Read must therefore parse every element a second time.
    /// </summary>
    static string Entries(int count) =>
        Json.WriteList(
            Enumerable
                .Range(0, count)
                .Select(i =>
                    Json.Write(
                        new Entry
                        {
                            Id = i,
                            ContentId = i * 7,
                            Level = i % 9,
                        }
                    )
                )
        );

    /// <summary>
    /// Uses no clock and no chance, so every call gives the same text and the rounds can be
    /// compared. The quotes of the inner texts are escaped again at each layer, which makes the
    /// text much longer than its data.
    /// </summary>
    static string Write()
    {
        string figures = Json.WriteList(
            Enumerable
                .Range(0, 20)
                .Select(i =>
                    Json.Write(
                        new Figure
                        {
                            Id = i,
                            Name = "Figure " + i,
                            Parameter = Json.WriteMap(Enumerable.Range(0, 30).ToDictionary(k => k, k => k * k)),
                            Abilities = Entries(120),
                            Jobs = Entries(22),
                            ByCommand = Json.WriteMap(Enumerable.Range(0, 10).ToDictionary(k => k, _ => Entries(12))),
                        }
                    )
                )
        );
        return Json.Write(
            new Slot
            {
                Id = 3,
                PictureData = picture,
                UserData = Json.Write(new Game { Figures = figures, Items = Entries(400) }),
            }
        );
    }

    /// <summary>
    /// Adds up something from every record so that the work has a result. One figure gives 471 for
    /// abilities, 78 for jobs, 30 for parameters and 390 for commands, together 969; twenty of them
    /// and 1590 for the items make 20970.
    /// </summary>
    static int Read(string text)
    {
        int count = 0;
        var game = Json.Read<Game>(Json.Read<Slot>(text)!.UserData)!;
        // Adds to the count shared with Read; what it returns is the running total, not the sum of
        // this list, and the callers ignore it.
        int Walk(string list)
        {
            foreach (string e in Json.ReadList<string>(list)!)
                count += Json.Read<Entry>(e)!.Level;
            return count;
        }
        Walk(game.Items);
        foreach (string f in Json.ReadList<string>(game.Figures)!)
        {
            var figure = Json.Read<Figure>(f)!;
            Walk(figure.Abilities);
            Walk(figure.Jobs);
            count += Json.ReadMap<int, int>(figure.Parameter)!.Count;
            foreach (string list in Json.ReadMap<int, string>(figure.ByCommand)!.Values)
                Walk(list);
        }
        return count;
    }

    static byte[] Pack(string text)
    {
        var packed = new MemoryStream();
        // The deflater writes its last block only when it is disposed, so this must end before
        // ToArray, or the packed data would be cut short.
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, true))
            deflate.Write(Encoding.UTF8.GetBytes(text));
        return cipher.Encrypt(packed.ToArray());
    }

    [Benchmark]
    public string WriteRecords() => Write();

    [Benchmark]
    public int ReadRecords() => Read(saved);

    [Benchmark]
    public byte[] PackFile() => Pack(saved);

    /// <summary>
    /// Decipher first, then inflate: the reverse of Pack. The reader's default encoding is UTF-8,
    /// the one Pack writes.
    /// </summary>
    [Benchmark]
    public string UnpackFile() =>
        new StreamReader(new DeflateStream(new MemoryStream(cipher.Decrypt(file)), CompressionMode.Decompress)).ReadToEnd();
}
