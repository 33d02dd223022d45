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
    [InlineData(true)]
    [InlineData(false)] // whoever leaves by himself was asked
    public void What_was_won_since_the_last_save_is_kept(bool isStopped)
    {
        int money;
        using (var field = new PlayedField("@....", []))
        {
            new OwnedItemClient().AddGil(777);
            money = UserDataManager.Instance.OwendGil;
            field.Walk(2, 0);
            if (isStopped)
                Window.Stop();
            else
                Window.Quit();
        }
        PlayedField.Folder = folder;
        using var later = PlayedField.AtTitle();
        Assert.Equal(isStopped, SaveSlotManager.Instance.SuspendedSlot.IsSuccess);
        if (isStopped)
            Assert.Contains($"{money}", SaveSlotManager.Instance.SuspendedSlot.UserData);
    }
}
