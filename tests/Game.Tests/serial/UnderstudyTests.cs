/*
 * Plays a change of job on the title's complete tables, to the understudy, away and back again,
 * and checks that the command to fight is there once after each change. Then it looks at the
 * places and choices that the equipment screen would show for this job.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.UI;

namespace Game.Tests.Serials;

/// <summary>Who imitates others has three places of his own, and begins with a blow in the first.</summary>
public sealed class UnderstudyTests : IDisposable
{
    public void Dispose()
    {
        Serial.ProviderManager.Instance = new();
        UserDataManager.Instance.Initialize();
    }

    [Fact]
    public void Nobody_fights_twice()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        var member = TrainedParty.Make(20)[0];
        var client = new OwnedCharacterClient();
        new UserDataClient().AddReleaseJob(Rows.Job.understudy);
        // Coming back is the critical step: a command left over from the first time would then
        // appear twice.
        foreach (int trade in (int[])[Rows.Job.understudy, Rows.Job.grinder, Rows.Job.understudy])
        {
            client.ChangeCommand(member.Id, trade);
            client.SwitchJob(member.Id, trade);
            Assert.Single(member.CommandList, c => c.Id == Rows.Command.fight);
        }
        // Three places, of which the first holds the fight and the others are empty, shown as 0.
        Assert.Equal([Rows.Content.fight, 0, 0], AbilityEquipData.Places(member).Select(p => p.ContentId));
        Assert.Single(AbilityEquipData.Choices(member), c => c.ContentId == Rows.Content.fight && c.IsEquiped);
        // Once learned, the job's own ability must turn up a single time among the choices and be
        // marked as belonging to the trade.
        member.LearningAbilitys.Add(Rows.Content.likewise);
        Assert.Single(AbilityEquipData.Choices(member), c => c.ContentId == Rows.Content.likewise && c.IsTheTrades);
    }
}
