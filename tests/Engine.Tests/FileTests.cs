/*
 * Tests of what reaches the disk: files, preferences, background file work and the log, and of the
 * cipher. Files, Log and Preferences are static, so the constructor turns them to a temporary
 * folder and a list, and Dispose turns them back. One test starts this assembly as a second
 * process, which runs Writer until it is killed.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class FileTests : IDisposable
{
    readonly string before = Files.Folder;
    readonly Action<string> sink = Log.Sink;
    readonly List<string> log = [];

    public FileTests()
    {
        Files.Folder = Directory.CreateTempSubdirectory("files").FullName;
        Log.Sink = log.Add;
        // Drops the values in memory that came from the folder before.
        Preferences.Reload();
    }

    public void Dispose()
    {
        // Has to come first, while Files.Folder still names the temporary folder.
        Directory.Delete(Files.Folder, true);
        (Files.Folder, Log.Sink) = (before, sink);
        // Only after the folder is back, or the values would be read from the wrong place.
        Preferences.Reload();
    }

    [Fact, Trait("Speed", "Slow")]
    public void A_kill_during_a_write_loses_nothing()
    {
        for (int kill = 0; kill < 5; kill++)
        {
            using var writer = Process.Start(
                new ProcessStartInfo("dotnet", [typeof(FileTests).Assembly.Location, "write", Files.Folder])
                {
                    RedirectStandardOutput = true,
                }
            )!;
            // The line comes after the first write has ended, so a whole file exists before the
            // kill.
            Assert.Equal("writing", writer.StandardOutput.ReadLine());
            // Waits of 30, 37, 44, 51 and 58 ms let the kills fall at different points of a write.
            Thread.Sleep(30 + kill * 7);
            writer.Kill();
            writer.WaitForExit();
            byte[] found = Files.Read("Save/slot")!;
            Assert.Equal(Writer.Size, found.Length);
            // Each write fills the file with a single value, so a second value would betray a mix
            // of two writes.
            Assert.Equal(-1, found.AsSpan().IndexOfAnyExcept(found[0]));
        }
    }

    /// <summary>The process that is killed.</summary>
    internal static class Writer
    {
        /// <summary>
        /// Large enough for a write to take a while, so that a kill can fall into it.
        /// </summary>
        internal const int Size = 3_000_000;

        internal static void Run(string folder)
        {
            Files.Folder = folder;
            var data = new byte[Size];
            // The byte wraps from 255 to 0, so this ends only by the kill.
            for (byte i = 0; ; i++)
            {
                data.AsSpan().Fill(i);
                Files.Write("Save/slot", data);
                if (i == 0)
                    Console.WriteLine("writing");
            }
        }
    }

    [Fact]
    public void Preferences_are_on_the_disk_a_frame_later()
    {
        Assert.True(Preferences.Get("switch", true));
        Preferences.Set("switch", false);
        Preferences.Set("number", -2);
        Preferences.Set("text", "12 ü");
        // The step writes the values; the reload then forgets them, so what follows is read from
        // the disk.
        Loop.Step();
        Preferences.Reload();
        Assert.Equal(
            (false, -2, "12 ü", ""),
            (Preferences.Get("switch", true), Preferences.Get("number", 0), Preferences.Get("text", ""), Preferences.Get("none", ""))
        );
        // A number asked for as a switch gives false here, not the fallback.
        Assert.False(Preferences.Get("number", true));

        // A file cut off in the middle counts as empty: the fallback is returned and one line is
        // logged.
        Files.Write("preferences.json", "{\"keys\":["u8);
        Preferences.Reload();
        Assert.Equal(7, Preferences.Get("number", 7));
        Assert.Single(log);
    }

    [Fact]
    public async Task A_folder_that_never_answers_holds_up_nothing_else()
    {
        using var answer = new ManualResetEventSlim();
        bool waited = Assets.WaitsForLoads;
        Assets.WaitsForLoads = false;
        try
        {
            // Occupies the work for one far folder until the event is set. Near work and another
            // far folder must finish meanwhile.
            var far = FileWork.DoFar("away", () =>
            {
                answer.Wait();
                return true;
            });
            foreach (var other in new[] { FileWork.Do(static () => true), FileWork.DoFar("here", static () => true) })
                Assert.True(await other.WaitAsync(TimeSpan.FromSeconds(20)));
            Assert.False(far.IsCompleted);
        }
        finally
        {
            // In the finally, so that the blocked work is let go even when a comparison fails.
            answer.Set();
            Assets.WaitsForLoads = waited;
        }
    }

    [Fact]
    public void The_log_file_keeps_what_repeats_a_few_times_only()
    {
        // The constructor's list would swallow the lines, so the sink from before is put back for
        // this test.
        Log.Sink = sink;
        Log.Open();
        for (int i = 0; i < 50; i++)
            Log.Warn("over and over");
        // The log still has the file open for writing, so sharing must allow that.
        using var file = new StreamReader(
            new FileStream(Path.Combine(Files.Folder, "log.txt"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite)
        );
        string text = file.ReadToEnd();
        Assert.Equal(10, text.Split("over and over").Length - 1);
        Assert.EndsWith("over and over (and so on)", text.TrimEnd());
    }

    [Fact]
    public void The_cipher_agrees_with_the_published_block()
    {
        // Key and block have 32 bytes each. AES knows only blocks of 16, so the platform's own
        // class cannot stand in here.
        var cipher = new Rijndael(Convert.FromHexString("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe"));
        byte[] plain = Convert.FromHexString("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8"),
            block = [.. plain];
        // Works in place on eight words, which is why block is a copy of plain.
        cipher.Encrypt(MemoryMarshal.Cast<byte, uint>(block.AsSpan()));
        Assert.Equal("a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a", Convert.ToHexStringLower(block));
        cipher.Decrypt(MemoryMarshal.Cast<byte, uint>(block.AsSpan()));
        Assert.Equal(plain, block);
    }

    [Fact]
    public void The_cipher_chains_blocks_and_fills_up_with_zeros()
    {
        var cipher = new Cipher("pass phrase", "Sälz", 10);
        byte[] data = [.. Enumerable.Range(0, 70).Select(i => (byte)i)],
            secret = cipher.Encrypt(data);
        Assert.Equal(
            "2392b4a81f37469b35658344e418dd48874edb2211e4e068010fdac9f7c6f4bb4f3dba20aca4086b9cb0fcdc1f1dc0025f2086cc7b7d13d154f5d43692f6e692a60f0595fc484e6f68ed41bceccaa41f360cced319cbae79a63657c50df0150f",
            Convert.ToHexStringLower(secret)
        );
        // 70 bytes fill up to three blocks of 32, so 26 zeros come back with the data; the caller
        // has to know the true length.
        Assert.Equal([.. data, .. new byte[26]], cipher.Decrypt(secret));
        // Whole blocks get no filling and no extra block.
        Assert.Equal(64, cipher.Encrypt(new byte[64]).Length);
        // 95 bytes are no whole number of blocks and are refused.
        Assert.ThrowsAny<Exception>(() => cipher.Decrypt(secret.AsSpan(1)));
    }
}
