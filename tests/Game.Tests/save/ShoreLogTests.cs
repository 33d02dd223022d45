/*
 * Exchanges whole logs of saved games between the running game and a temporary folder set as
 * CloudSaveClient.Folder. Open gives a view of the copy that lies there, and Upload and Download
 * take that view, so a test can hold on to an old one and see whether it is refused. Coins serve
 * as marks that tell one save from another. Some tests damage or rename files directly between
 * these calls, and the last two go through the title with keys.
 */
using Engine;
using Systems.Files;
using Vorn.Management;
using Vorn.Management.Cloud;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>A second log in a folder, as two computers share it.</summary>
[Trait("Speed", "Slow")]
public sealed class ShoreLogTests : IDisposable
{
    readonly PlayedField field;
    readonly string folder = Directory.CreateTempSubdirectory("shore").FullName;

    static UserDataManager Game => UserDataManager.Instance;
    static SaveSlotManager Slots => SaveSlotManager.Instance;

    public ShoreLogTests()
    {
        // Size is static and has to be set before the field is built. Dispose puts it back, or
        // later tests would run with the larger window.
        PlayedField.Size = (1280, 720);
        field = new();
        CloudSaveClient.Folder = folder;
    }

    public void Dispose()
    {
        // The field ends before the folder is deleted, so the game no longer runs while its shared
        // folder disappears.
        field.Dispose();
        PlayedField.Size = (320, 180);
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Searches the subfolders too, since the tests need not know where the client puts its files.
    /// Within this class the name hides Engine.Files, which is why that one is written in full.
    /// </summary>
    string[] Files(string pattern) => Directory.GetFiles(folder, pattern, SearchOption.AllDirectories);

    static async Task Sign(int slot, int coins)
    {
        Game.OwendGil = coins;
        Assert.Equal(FileOperationUtility.ResultCode.Success, await Slots.Save(slot));
    }

    /// <summary>
    /// Reads the coins from the page's own text, so a page can be checked without loading it into
    /// the game.
    /// </summary>
    static int Coins(SaveSlotData page) => UserDataManager.Read(page.UserData, false).OwendGil;

    [Fact]
    public async Task A_log_goes_ashore_and_comes_back_whole()
    {
        await Sign(3, 300);
        await Sign(22, 2200);
        var empty = (await CloudSaveClient.Open())!;
        Assert.False(empty.HasGames);
        Assert.Equal(CloudSaveStatus.Success, await CloudSaveClient.Upload(empty));

        await Sign(3, 1);
        await Sign(5, 500);
        PictureBookSaveManager.Instance.MonsterDefeats[7] = 77;
        PictureBookSaveManager.Instance.Save();
        var copy = (await CloudSaveClient.Open())!;
        // Slot 3 was signed again and slot 5 added after the upload, but neither shows in the
        // copy. It has a page 21 as well, which no Sign here wrote.
        Assert.Equal([3, 21, 22], copy.Pages.Where(p => p.IsSuccess).Select(p => p.Id));
        Assert.Equal(CloudSaveStatus.Success, await CloudSaveClient.Download(copy));
        // All counts from 0 and slots from 1, so slot 3 is at index 2. The 300 has replaced the 1
        // that was signed after the upload.
        Assert.Equal([300, 2200], new[] { 3, 22 }.Select(slot => Coins(Slots.All[slot - 1])));
        // The copy has no page for slot 5. After the exchange the slot has to count as empty, not
        // as one whose file was lost.
        Assert.False(Slots.IsDamaged(5));

        // a page that breaks now still has the one from before, and all of the old log lies beside the new one
        Engine.Files.Write(FileOperationUtility.PathOf("slot3.sav"), "broken"u8);
        await Slots.CreateSlotListTask();
        Assert.Equal(1, Coins(Slots.All[2].Former!));
        Assert.True(Engine.Files.Exists(FileOperationUtility.PathOf("slot5.sav", "Save.before")));
    }

    [Fact]
    public async Task A_program_that_ends_in_the_middle_of_an_exchange_loses_nothing()
    {
        await Sign(4, 400);
        // Only the renaming is done, as if the program had ended after putting the old log aside
        // and before the new one took its place. The list is then empty until Mend brings the
        // folder back, and it must be read again after that.
        Directory.Move(Path.Combine(Engine.Files.Folder, "Save"), Path.Combine(Engine.Files.Folder, "Save.before"));
        await Slots.CreateSlotListTask();
        Assert.False(Slots.IsSaveExist());
        field.ToTitleAgain();
        CloudSaveClient.Mend(); // as every start does
        await Slots.CreateSlotListTask();
        Assert.Equal(400, Coins(Slots.All[3]));
    }

    [Fact]
    public async Task What_was_ashore_stays_until_the_next_is_whole()
    {
        await Sign(1, 100);
        await CloudSaveClient.Upload((await CloudSaveClient.Open())!);
        var seen = (await CloudSaveClient.Open())!;

        string half = CloudCatalog.CreateHash("half");
        // a copy that was broken off leaves its files, and counts for nothing
        File.WriteAllText(Path.Combine(Path.GetDirectoryName(Files("*.catalog")[0])!, $"{half}_SaveData.sav"), "half");
        // Saving now names the unfinished copy while Current still names the whole one, and Open
        // has to go by the latter.
        Catalog(c => c.Saving = half);
        Assert.True((await CloudSaveClient.Open())!.HasGames);

        await Sign(1, 200);
        // The view is older than the change to Saving and is accepted all the same, since no other
        // log has become the current one. This upload does change that, so the same view is
        // refused as Changed further down.
        Assert.Equal(CloudSaveStatus.Success, await CloudSaveClient.Upload(seen));
        // Both the previous copy and the half one have to be cleared away, which leaves one file.
        Assert.Single(Files("*_SaveData*.sav"));
        Assert.Equal(200, Coins((await CloudSaveClient.Open())!.Pages[0]));

        // whoever looked before another computer wrote has to look again
        Assert.Equal(CloudSaveStatus.Changed, await CloudSaveClient.Upload(seen));
    }

    [Theory]
    [InlineData("*_SaveData.sav", null)]
    [InlineData("*_SaveData.sav", "no log")]
    [InlineData("*.catalog", "{\"version\":1,")]
    public async Task A_broken_copy_can_be_replaced_but_not_taken(string file, string? text)
    {
        await Sign(1, 100);
        await CloudSaveClient.Upload((await CloudSaveClient.Open())!);
        if (text is null)
            File.Delete(Files(file)[0]);
        else
            File.WriteAllText(Files(file)[0], text);
        var broken = (await CloudSaveClient.Open())!;
        Assert.Null(broken.Data);
        Assert.Equal(CloudSaveStatus.Error, await CloudSaveClient.Download(broken));
        // A refused download must leave the game's own log as it was.
        Assert.Equal(100, Coins(Slots.All[0]));
        Assert.Equal(CloudSaveStatus.Success, await CloudSaveClient.Upload(broken));
        Assert.True((await CloudSaveClient.Open())!.HasGames);
    }

    [Theory]
    [InlineData("../../letter")]
    [InlineData("*")]
    [InlineData("")]
    public async Task Whoever_writes_into_the_folder_cannot_have_other_files_removed_or_read(string name)
    {
        string letter = Path.Combine(folder, "letter_to_mother.txt");
        await Sign(1, 100);
        await CloudSaveClient.Upload((await CloudSaveClient.Open())!);
        File.WriteAllText(letter, "Dear mother");
        string beside = Path.Combine(Path.GetDirectoryName(Files("*.catalog")[0])!, "own_file.txt");
        File.WriteAllText(beside, "mine");
        foreach (var change in (Action<CloudCatalog>[])[c => c.Old = name, c => c.Saving = name, c => c.Current = name])
        {
            Catalog(change);
            var seen = (await CloudSaveClient.Open())!;
            // The first two names make the copy unreadable in whichever of the three fields they
            // stand. The upload afterwards has to succeed anyway and leave both foreign files, one
            // in the shared folder and one next to the catalog.
            Assert.Equal(name == "", seen.Data is not null);
            Assert.Equal(CloudSaveStatus.Success, await CloudSaveClient.Upload(seen));
            Assert.True(File.Exists(letter) && File.Exists(beside));
        }
    }

    [Fact]
    public async Task Without_its_folder_nothing_is_written()
    {
        var seen = (await CloudSaveClient.Open())!;
        CloudSaveClient.Folder = Path.Combine(folder, "unplugged");
        Assert.Null(await CloudSaveClient.Open());
        Assert.Equal(CloudSaveStatus.Error, await CloudSaveClient.Upload(seen));
        // An empty folder also shows that the missing subfolder was not created on the way.
        Assert.Empty(Directory.GetFileSystemEntries(folder));
    }

    /// <summary>
    /// Changes one field and writes the catalog back through ToFile, so the file stays well formed
    /// and only the changed value is under test. A copy must have been uploaded before, or there is
    /// no catalog to take.
    /// </summary>
    void Catalog(Action<CloudCatalog> change)
    {
        var catalog = CloudCatalog.Read(File.ReadAllBytes(Files("*.catalog")[0]));
        change(catalog);
        File.WriteAllBytes(Files("*.catalog")[0], catalog.ToFile());
    }

    [Fact]
    public async Task The_title_sends_the_log_ashore()
    {
        await Sign(3, 300);
        await Sign(21, 300);
        field.ToTitleAgain();
        // The keys count on the order of the menu entries, so a new entry in the title or its
        // submenu can lead them elsewhere.
        Press(Key.Return, Key.UpArrow, Key.Return, Key.DownArrow);
        Press(Key.Return);
        field.Host.Until(() => Scenes.Any<ShoreLogScreen>() is { IsOpen: true }, 2);
        field.Host.Step(20);
        Press(Key.Return);
        Press(Key.LeftArrow, Key.Return);
        Press(Key.Return);
        Assert.True((await CloudSaveClient.Open())!.HasGames);
        Press(Key.Return, Key.DownArrow);
    }

    [Fact]
    public void The_player_takes_a_folder_in_the_settings()
    {
        string place = Path.Combine(folder, "Shared things");
        Directory.CreateDirectory(place);
        field.ToTitleAgain();
        Press(Key.Return, Key.UpArrow, Key.Return, Key.Return, Key.UpArrow);
        Press(Key.Return);
        Press(Key.UpArrow, Key.Return, Key.Return); // into the only folder there, which is the last entry
        Assert.Equal(place, CloudSaveClient.Folder);
        Press(Key.Return, Key.DownArrow, Key.Return); // none
        Assert.False(CloudSaveClient.IsAvailable);
        Press(Key.X);
        // A row may exist without being shown, so both are asked: with no folder chosen, the
        // command must not be visible.
        Assert.Null(
            Scenes
                .Any<TitleMenuCommandController>()!
                .Node.Gather<TitleCommandContentView>()
                .Find(r => r.Node.IsShown && r.CommandId == Defaine.TitleCommandId.CloudSave)
        );
    }

    /// <summary>
    /// The steps after each key give a screen time to open or move its cursor before the next key
    /// arrives.
    /// </summary>
    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            field.Host.Tap(key);
            field.Host.Step(20);
        }
    }
}
