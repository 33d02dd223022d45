/*
 * Checks what SaveSlotManager writes, reads back and refuses: whole games, damaged ones, ones of a
 * later format, and a folder that cannot be written. Most tests save through the shared Instance,
 * change the running game so that a load has something to restore, and load again. Where the files
 * themselves matter, Reread builds a second manager that knows only what lies on the disk.
 */
using Systems.Files;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Tests;

namespace Game.Tests.Save;

[Trait("Speed", "Slow")]
public sealed class SavedGameTests
{
    static string FileOf(string name) => "Save/" + FileOperationUtility.ConvertSha256(name);

    /// <summary>
    /// A new manager has to fill its list from the files, so a check on it cannot pass merely
    /// because Instance still holds the slot in memory.
    /// </summary>
    static async Task<SaveSlotManager> Reread()
    {
        var slots = new SaveSlotManager();
        await slots.CreateSlotListTask();
        return slots;
    }

    [Fact]
    public async Task A_game_on_the_quay_comes_back_and_a_damaged_one_leads_to_the_one_before()
    {
        using var field = new PlayedField();
        var (user, slots) = (UserDataManager.Instance, SaveSlotManager.Instance);
        user.OwendGil = 777;
        Assert.Equal(FileOperationUtility.ResultCode.Success, await slots.Save(3));

        var later = await Reread();
        var saved = later.GetLatestSaveSlotData(true, true)!;
        Assert.Equal((3, true, user.CurrentLocation), (saved.Id, saved.IsSuccess, saved.CurrentLocation));
        Assert.Equal(4, saved.PartyList.Count(member => member is not null));
        Assert.NotNull(Vorn.Map.MapScreenShotProcedure.StringToTexture(saved.PictureData));
        // A picture of one colour has only a few distinct values, so more than nine show that
        // something was drawn.
        Assert.True(Vorn.Camera.FrontRenderTarget.TakeSavePicture().Distinct().Count() > 9, "the picture shows nothing");
        // Without this change the 777 below would be found even if the load did nothing.
        user.OwendGil = 1;
        Assert.True(await later.LoadAsync(saved));
        Assert.Equal((777, 3), (user.OwendGil, later.CurrentSlotId));

        // The second save makes the game with 777 the Former of slot 3. Only the newer file is
        // then overwritten, so the slot is damaged but the game before it can still be loaded. The
        // 888 after the refused load shows that a failure leaves the running game alone.
        user.OwendGil = 888;
        await slots.Save(3);
        Engine.Files.Write(FileOf("slot3.sav"), "no saved game"u8);
        var broken = await Reread();
        saved = broken.GetTargetSaveSlotData(3)!;
        Assert.Equal((false, true), (saved.IsSuccess, broken.IsDamaged(3)));
        Assert.False(await broken.LoadAsync(saved));
        Assert.Equal(888, user.OwendGil);
        Assert.True(await broken.LoadAsync(saved.Former!));
        Assert.Equal(777, user.OwendGil);

        // what could not be read is put aside, and the whole one before it stays
        await broken.Save(3);
        Assert.Equal("no saved game"u8.ToArray(), Engine.Files.Read(FileOf("slot3.sav") + ".damaged"));
        Assert.True(Engine.Files.Exists(FileOf("slot3.sav") + ".old"));
    }

    [Fact]
    public async Task Whoever_stays_with_the_lamp_at_the_ending_still_has_what_he_wears()
    {
        using var field = new PlayedField();
        var (user, slots) = (UserDataManager.Instance, SaveSlotManager.Instance);
        new OwnedItemClient().AddOwnedItem(Rows.Content.noon, 1);
        var bram = Membership.Find(Rows.CharacterStatus.bram)!;
        new OwnedCharacterClient().SetEquip(bram.Id, EquipSlotType.Slot1, user.SearchOwnedItem(Rows.Content.noon)!);
        // Bram leaves while he wears the item, and the save and load happen during his absence.
        // The tie between him and the item therefore has to outlast the file as well as his being
        // away.
        Membership.SecededCharacter(Rows.CharacterStatus.bram, false);
        await slots.Save(1, isClear: true);
        Assert.True(await slots.LoadAsync(slots.GetTargetSaveSlotData(1)!));
        Membership.ComeFromTheLamp(Rows.CharacterStatus.bram);
        // A missing item gives the default (0, 0) and fails, as does an item that came back but is
        // no longer worn, with (1, 0).
        Assert.Equal((1, 1), user.SearchOwnedItem(Rows.Content.noon) is { } noon ? (noon.Count, noon.EquipCount) : default);
    }

