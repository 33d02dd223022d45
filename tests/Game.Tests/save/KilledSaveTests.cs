/*
 * Starts EndlessSaver as a separate process, kills it at changing moments and checks that both the
 * newest save and the one before it can still be read whole. The child prints a number after each
 * finished save, and that number is compared with what lies on the disk.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Systems.Files;
using Vorn.Management;

namespace Game.Tests.Save;

/// <summary>Whatever happens to the program, no finished save is lost.</summary>
[Trait("Speed", "Slow")]
public sealed class KilledSaveTests : IDisposable
{
    /// <summary>
    /// At least three kills are made, and more until this time is over.
    /// </summary>
    static readonly TimeSpan time = TimeSpan.FromSeconds(4);
    /// <summary>
    /// Files.Folder is static, so its value is kept here and put back in Dispose.
    /// </summary>
    readonly string before = Files.Folder,
        folder = Directory.CreateTempSubdirectory("killed").FullName;

    public void Dispose()
    {
        Files.Folder = before;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_program_that_is_killed_while_it_saves_leaves_the_last_game_and_the_one_before()
    {
        Files.Folder = folder;
        // The fixed seed repeats the same row of delays, from 0 to 39 milliseconds.
        var random = new Random(1);
        var clock = Stopwatch.StartNew();
        for (int kills = 0; kills < 3 || clock.Elapsed < time; kills++)
        {
            int done = SaveUntilKilled(random.Next(40));
            var last = Read(isFormer: false);
            // The kill may fall between writing a save and printing its number: after a printed 7
            // the file may hold 7 or 8.
            Assert.InRange((int)last.PlayTime, done, done + 1);
            Assert.True(Read(isFormer: true).PlayTime > 0);
        }
    }

    /// <summary>The number of the last game that was finished.</summary>
    int SaveUntilKilled(int milliseconds)
    {
        using var program = Process.Start(
            new ProcessStartInfo("dotnet", [typeof(EndlessSaver).Assembly.Location, EndlessSaver.Word, folder])
            {
                RedirectStandardOutput = true,
            }
        )!;
        var output = program.StandardOutput;
        string? last = output.ReadLine();
        last = output.ReadLine() ?? last; // the second one leaves a former one
        Thread.Sleep(milliseconds);
        program.Kill();
        // Numbers printed before the kill may still wait in the pipe, so it is read to its end;
        // otherwise the result would be too low.
        while (output.ReadLine() is { Length: > 0 } line && line.All(char.IsAsciiDigit))
            last = line;
        program.WaitForExit();
        return int.Parse(last!, CultureInfo.InvariantCulture);
    }

    static SavedGame Read(bool isFormer)
    {
        var game = Json.Read<SavedGame>(FileOperationUtility.FileRead("slot1.sav", isFormer))!;
        // The picture is computed anew from the stored number, so a file mixed from two saves
        // would not match.
        Assert.Equal(EndlessSaver.Game((int)game.PlayTime).PictureData, game.PictureData);
        return game;
    }
}
