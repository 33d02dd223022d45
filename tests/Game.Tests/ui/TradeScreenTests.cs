using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Trades and abilities, changed in the main menu of the running game.</summary>
[Trait("Speed", "Slow")]
public sealed class TradeScreenTests : IDisposable
{
    readonly PlayedField field;

    public TradeScreenTests()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        foreach (var job in MasterManager.GetList<Job>())
            new UserDataClient().AddReleaseJob(job.Id);
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
        {
            foreach (var job in MasterManager.GetList<Job>())
                new OwnedCharacterClient().ReleaseJob(member.Id, job.Id);
            member.LearningAbilitys.AddRange([Rows.Content.run_up, Rows.Content.shield_pass, Rows.Content.lamp_1, Rows.Content.light_feet]);
        }
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", 16, 1);
    }

    public void Dispose()
    {
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static MainMenuScreen Menu => Scenes.Any<MainMenuScreen>()!;
    static Data.User.OwnedCharacterData First => UserDataManager.Instance.GetMemberData(0)!;

    void Open(MenuCommandId command)
    {
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(() => Menu is { IsOpen: true }, 3);
        field.Host.Step(60);
        var commands = SystemConfig.Instance.GetCommandMenuData().Contents;
        for (int i = commands.FindIndex(c => c.Id == command); i > 0; i--)
            Press(Key.DownArrow);
        Press(Key.Z, Key.Z);
        field.Host.Step(10);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field.Host.Tap(key);
    }

    [Fact]
    public void A_new_trade_leads_to_abilities_and_equipment()
    {
        Open(MenuCommandId.Job);
        Press(Key.RightArrow, Key.DownArrow);
        Press(Key.Z);
        Press(Key.LeftArrow, Key.Z);
        Assert.NotEqual(Rows.Job.walker, First.JobId);
        Press(Key.Z);
        field.Host.Step(5);
        Press(Key.DownArrow, Key.Z, Key.RightArrow);
        Press(Key.Z);
        Assert.Contains(First.EquipmentAbilitys, id => id != 0);
        Press(Key.X);
        Press(Key.Z);
        field.Host.Step(5);
        Press(Key.X);
        Assert.True(Menu.IsOpen);
        Assert.Equal(1, Menu.Step);
        Press(Key.Return);
        field.Until(State.Player);
    }
}