    [Fact]
    public async Task What_was_learnt_stays_after_a_defeat_and_is_not_known_in_another_game()
    {
        using var field = new PlayedField();
        var (slots, learnt) = (SaveSlotManager.Instance, UserDataManager.Instance.LearnedAbilityList);
        await slots.Save(1);
        learnt.Add(Rows.Ability.see_above);
        Assert.True(await slots.GoOnFromLatest());
        Assert.Contains(Rows.Ability.see_above, learnt);
        // GoOnFromLatest and LoadAsync read the same slot here, yet only the second forgets the
        // ability. The variable learnt was taken once at the start, so the last check also needs
        // the load to change that very list and not to put another in its place.
        Assert.True(await slots.LoadAsync(slots.GetTargetSaveSlotData(1)!));
        Assert.DoesNotContain(Rows.Ability.see_above, learnt);
    }

    [Fact]
    public async Task A_slot_says_why_it_cannot_be_read()
    {
        using var field = new PlayedField();
        await SaveSlotManager.Instance.Save(1);
        await SaveSlotManager.Instance.Save(2);
        string text = FileOperationUtility.FileRead("slot2.sav");
        // The version becomes one higher than the latest this program knows, which has to be told
        // apart from mere damage by IsLater.
        FileOperationUtility.FileWrite("slot2.sav", text.Replace("\"version\":1", $"\"version\":{SavedGame.Latest + 1}"));
        FileOperationUtility.FileWrite("slot4.sav", new string('0', 17 << 20)); // a small file that unpacks to a large one
        Engine.Files.Delete(FileOf("system_slot.sav"));
        var slots = await Reread();
        // In order: slot 1 is whole, slot 2 is too new, slot 3 was never saved and so is empty but
        // not damaged, and slot 4 unpacks to 17 × 1048576 = 17825792 characters and is refused.
        Assert.Equal(
            [(true, false), (false, true), (false, false), (false, true)],
            slots.SaveSlotDataList.Take(4).Select(s => (s.IsSuccess, slots.IsDamaged(s.Id)))
        );
        Assert.True(slots.GetTargetSaveSlotData(2) is SavedGame { IsLater: true });
    }

    [Fact]
    public async Task The_last_game_is_the_newest_after_the_clock_was_set_back()
    {
        using var field = new PlayedField();
        await SaveSlotManager.Instance.Save(1);
        // A stamp five hours ahead is what slot 1 would bear if the clock had been set back after
        // its save. Slots 7 and 9 are saved at an earlier time of the clock and must still come
        // out as the newest, so the order cannot rest on that time alone. Slot 7 is looked up from
        // the disk, slot 9 in memory.
        SaveSlotManager.Instance.GetTargetSaveSlotData(1)!.TimeStamp = SaveSlotData.Stamp(DateTime.UtcNow.AddHours(5));
        await SaveSlotManager.Instance.Save(7);
        Assert.Equal(7, (await Reread()).GetLatestSaveSlotData(true, true)!.Id);
        await SaveSlotManager.Instance.Save(9);
        Assert.Equal(9, SaveSlotManager.Instance.GetLatestSaveSlotData(true, true)!.Id);
    }

    [Fact]
    public async Task A_game_loaded_out_of_another_one_has_its_own_speed_of_texts()
    {
        using var field = new PlayedField();
        var (slots, config) = (SaveSlotManager.Instance, UserDataManager.Instance.Config);
        config.MessageSpeed = 4;
        await slots.Save(1);
        config.MessageSpeed = 0;
        float former = Vorn.Message.MessageWindowManager.SetDefaultSpeed();
        Vorn.Message.MessageWindowManager.Instance!.messageSpeed = former;
        await slots.GotoLoadSaveData(slots.GetTargetSaveSlotData(1));
        float speed = Vorn.Message.MessageWindowManager.Instance!.messageSpeed;
        // The first check rules out that the window kept the speed of the game left behind, the
        // second ties the new speed to the loaded setting of 4.
        Assert.NotEqual(former, speed);
        Assert.Equal(Vorn.Message.MessageWindowManager.SetDefaultSpeed(), speed);
    }

    [Fact]
    public void The_player_hears_when_the_game_could_not_be_saved_by_itself()
    {
        using var field = new PlayedField();
        // The folder has to go first, since a file cannot take the name of a folder that exists.
        // With a plain file called Save, nothing can be written beneath it and the automatic save
        // fails.
        Directory.Delete(Path.Combine(Engine.Files.Folder, "Save"), true);
        Engine.Files.Write("Save", "no folder"u8);
        SaveSlotManager.Instance.SaveAutomatically();
        Assert.True(FadeMessageClient.Instance.IsPlaying());
    }
}
