using Engine;
using Vorn.Management;

namespace Vorn.Tests;

/// <summary>The system ends the program in the middle of a walk.</summary>
[Trait("Speed", "Slow")]
public sealed class StoppedGameTests : IDisposable
{
    readonly string folder = PlayedField.Folder = Directory.CreateTempSubdirectory("stopped").FullName;

    public void Dispose()
    {
        PlayedField.Folder = null;
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData("on a walk", true, true)]
    [InlineData("on a walk", false, false)] // whoever leaves by himself was asked
    [InlineData("in a fight", true, true)]
    [InlineData("after a fight", false, true)] // as if the power had gone
    public async Task What_was_won_since_the_last_save_is_kept_beside_the_players_own_bookmark(string place, bool isStopped, bool isKept)
    {
        const int bookmarked = 12345;
        int won;
        using (var field = new PlayedField("@....", []))
        {
            var user = UserDataManager.Instance;
            user.OwendGil = bookmarked;
            await SaveSlotManager.Instance.Save(SaveSlotManager.SuspendedSlotId);
            user.OwendGil = 98765;
            if (place == "after a fight")
                field.Fight();
            else if (place == "in a fight")
                field.MeetSomebody();
            else
                field.Walk(2, 0);
            field.Host.Step(30);
            won = user.OwendGil;
            if (isStopped)
                Window.Stop();
            else
                Window.Quit();
        }
        PlayedField.Folder = folder;
        using var later = PlayedField.AtTitle();
        var slots = SaveSlotManager.Instance;
        Assert.Contains($"{bookmarked}", slots.SuspendedSlot.UserData);
        Assert.Equal(isKept, slots.AutoSlot.UserData.Contains($"{won}"));
        Assert.Equal(SaveSlotManager.AutoSlotId, slots.GetLatestSaveSlotData(false, false)!.Id); // what the title offers
    }
}
