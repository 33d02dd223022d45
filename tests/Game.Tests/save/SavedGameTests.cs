using Systems.Files;
using Vorn.Management;
using Vorn.Tests;

namespace Game.Tests.Save;

[Trait("Speed", "Slow")]
public sealed class SavedGameTests
{
    [Fact]
    public async Task A_game_on_the_quay_comes_back_and_a_damaged_one_changes_nothing()
    {
        using var field = new PlayedField();
        var (user, slots) = (UserDataManager.Instance, new SaveSlotManager());
        user.OwendGil = 777;
        Assert.Equal(FileOperationUtility.ResultCode.Success, slots.Save(3));

        var later = new SaveSlotManager();
        await later.CreateSlotListTask();
        var saved = later.GetLatestSaveSlotData(true, true)!;
        Assert.Equal((3, true, user.CurrentLocation), (saved.Id, saved.IsSuccess, saved.CurrentLocation));
        Assert.Equal(4, saved.PartyList.Count(member => member is not null));
        Assert.NotNull(Vorn.Map.MapScreenShotProcedure.StringToTexture(saved.PictureData));
        user.OwendGil = 1;
        Assert.True(await later.LoadAsync(3));
        Assert.Equal((777, 3), (user.OwendGil, later.CurrentSlotId));

        Engine.Files.Write("Save/" + FileOperationUtility.ConvertSha256("slot3.sav"), "no saved game"u8);
        var broken = new SaveSlotManager();
        await broken.CreateSlotListTask();
        Assert.Equal((false, true), (broken.GetTargetSaveSlotData(3)!.IsSuccess, broken.IsDamaged(3)));
        Assert.False(await broken.LoadAsync(3));
        Assert.Equal(777, user.OwendGil);
    }
}
